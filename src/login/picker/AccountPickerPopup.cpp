/*
 * Closes the account picker on a tap of its button or of the blurred backdrop, and tells listeners
 * of it. The backdrop is looked up through the parent displayer, so its listener is added once the
 * parents are set and removed on destruction.
 */
#include "login/picker/AccountPickerPopup.h"

#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::login {

void AccountPickerPopup::Awake() {
  _closeButton->OnClick.Add({this, &AccountPickerPopup::Dismiss});
  OnParentsSet.Add({this, &AccountPickerPopup::ListenToBackdrop});
}

// Null without a popup displayer or its blur, so both callers test the result.
ui::VXButton* AccountPickerPopup::Backdrop() const {
  auto* const layer = dynamic_cast<ui::UIPopupDisplayer*>(ParentDisplayer());
  return layer && layer->GetBlur() ? &layer->GetBlur()->Button() : nullptr;
}

void AccountPickerPopup::ListenToBackdrop() {
  if (auto* button = Backdrop()) button->OnClick.Add({this, &AccountPickerPopup::Dismiss});
}

void AccountPickerPopup::OnDestroy() {
  OnDismissed.Clear();
  // The button belongs to the displayer's blur, and a listener left there would call a destroyed
  // popup.
  if (auto* button = Backdrop()) button->OnClick.Remove({this, &AccountPickerPopup::Dismiss});
  UIViewController::OnDestroy();
}

void AccountPickerPopup::SetModel(const ui::ViewModelRef& viewModel) {
  _scroller->SetData(ui::ModelAs<DeviceLoginUsersData>(viewModel));
}

void AccountPickerPopup::Dismiss() {
  if (!ParentDisplayer() || ParentDisplayer()->GetCurrentView() != this) return;  // the backdrop serves all popups
  Navigateback();
  OnDismissed();
}

const Register<AccountPickerPopup> registered;

}  // namespace vexmo::login
