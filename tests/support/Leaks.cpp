// What libraries keep for the length of the process isn't ours to free: fonts, and the display's driver.
extern "C" {
const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libpango\nleak:libSDL2-2.0\n"; }
const char* __lsan_default_options();
const char* __lsan_default_options() { return "print_suppressions=0"; }
}
