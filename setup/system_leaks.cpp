// The debug build searches for leaks when a program ends. What system libraries do there is not ours to mend.
#ifdef __SANITIZE_ADDRESS__

// These keep some memory to the end, or hide it from the search.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig.so\nleak:libdbus-1.so\n"; }

extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// Graphics drivers stay loaded: once they are gone, the search takes for lost what they still hold.
extern "C" int dlclose(void*) { return 0; }

#endif
