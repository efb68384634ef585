#include "app/Program.h"
#include <iostream>
#ifdef OTTILIE_DEV
#include "tools/play/Play.h"
#endif

static int Start(std::span<char* const> words) {
    if (std::ranges::any_of(words, [](std::string_view word) { return word == "--help"; })) {
        std::cout << OptionsHelp();
        return 0;
    }
    Options options = ReadOptions(words);
#ifdef OTTILIE_DEV
    if (!options.Play.empty()) return Play(options);
#endif
    Program(options).Run();
    return 0;
}

int main(int count, char** words) {
    try {
        return Start(std::span(words, size_t(count)).subspan(1));
    } catch (const std::exception& error) {
        std::cerr << "ottilie: " << error.what() << "\n";
        return 2;
    }
}
