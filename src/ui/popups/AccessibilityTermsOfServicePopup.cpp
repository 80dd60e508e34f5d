#include "ui/popups/AccessibilityTermsOfServicePopup.h"

namespace vexmo::ui {

const RegisterComponent<AccessibilityTermsOfServicePopup> termsPopup("AccessibilityTermsOfServicePopup");

void AccessibilityTermsOfServicePopup::SetModel(const ViewModelRef& viewModel) {
  _model = ModelAs<AccessibilityTermsOfServicePopupModel>(viewModel);
  _acceptButton->OnClick.Add({this, &AccessibilityTermsOfServicePopup::OnAcceptPressed});
}

void AccessibilityTermsOfServicePopup::OnAcceptPressed() {
  if (_model) _model->AcceptedCallback();
  Navigateback();
}

}  // namespace vexmo::ui
