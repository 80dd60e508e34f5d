#pragma once

#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

// The head of the help centre's screens.
class NavBarElement : public TitleElement {
 public:
  void ShowBackButton() { EnableBackButton(true); }
  void HideBackButton() { EnableBackButton(false); }

  void OnStart() override;
  void OnEnable() override;
  void ApplyTheme() override;

  static constexpr auto Fields() {
    return ExtendFields<TitleElement>(Field("back", &NavBarElement::_backButton),
                                      Field("done", &NavBarElement::_doneButton));
  }

 private:
  void EnableBackButton(bool isEnabled);
  void Back();
  void Close();

  Ref<GenericButton> _backButton;
  Ref<GenericButton> _doneButton;
};

}  // namespace vexmo::privacy
