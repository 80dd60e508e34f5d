#pragma once

#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::ui {

// The same with a gradient, and a colour that overrides both.
class CustomTintedButton : public Component {
 public:
  void SetColor(const CustomColor& colour);            // until the next change
  void SetOverrideColor(TwoColorTintedColor* colour);  // none: its own again
  void SetInteractable(bool isInteractable);
  void UpdateColors();

  void Start() override { UpdateColors(); }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using B = CustomTintedButton;
    return FieldTable(Field("background", &B::_backgroundImage), Field("interactiveColor", &B::_interactiveColor),
                      Field("nonInteractiveColor", &B::_nonInteractiveColor),
                      Optional("overrideColor", &B::_overrideColor), Field("button", &B::_button));
  }

 private:
  Ref<UIGradient> _backgroundImage;
  Ref<TwoColorTintedColor> _interactiveColor;
  Ref<TwoColorTintedColor> _nonInteractiveColor;
  Ref<TwoColorTintedColor> _overrideColor;
  Ref<VXButton> _button;
};

}  // namespace vexmo::ui
