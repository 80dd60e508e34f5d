/*
 * Applies a text and a style to the button's parts, where the style's Sign decides whether the
 * pill or the sign is shown.
 */
#include "shell/home/duels/CardButton.h"

namespace vexmo::shell {

void CardButton::Show(std::string text, const CardButtonStyle& style) {
  _text->Content = std::move(text);
  _text->SetColour(style.TextColour);
  _shadow->SetActive(style.HasShadow);
  _pill->Object().SetActive(!style.Sign);
  // Tint is read for both looks, so a style with a sign needs one too.
  _pill->SetGradientColors(*style.Tint);
  _sign->Object().SetActive(bool(style.Sign));
  _sign->SetSprite(style.Sign);
  _sign->SetColour(style.Tint->Tint1);
}

const Register<CardButton> registered;

}  // namespace vexmo::shell
