#include "app/Program.h"
#include "app/StartAgain.h"
#include "engine/core/Files.h"
#include "engine/draw/LargePages.h"
#include "engine/draw/Renderer.h"
#include "platform/reminders/Reminders.h"
#include <SDL.h>
#include <csignal>
#include <iostream>
#include <malloc.h>
#ifdef OTTILIE_DEV
#include "tools/play/Crash.h"
#include "tools/play/Play.h"
#endif

// Players who started the game from an icon see no console, so a window shows the message, too.
static void Tell(const std::string& trouble) {
    std::cerr << "ottilie: " << trouble << "\n";
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return;
    for (int end : {SIGINT, SIGTERM, SIGHUP}) std::signal(end, SIG_DFL); // SDL would wait for a click
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Studio Ottilie", trouble.c_str(), nullptr);
}

static int Start(std::span<char* const> words) {
    if (std::ranges::any_of(words, [](std::string_view word) { return word == "--help"; })) {
        std::cout << OptionsHelp();
        return 0;
    }
    Options options = ReadOptions(words);
    if (options.Remind) {
        SetDataFolder(DataFolderFor(options));
        return Reminders::Show();
    }
#ifdef OTTILIE_DEV
    if (!options.Play.empty()) return Play(options);
#endif
    try {
        Program(options).Run();
        if (Program::StartsAgain) StartAgain();
        return 0;
    } catch (const std::exception& error) {
        Tell(error.what());
        return 2;
    }
}

int main(int count, char** words) {
    engine::Renderer::LimitDriver();
    engine::BeginHeapInLargePages();
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // pictures that went to the graphics driver leave no gaps in the heap
#ifdef OTTILIE_DEV
    TellCrashes();
#endif
    try {
        return Start(std::span(words, size_t(count)).subspan(1));
    } catch (const std::exception& error) {
        std::cerr << "ottilie: " << error.what() << "\n";
        return 2;
    }
}
