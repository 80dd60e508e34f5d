#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/InputField.h"
#include "ui/widgets/fields/InputFieldValidations.h"

namespace vexmo::ui {

// A text field that tells while it is written whether its text will do.
class VXInputField : public Component {
 public:
  bool IsValid = false;  // as last checked

  vexmo::InputField& InputField() const { return *_textInput; }
  const std::string& Text() const { return _textInput->Value(); }
  void SetText(const std::string& text);
  bool IsEmpty() const { return Text().empty(); }
  void Clear();

  void SetValidation(InputValidation validation);
  bool Accepts(const std::string& text) const;
  void ValueChangedHandler(std::string text);

  void PingValidationErrorFeedback();  // blinks, and stays
  void ClearValidationErrorFeedback(bool isActive);
  void HideValidationIcon() { _validationIconImage->Object().SetActive(false); }

  void Start() override;
  void OnDestroy() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using F = VXInputField;
    return FieldTable(Field("input", &F::_textInput), Field("icon", &F::_validationIconImage),
                      Optional("error", &F::_validationErrorImage), Field("validSprite", &F::_validSprite),
                      Field("invalidSprite", &F::_invalidSprite), Field("validColor", &F::_validColor),
                      Field("invalidColor", &F::_invalidColor), Field("alwaysShowIcon", &F::_alwaysShowValidationImage),
                      Optional("mustMatch", &F::_matchPassword));
  }

 private:
  void OnSelected() { ClearValidationErrorFeedback(false); }

  Ref<vexmo::InputField> _textInput;
  Ref<Image> _validationIconImage;
  Ref<Image> _validationErrorImage;
  SpriteRef _validSprite;
  SpriteRef _invalidSprite;
  Colour _validColor{0, 0, 0, 0};  // left out: the palette's green and red
  Colour _invalidColor{0, 0, 0, 0};
  bool _alwaysShowValidationImage = false;
  Ref<VXInputField> _matchPassword;  // checked when this one changes, not when that one does
  InputValidation _validation;
};

}  // namespace vexmo::ui
