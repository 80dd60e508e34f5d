#pragma once

#include "engine/canvas/Button.h"
#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

class ToggleElement : public TextElement {
 public:
  bool IsOn() const { return _toggle->IsOn(); }
  void SetOn(bool isOn) { _toggle->SetOn(isOn); }
  Event<bool>& OnToggleValueChanged() { return _toggle->OnValueChanged; }

  void ApplyTheme() override {
    TextElement::ApplyTheme();
    Paint(_checkmark, Theme().TextForegroundColor);
  }

  static constexpr auto Fields() {
    return ExtendFields<TextElement>(Field("toggle", &ToggleElement::_toggle),
                                     Optional("checkmark", &ToggleElement::_checkmark));
  }

 private:
  Ref<Toggle> _toggle;
  Ref<Image> _checkmark;
};

}  // namespace vexmo::privacy
