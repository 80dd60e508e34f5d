/*
 * Shows and hides a plain button through CustomActivate, and looks for a label below it if none is
 * given.
 */
#include "ui/widgets/buttons/VXTextButton.h"

#include "services/activation/CustomActivator.h"

namespace vexmo::ui {

const RegisterComponent<VXTextButton> registered("VXTextButton");

void VXTextButton::Show(Action<> shown) { services::CustomActivate(Object(), true, std::move(shown)); }

void VXTextButton::Hide() {
  // Whoever shows the button again has to add its listeners anew.
  OnClick.Clear();
  services::CustomActivate(Object(), false);
}

void VXTextButton::CompleteTemplate() {
  if (!Text) Text = Object().GetComponentInChildren<vexmo::Text>(true);
}

}  // namespace vexmo::ui
