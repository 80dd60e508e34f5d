/*
 * Shows the back button only while neither _disableBackButton nor _softDisable is set, and passes
 * its clicks on as the header's own event.
 */
#include "ui/views/BaseViewControllerHeader.h"

namespace vexmo::ui {

void BaseViewControllerHeader::OnEnable() {
  if (_disableBackButton) DisableBackButton();
}

void BaseViewControllerHeader::Start() {
  ShowBackButton();
  if (!_disableBackButton && _backButton) _backButton->OnClick.Add({this, [this] { _onBackButtonPressed(); }});
}

void BaseViewControllerHeader::DisableBackButton() {
  _softDisable = true;
  ShowBackButton();
}

void BaseViewControllerHeader::EnableBackButton() {
  // The lasting flag wins, so the temporary one is left as it was.
  if (_disableBackButton) return;
  _softDisable = false;
  ShowBackButton();
}

void BaseViewControllerHeader::ShowBackButton() {
  if (_backButton) _backButton->Object().SetActive(!_disableBackButton && !_softDisable);
}

const Register<BaseViewControllerHeader> registered;

}  // namespace vexmo::ui
