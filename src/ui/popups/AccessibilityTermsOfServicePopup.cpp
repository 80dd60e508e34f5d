#include "ui/popups/AccessibilityTermsOfServicePopup.h"

namespace vexmo::ui {

const RegisterComponent<AccessibilityTermsOfServicePopup> termsPopup("AccessibilityTermsOfServicePopup");

void AccessibilityTermsOfServicePopup::SetModel(const ViewModelRef& viewModel) {
  _model = ModelAs<AccessibilityTermsOfServicePopupModel>(viewModel);
  if (_model) _acceptButton->OnClick.Add({this, &AccessibilityTermsOfServicePopup::OnAcceptPressed});
}

void AccessibilityTermsOfServicePopup::OnAcceptPressed() {
  _model->AcceptedCallback();
  Navigateback();
}

}  // namespace vexmo::ui
