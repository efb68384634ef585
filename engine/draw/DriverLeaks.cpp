// Only for builds with sanitizers: graphics drivers keep a few thousand bytes until the process ends. They stay loaded,
// so that the leak check can tell their memory from ours.
#if __has_feature(address_sanitizer)
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:libEGL\nleak:_dri.so\nleak:libLLVM\n"; }
#endif
