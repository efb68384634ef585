// For builds with sanitizers. Graphics drivers keep a few thousand bytes until the process ends. Here the drivers are
// never unloaded, so that the leak check still recognises their memory.
#if __has_feature(address_sanitizer)
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:libEGL\nleak:_dri.so\nleak:libLLVM\n"; }
#endif
