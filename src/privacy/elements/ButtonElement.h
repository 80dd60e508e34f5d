/*
 * Declares a titled button with two optional icons, and the variants that differ in their colours.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

class ButtonElement : public TitleElement {
 public:
  // Returns the inner button's own event by reference, so handlers added here are called by that
  // button. The button field is required and is not checked.
  virtual Event<>& OnClick() { return _button->OnClick; }
  const Ref<Image>& ButtonIcon() const { return _buttonIcon; }
  const Ref<Image>& ActionIcon() const { return _actionIcon; }

  void ApplyTheme() override;

  static constexpr auto Fields() {
    using B = ButtonElement;
    return ExtendFields<TitleElement>(Field("button", &B::_button), Optional("buttonIcon", &B::_buttonIcon),
                                      Optional("actionIcon", &B::_actionIcon));
  }

 protected:
  void PaintButton(const vexmo::Colour& foreground, const vexmo::Colour& background);

 private:
  Ref<Button> _button;
  Ref<Image> _buttonIcon;
  Ref<Image> _actionIcon;
};

class GenericButton : public ButtonElement {
 public:
  void ApplyTheme() override;
};

class CategoryButtonElement : public ButtonElement {
 public:
  void ApplyTheme() override { PaintButton(Theme().CategoryForegroundColor, Theme().CategoryBackgroundColor); }
};

// Adds no behaviour, but is a type of its own and so can be registered under its own name.
class LikeButton : public ButtonElement {};

}  // namespace vexmo::privacy
