/*
 * Wires the accept button to the model's callback and then leaves the popup; without a model the
 * button only closes it.
 */
#include "ui/popups/AccessibilityTermsOfServicePopup.h"

namespace vexmo::ui {

void AccessibilityTermsOfServicePopup::SetModel(const ViewModelRef& viewModel) {
  _model = ModelAs<AccessibilityTermsOfServicePopupModel>(viewModel);
  _acceptButton->OnClick.Add({this, &AccessibilityTermsOfServicePopup::OnAcceptPressed});
}

void AccessibilityTermsOfServicePopup::OnAcceptPressed() {
  if (_model) _model->AcceptedCallback();
  Navigateback();
}

const Register<AccessibilityTermsOfServicePopup> registered;

}  // namespace vexmo::ui
