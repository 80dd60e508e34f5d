#pragma once

#include "engine/canvas/Text.h"
#include "privacy/elements/BaseElement.h"

namespace vexmo::privacy {

enum class PreloaderState { Hidden, Loading, Error };

// Says that something is on its way, or won't come.
class PreloaderElement : public BaseElement {
 public:
  static constexpr double ErrorTime = 5;  // seconds

  void Show() override { Show(PreloaderState::Loading); }
  void Show(PreloaderState state);
  void Show(const std::string& customText);
  PreloaderState State() const { return _state; }
  void SetState(PreloaderState state);
  void TriggerAutoHide(double delay);

  void ApplyTheme() override;

  static constexpr auto Fields() {
    return ExtendFields<BaseElement>(Field("text", &PreloaderElement::_loadingTextField));
  }

 private:
  void PaintState(const vexmo::Colour& foreground, const vexmo::Colour& background);

  Ref<Text> _loadingTextField;
  PreloaderState _state = PreloaderState::Hidden;
  DelayedCall _autoHide;
};

}  // namespace vexmo::privacy
