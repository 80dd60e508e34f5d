#pragma once

#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/CustomTintedImage.h"

namespace vexmo::ui {

// A button on a tinted ground, with a label, an icon and more, all of which fade while it can't be tapped.
class GenericButton : public Component {
 public:
  VXButton& Button() const { return *_button; }

  void SetText(const std::string& text);
  void SetTextAndIcon(const std::string& text, const SpriteRef& icon, bool isLeftIcon = true);  // none hides the icon
  void SetTextColor(const Colour& colour) { _interactiveTextColor = colour; }                   // with the next change
  void SetColor(CustomColor* colour) { _backgroundImage->SetColor(colour); }                    // until the next change
  void SetInteractable(bool isInteractable);
  void UpdateColors();

  void OnEnable() override { UpdateColors(); }
  void Start() override { UpdateColors(); }

  static constexpr auto Fields() {
    using B = GenericButton;
    return FieldTable(Optional("text", &B::_text), Optional("icon", &B::_icon),
                      Field("background", &B::_backgroundImage), Field("nonInteractiveColor", &B::_nonInteractiveColor),
                      Field("interactiveTextColor", &B::_interactiveTextColor),
                      Field("nonInteractiveTextColor", &B::_nonInteractiveTextColor), Field("button", &B::_button),
                      Optional("extraContent", &B::_extraContentCG));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _icon;
  Ref<CustomTintedImage> _backgroundImage;
  Ref<TwoColorTintedColor> _nonInteractiveColor;
  Colour _interactiveTextColor;
  Colour _nonInteractiveTextColor;
  Ref<VXButton> _button;
  Ref<CanvasGroup> _extraContentCG;
};

}  // namespace vexmo::ui
