extern "C" {
// What libraries keep for the length of the process isn't ours to free: fonts, and the display's driver.
const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\nleak:libpango\nleak:libSDL2-2.0\nleak:libdbus-1\n";
}
const char* __lsan_default_options();
const char* __lsan_default_options() { return "print_suppressions=0"; }
// A null, misaligned or wrapped pointer stops at an illegal instruction: show its stack. Deeper stacks for every
// allocation and a longer quarantine would cost a sixth of the tests' time.
const char* __asan_default_options();
const char* __asan_default_options() {
  return "handle_sigill=1:handle_abort=1:detect_odr_violation=0:malloc_context_size=12:quarantine_size_mb=64:"
         "allocator_release_to_os_interval_ms=-1";
}
}

// The graphics driver stays loaded: what its variables point to would look lost without it.
extern "C" int dlclose(void*);
extern "C" int dlclose(void*) { return 0; }
