/*
 * Declares the family of buttons built on a title. The base offers the click event and the
 * painting, and the derived classes change the colours or attach an action in OnStart.
 * ContactButtonElement and UserIdElement handle their own clicks, so their users need not connect
 * anything.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "privacy/elements/TextElements.h"

namespace vexmo::privacy {

class ButtonElement : public TitleElement {
 public:
  virtual Event<>& OnClick() { return _button->OnClick; }
  // May be null, as both icons are optional fields.
  const Ref<Image>& ButtonIcon() const { return _buttonIcon; }
  const Ref<Image>& ActionIcon() const { return _actionIcon; }

  void ApplyTheme() override;

  static constexpr auto Fields() {
    using B = ButtonElement;
    return ExtendFields<TitleElement>(Field("button", &B::_button), Optional("buttonIcon", &B::_buttonIcon),
                                      Optional("actionIcon", &B::_actionIcon));
  }

 protected:
  // One foreground serves the title and both icons; missing icons are skipped.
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

// Inherits the generic colours and stays a separate type for registration.
class LikeButton : public ButtonElement {};

// Leads to the support.
class ContactButtonElement : public ButtonElement {
 public:
  // Added to the inner button's event, so other handlers can listen to the same click.
  void OnStart() override { OnClick().Add({this, &ContactButtonElement::Contact}); }
  void OnEnable() override;
  void ApplyTheme() override;

 private:
  void Contact();
};

// The player's number, which the support asks for; a tap copies it.
class UserIdElement : public ButtonElement {
 public:
  void OnStart() override { OnClick().Add({this, &UserIdElement::Copy}); }
  void OnEnable() override;

  static constexpr auto Fields() {
    return ExtendFields<ButtonElement>(Field("copyIcon", &UserIdElement::_clipboardCopyIcon),
                                       Field("copiedIcon", &UserIdElement::_clipboardCopiedIcon));
  }

 private:
  void Copy();

  // Shown from the enabling until a tap; the copied icon then stays until the next enabling.
  SpriteRef _clipboardCopyIcon;
  SpriteRef _clipboardCopiedIcon;
};

}  // namespace vexmo::privacy
