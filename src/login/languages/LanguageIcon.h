#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"

namespace vexmo::login {

// The flag of the present language, to be tapped for another one.
class LanguageIcon : public Component {
 public:
  Event<> OnTapped;

  void SetFlag();

  void Awake() override;
  void OnEnable() override { SetFlag(); }

  static constexpr auto Fields() {
    return FieldTable(Field("flag", &LanguageIcon::_flag), Field("button", &LanguageIcon::_button));
  }

 private:
  void OnClick() { OnTapped(); }

  Ref<Image> _flag;
  Ref<Button> _button;
};

}  // namespace vexmo::login
