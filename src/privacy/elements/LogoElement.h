#pragma once

#include "privacy/elements/BaseElement.h"

namespace vexmo::privacy {

class LogoElement : public BaseElement {
 public:
  void SetColor(const vexmo::Colour& colour) { Paint(_logoImage, colour); }
  void ApplyTheme() override {
    SetColor(Theme().LogoForegroundColor);
    SetBackgroundColor(Theme().LogoBackgroundColor);
  }

  static constexpr auto Fields() { return ExtendFields<BaseElement>(Optional("logo", &LogoElement::_logoImage)); }

 private:
  Ref<Image> _logoImage;
};

}  // namespace vexmo::privacy
