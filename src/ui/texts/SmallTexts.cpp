/*
 * Fills small texts: an age, the app version and an inline picture. TimeElapsedText keeps the span
 * it was given and formats that, so its age does not advance until SetTimestamp is called again.
 * AppVersionText writes its label at Start and then counts taps. InlineTextSprite puts its change
 * off to a routine, with _addingSprite marking that one is already waiting.
 */
#include "ui/texts/SmallTexts.h"

#include "engine/core/Clock.h"
#include "platform/Device.h"
#include "ui/seams/BackendInfo.h"

namespace vexmo::ui {

const RegisterComponent<TimeElapsedText> timeElapsedText("TimeElapsedText");
const RegisterComponent<AppVersionText> appVersionText("AppVersionText");
const RegisterComponent<InlineTextSprite> inlineTextSprite("InlineTextSprite");

void TimeElapsedText::SetTimestamp(TimeSpan elapsedTime, const Colour& color) {
  _elapsedTime = elapsedTime;
  if (_textField) _textField->SetColour(color);
  UpdateTime();
}

void TimeElapsedText::UpdateTime() {
  if (!_textField) return;
  const int days = _elapsedTime.Days(), hours = _elapsedTime.Hours(), minutes = _elapsedTime.Minutes();
  // Only the largest unit is told: 26 hours reads "1 day ago". Minutes are counted one up, so 1
  // minute 30 seconds reads "2 minutes ago".
  _textField->Content = days >= 1      ? fmt::format("{} {} ago", days, days == 1 ? "day" : "days")
                        : hours >= 1   ? fmt::format("{} hours ago", hours)
                        : minutes == 0 ? "Less than a minute ago"
                                       : fmt::format("{} minutes ago", minutes + 1);
}

void AppVersionText::Start() {
  auto* text = GetComponent<Text>();
  if (!text) return;
  auto& device = platform::Device::Get();
  const auto* backend = services::Seam<BackendInfo>::Get();
  const bool isDebugBuild = device.IsDebugBuild();
  const char* environments[] = {"Staging", "Beta", isDebugBuild ? "Production" : ""};
  const auto environment = backend ? backend->Environment() : BackendEnvironment::Production;
  text->Content = fmt::format("v{} - {} - {}", backend ? backend->ClientVersion() : device.AppVersion(),
                              environments[static_cast<size_t>(environment)], isDebugBuild ? "Dev" : "");
}

void AppVersionText::OnPointerDown(const PointerEvent&) {
  constexpr double quick = 0.3;
  const double now = Clock::GameTime();
  // A gap above 0.3 starts again at 1; the third tap in a row finds _taps at 2 and throws.
  if (now - _lastTap > quick)
    _taps = 1;
  else if (_taps++ == 2)
    throw std::runtime_error("[SettingsView] - Test exception, please ignore");
  _lastTap = now;
}

void InlineTextSprite::CompleteTemplate() {
  if (!_text) _text = GetComponent<Text>();
}

void InlineTextSprite::AddSprite() { StartRoutine(InsertSprite()); }

Routine InlineTextSprite::InsertSprite() {
  if (std::exchange(_addingSprite, true)) co_return;
  // Whatever else writes the text during this frame is done by then, and would otherwise overwrite
  // the picture.
  co_await EndOfFrame();
  // A later AddSprite puts in another picture unless the text has been rewritten in between.
  _text->Content = _position == InlineSpritePosition::End ? _text->Content + _spriteRef : _spriteRef + _text->Content;
  _addingSprite = false;
}

}  // namespace vexmo::ui
