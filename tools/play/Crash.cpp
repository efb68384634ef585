#include "tools/play/Crash.h"
#include "tools/play/Script.h"
#include <csignal>
#include <dlfcn.h>
#include <execinfo.h>
#include <iostream>
#include <span>
#include <unistd.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>
#endif

static void TellPlace() {
    if (Script::Playing) std::cerr << Script::Playing->Place() << "\n";
}

static const char* BaseOf(const void* place) {
    Dl_info module{};
    dladdr(place, &module);
    return static_cast<const char*>(module.dli_fbase);
}

// A signal handler isn't allowed to do any of this, but the game has crashed anyway.
static void Tell(int signal) {
    alarm(60); // after a crash in the heap, the handler may wait for the heap's lock for ever
    std::signal(signal, SIG_DFL);
    TellPlace();
    std::cerr << "  the game stopped here:\n";
    void* places[60];
    const char* program = BaseOf(reinterpret_cast<void*>(&Tell));
    std::string command = Format("addr2line -Cfipe /proc/%d/exe", int(getpid()));
    for (void* place : std::span(places, size_t(backtrace(places, std::size(places)))))
        if (BaseOf(place) == program) command += Format(" %#tx", static_cast<char*>(place) - program - 1);
    if (std::system((command + " >&2").c_str()) != 0) std::cerr << command << "\n";
    raise(signal);
}

void TellCrashes() {
#if __has_feature(address_sanitizer)
    __sanitizer_set_death_callback(TellPlace);
#endif
    for (int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) {
        struct sigaction now{};
        if (sigaction(signal, nullptr, &now) == 0 && now.sa_handler == SIG_DFL) std::signal(signal, Tell);
    }
}
