/*
 * Paints the buttons from the theme and registers the four kinds under their names. PaintButton
 * colours the title and both icons alike.
 */
#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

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
  // Uses the title's font size and leaves the icons unpainted.
  WriteTitle(Theme().TitleFontSize, Theme().GenericElementForegroundColor);
  SetBackgroundColor(Theme().GenericButtonBackgroundColor);
}

// Types and names are paired by position, so both lists must keep the same order.
const Register<ButtonElement, GenericButton, CategoryButtonElement, LikeButton> registered(
    {"ButtonElement", "GenericButtonElement", "CategoryButtonElement", "LikeButton"});

}  // namespace vexmo::privacy
