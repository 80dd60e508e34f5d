#pragma once

#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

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

  SpriteRef _clipboardCopyIcon;
  SpriteRef _clipboardCopiedIcon;
};

}  // namespace vexmo::privacy
