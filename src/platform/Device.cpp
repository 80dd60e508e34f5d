/*
 * Answers questions about this computer from system files, the ICU library and the network
 * interfaces. Most answers are read afresh at each call. What is kept is whether the game server
 * runs on this machine, and whether memory was low at the last look. A repeated check of the
 * memory raises LowMemory.
 */
#include "platform/Device.h"

#include <sys/utsname.h>
#include <unicode/locid.h>
#include <unistd.h>

#include <fstream>

#include "engine/core/DelayedCall.h"
#include "engine/core/Strings.h"
#include "engine/net/HttpRequest.h"
#include "platform/Connections.h"
#include "platform/DeviceId.h"

namespace vexmo::platform {

namespace {
// The value of a line such as `PRETTY_NAME="Debian"` or `MemTotal:  16000 kB`.
std::string ValueOf(const std::string& file, std::string_view name) {
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    if (!line.starts_with(name)) continue;
    // The one character after the name is skipped, be it "=" or ":". From `MemTotal:  16000 kB`
    // this leaves "16000 kB" after trimming.
    const std::string value = Replace(line.substr(name.size() + 1), "\"", "");
    return std::string(Trim(value));
  }
  return "";
}

// The country is the likeliest one where the device names none.
icu::Locale DeviceLocale() {
  icu::Locale locale = icu::Locale::getDefault();
  // A system without a language setting reports the POSIX variant, which is taken as American
  // English.
  if (std::string_view(locale.getVariant()) == "POSIX") return icu::Locale::getUS();
  UErrorCode error = U_ZERO_ERROR;
  // A bare "sv" becomes Swedish in Sweden, so Locale gives "sv_SE". The script that is added too
  // is left out there.
  if (!*locale.getCountry()) locale.addLikelySubtags(error);
  return locale;
}

class Computer : public Device {
 public:
  Computer() { DelayedCall::Every(MemoryInterval, MemoryInterval, {this, &Computer::WatchMemory}); }

  std::string Id() override { return KeptDeviceId(); }

  std::string Model() override {
    std::string model;
    // If the file can't be read, the text stays empty and the general name is used.
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    return IsBlank(model) ? "Computer" : std::string(Trim(model));
  }

  std::string OperatingSystem() override {
    const std::string name = ValueOf("/etc/os-release", "PRETTY_NAME");
    utsname system{};
    uname(&system);
    return name.empty() ? std::string(system.sysname) + " " + system.release : name;
  }

  std::string Language() override {
    const icu::Locale locale = DeviceLocale();
    const std::string_view code = locale.getLanguage();
    if (code == "nb" || code == "nn") return "Norwegian";  // both ways of writing it
    icu::UnicodeString name;
    locale.getDisplayLanguage(icu::Locale::getUS(), name);
    std::string text;
    return name.toUTF8String(text);
  }

  std::string Locale() override {
    const icu::Locale locale = DeviceLocale();
    return std::string(locale.getLanguage()) + "_" + locale.getCountry();
  }

  Promise<std::string> AdvertisingId() override { return Promise<std::string>::Resolved(); }

  std::string AppVersion() override { return VEXMO_VERSION; }

  bool IsDebugBuild() override {
#ifdef NDEBUG
    return false;
#else
    return true;
#endif
  }

  // Flight mode wins over everything; a server on this machine needs no network.
  bool IsOnline() override { return !IsInFlightMode && (_isServerHere || HasConnection()); }
  void UseServer(const std::string& address) override { _isServerHere = HttpRequest::IsOnThisMachine(address); }

  int64_t AllocatedMemory() override {
    int64_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    // The file counts in pages, and the second number is what is in memory: 1000 pages of 4096
    // bytes are 4096000.
    return resident * sysconf(_SC_PAGESIZE);
  }

 private:
  static constexpr double MemoryInterval = 5;

  void WatchMemory() {
    // The number ends at the space before "kB". A missing line reads as 0.
    const auto kilobytes = [](const char* name) { return std::atoll(ValueOf("/proc/meminfo", name).c_str()); };
    // Low means less than a fiftieth: with 16000000 kB in all, below 320000 kB. If neither line
    // can be read, 0 < 0 is false.
    const bool isLow = kilobytes("MemAvailable") < kilobytes("MemTotal") / 50;
    // Raised only on the change to low, not at every look while it lasts.
    if (isLow && !_isMemoryLow) LowMemory();
    _isMemoryLow = isLow;
  }

  bool _isMemoryLow = false;
  bool _isServerHere = false;
};
}  // namespace

std::unique_ptr<Device> Device::Make() { return std::make_unique<Computer>(); }

}  // namespace vexmo::platform
