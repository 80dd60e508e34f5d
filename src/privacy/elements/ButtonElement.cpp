#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

const RegisterComponent<ButtonElement> buttonElement("ButtonElement");
const RegisterComponent<GenericButton> genericButton("GenericButtonElement");
const RegisterComponent<CategoryButtonElement> categoryButton("CategoryButtonElement");
const RegisterComponent<LikeButton> likeButton("LikeButton");

void ButtonElement::PaintButton(const vexmo::Colour& foreground, const vexmo::Colour& background) {
  WriteTitle(Theme().ButtonFontSize, foreground);
  Paint(_buttonIcon, foreground);
  Paint(_actionIcon, foreground);
  SetBackgroundColor(background);
}

void ButtonElement::ApplyTheme() {
  PaintButton(Theme().GenericButtonForegroundColor, Theme().GenericButtonBackgroundColor);
}

void GenericButton::ApplyTheme() {
  WriteTitle(Theme().TitleFontSize, Theme().GenericElementForegroundColor);
  SetBackgroundColor(Theme().GenericButtonBackgroundColor);
}

}  // namespace vexmo::privacy
