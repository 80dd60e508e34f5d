#pragma once

#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/CustomTintedImage.h"
#include "ui/widgets/looks/UIGradient.h"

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

enum class OverrideLocalisationFormattingType { None, CapitalFirst, CapitalAll };
constexpr auto Enumerators(OverrideLocalisationFormattingType) {
  using F = OverrideLocalisationFormattingType;
  return std::to_array<std::pair<std::string_view, F>>(
      {{"none", F::None}, {"capitalFirst", F::CapitalFirst}, {"capitalAll", F::CapitalAll}});
}

// Writes its label in the capitals that its place asks for, whatever the translation has.
class TintedTextButton : public TintedButton {
 public:
  void SetText(const std::string& text);
  void FormatText();

  void Start() override { FormatText(); }

  static constexpr auto Fields() {
    return ExtendFields<TintedButton>(Field("text", &TintedTextButton::_text),
                                      Field("formatType", &TintedTextButton::_formatType));
  }

 private:
  Ref<Text> _text;
  OverrideLocalisationFormattingType _formatType = OverrideLocalisationFormattingType::None;
};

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
