// What libraries keep for the length of the process isn't ours to free: fonts, the desktop's bus, the display's driver.
extern "C" {
const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\nleak:libpango\nleak:libSDL2-2.0\nleak:libdbus-1\n";
}
const char* __lsan_default_options();
const char* __lsan_default_options() { return "print_suppressions=0"; }

// The graphics driver stays loaded: what its variables point to would look lost without it.
int dlclose(void*);
int dlclose(void*) { return 0; }
}
