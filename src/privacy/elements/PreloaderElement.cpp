#include "privacy/elements/PreloaderElement.h"

#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void PreloaderElement::Show(PreloaderState state) {
  _autoHide.Cancel();
  BaseElement::Show();
  SetState(state);
}

void PreloaderElement::Show(const std::string& customText) {
  Show(PreloaderState::Loading);
  _loadingTextField->Content = fmt::format("{}: {}", Localisation::GetString("loading"), customText);
}

void PreloaderElement::SetState(PreloaderState state) {
  _state = state;
  if (state == PreloaderState::Error) {
    _loadingTextField->Content = Localisation::GetString("loading_error");
    PaintState(Theme().PreloaderErrorForegroundColor, Theme().PreloaderErrorBackgroundColor);
    return TriggerAutoHide(ErrorTime);
  }
  _loadingTextField->Content = state == PreloaderState::Loading ? Localisation::GetString("loading") : "";
  PaintState(Theme().PreloaderLoadingForegroundColor, Theme().PreloaderLoadingBackgroundColor);
}

void PreloaderElement::TriggerAutoHide(double delay) {
  _autoHide.Cancel();
  _autoHide = CallAfter(delay, [this] { Hide(); });
}

void PreloaderElement::ApplyTheme() {
  _loadingTextField->Font = Theme().TitleFont;
  _loadingTextField->FontSize = Theme().BodyFontSize;
  if (_state != PreloaderState::Error)
    PaintState(Theme().PreloaderLoadingForegroundColor, Theme().PreloaderLoadingBackgroundColor);
}

void PreloaderElement::PaintState(const vexmo::Colour& foreground, const vexmo::Colour& background) {
  _loadingTextField->SetColour(foreground);
  SetBackgroundColor(background);
}

const Register<PreloaderElement> registered;

}  // namespace vexmo::privacy
