#include "app/StartAgain.h"
#include <fstream>
#include <linux/close_range.h>
#include <unistd.h>

void StartAgain(const std::vector<std::string>& more) {
    std::vector<std::string> words;
    std::ifstream line("/proc/self/cmdline");
    for (std::string word; std::getline(line, word, '\0');) words.push_back(word);
    for (const char* once : {"--resumed", "--opened-by"})
        if (auto before = std::ranges::find(words, once); before != words.end()) words.erase(before, before + 2);
    words.insert(words.end(), more.begin(), more.end());

    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    close_range(3, ~0u, CLOSE_RANGE_CLOEXEC); // releases locks and windows
    execv("/proc/self/exe", arguments.data());
    std::perror("cannot start again");
    _exit(1);
}
