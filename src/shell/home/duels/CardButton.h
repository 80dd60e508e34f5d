/*
 * Pairs a button component with the style that is passed to it on each Show, so one button can
 * change its look with the state of its card.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::shell {

struct CardButtonStyle {
  // Must be set before Show. The pill takes the whole of it, the sign only Tint1, and a duel's
  // card colours its ring with Tint2.
  Ref<ui::TwoColorTintedColor> Tint;
  SpriteRef Sign;  // in place of the pill
  bool HasShadow = true;
  Colour TextColour;

  static constexpr auto Fields() {
    using S = CardButtonStyle;
    return FieldTable(Field("tint", &S::Tint), Field("sign", &S::Sign), Field("shadow", &S::HasShadow),
                      Field("textColour", &S::TextColour));
  }
};

// The button at the foot of a duel's or a friend's card.
class CardButton : public Component {
 public:
  void Show(std::string text, const CardButtonStyle& style);
  // Show changes looks only; whoever owns the card adds the click handlers here.
  ui::VXButton& Button() const { return *_button; }

  static constexpr auto Fields() {
    using B = CardButton;
    return FieldTable(Field("button", &B::_button), Field("pill", &B::_pill), Field("shadow", &B::_shadow),
                      Field("sign", &B::_sign), Field("text", &B::_text));
  }

 private:
  Ref<ui::VXButton> _button;
  Ref<ui::UIGradient> _pill;
  Ref<GameObject> _shadow;
  Ref<Image> _sign;
  Ref<Text> _text;
};

}  // namespace vexmo::shell
