#include "ui/widgets/themes/ThemableText.h"

namespace vexmo::ui {

const RegisterComponent<ThemableText> registered("ThemableText");

void ThemableText::CompleteTemplate() {
  if (!_text) _text = GetComponent<Text>();
}

}  // namespace vexmo::ui
