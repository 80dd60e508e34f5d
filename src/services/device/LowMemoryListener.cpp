/*
 * Answers the device's low memory signal by releasing unused sprites, and reports the allocated
 * memory before and after, so that the gain can be read from the two lines.
 */
#include "services/device/LowMemoryListener.h"

#include "engine/canvas/Sprite.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"

namespace vexmo::services {

namespace {

void Report(std::string_view text) {
  // Scaled by 100 before rounding, to keep two decimals: 1572864 bytes give 150, then 1.5 MB.
  const double hundredths = double(platform::Device::Get().AllocatedMemory()) * 100 / (1024 * 1024);
  const std::string line = fmt::format(fmt::runtime(text), NumberText(RoundHalfToEven(hundredths) / 100));
  Log::Warning(line);
  platform::CrashReporter::Get().Log(line);
  platform::CrashReporter::Get().SetKey("LowMem", "true");
}
}  // namespace

void LowMemoryListener::Awake() {
  PersistentSingleton::Awake();
  // A second copy doesn't subscribe, or one warning would be handled twice.
  if (IsRegistered()) platform::Device::Get().LowMemory.Add({this, &LowMemoryListener::OnLowMemory});
}

void LowMemoryListener::OnDestroy() {
  platform::Device::Get().LowMemory.Remove({this, &LowMemoryListener::OnLowMemory});
  PersistentSingleton::OnDestroy();
}

void LowMemoryListener::OnLowMemory() {
  Report("Low memory warning at {} MB allocated");
  Sprite::ReleaseUnused();
  Report("- and after unloading {} MB allocated");
}

const Register<LowMemoryListener> registered;

}  // namespace vexmo::services
