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

// Shows the logo of the company whose game this is.
class LogoSelector : public Component {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("image", &LogoSelector::_image), Field("logo", &LogoSelector::_logo),
                      Field("partnerLogo", &LogoSelector::_partnerLogo));
  }

 private:
  Ref<Image> _image;
  SpriteRef _logo;
  SpriteRef _partnerLogo;
};

// What lies behind the centre's screens.
class OverlayBackground : public Component {
 public:
  void SetColor(const Colour& colour);
  void Start() override;

  static constexpr auto Fields() {
    return FieldTable(Optional("image", &OverlayBackground::_image),
                      Field("overrideColour", &OverlayBackground::_colorOverride));
  }

 private:
  Ref<Image> _image;  // none for the one beside it
  std::optional<Colour> _colorOverride;
};

}  // namespace vexmo::privacy
