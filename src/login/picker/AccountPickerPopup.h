#pragma once

#include "login/picker/AccountScrollView.h"
#include "ui/views/UIViewController.h"

namespace vexmo::login {

// Asks which of the accounts of this device plays.
class AccountPickerPopup : public ui::UIViewController {
 public:
  Event<> OnDismissed;  // closed without a choice

  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("scroller", &AccountPickerPopup::_scroller),
                                          Field("closeButton", &AccountPickerPopup::_closeButton));
  }

 private:
  ui::VXButton* Backdrop() const;
  void ListenToBackdrop();
  void Dismiss();

  Ref<AccountScrollView> _scroller;
  Ref<ui::VXButton> _closeButton;
};

}  // namespace vexmo::login
