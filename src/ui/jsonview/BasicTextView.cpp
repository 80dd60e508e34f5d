/*
 * Takes the text on its own object when the template names none.
 */
#include "ui/jsonview/BasicTextView.h"

namespace vexmo::ui {

const RegisterComponent<BasicTextView> registered("BasicTextView");

void BasicTextView::CompleteTemplate() {
  if (!_text) _text = GetComponent<Text>();
}

}  // namespace vexmo::ui
