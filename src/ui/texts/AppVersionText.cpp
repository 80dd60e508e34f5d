/*
 * Builds the version label once, at Start, and counts quick taps on it.
 */
#include "ui/texts/AppVersionText.h"

#include "engine/canvas/Text.h"
#include "engine/core/Clock.h"
#include "platform/Device.h"
#include "ui/seams/BackendInfo.h"

namespace vexmo::ui {

void AppVersionText::Start() {
  auto* text = GetComponent<Text>();
  if (!text) return;
  auto& device = platform::Device::Get();
  const auto* backend = services::Seam<BackendInfo>::Get();
  const bool isDebugBuild = device.IsDebugBuild();
  // The order must follow BackendEnvironment, whose value is the index.
  const char* environments[] = {"Staging", "Beta", isDebugBuild ? "Production" : ""};
  const auto environment = backend ? backend->Environment() : BackendEnvironment::Production;
  std::string version = "v" + (backend ? backend->ClientVersion() : device.AppVersion());
  // An empty mark is left out together with its dash: version 1.2 on Production reads "v1.2", or
  // "v1.2 - Production - Dev" in a debug build.
  for (const std::string_view mark : {environments[static_cast<size_t>(environment)], isDebugBuild ? "Dev" : ""})
    if (!mark.empty()) version += fmt::format(" - {}", mark);
  text->Content = version;
}

void AppVersionText::OnPointerDown(const PointerEvent&) {
  constexpr double quick = 0.3;
  const double now = Clock::GameTime();
  // With taps at 10.0, 10.2 and 10.4 the first sets 1, the second leaves 2, and the third finds 2
  // and throws.
  if (now - _lastTap > quick)
    _taps = 1;
  else if (_taps++ == 2)
    throw std::runtime_error("[SettingsView] - Test exception, please ignore");
  _lastTap = now;
}

const Register<AppVersionText> registered;

}  // namespace vexmo::ui
