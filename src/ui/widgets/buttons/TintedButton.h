#pragma once

#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/CustomTintedImage.h"

namespace vexmo::ui {

// A button whose ground has one colour while it can be tapped and another while it can't.
class TintedButton : public Component {
 public:
  VXButton& Button() const { return *_button; }

  void SetColor(CustomColor* colour) { _backgroundImage->SetColor(colour); }  // until the next change
  virtual void SetInteractable(bool isInteractable);
  void UpdateColors();

  void Start() override { UpdateColors(); }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using B = TintedButton;
    return FieldTable(Field("background", &B::_backgroundImage), Field("interactiveColor", &B::_interactiveColor),
                      Field("nonInteractiveColor", &B::_nonInteractiveColor), Field("button", &B::_button));
  }

 private:
  Ref<CustomTintedImage> _backgroundImage;
  Ref<TwoColorTintedColor> _interactiveColor;
  Ref<TwoColorTintedColor> _nonInteractiveColor;
  Ref<VXButton> _button;
};

}  // namespace vexmo::ui
