#pragma once

#include "social/report/UserToggleButton.h"

namespace vexmo::social {

// Blocks or unblocks in one tap: the template "BlockUserButton".
class BlockUserButton : public UserToggleButton {
 public:
  void Show();
  void Hide() { FadeTo(0); }
  bool IsBlocked() const;  // nobody is, too
  void ToggleBlocked() { Toggle(); }
  void UpdateUI() { _image->SetSprite(GetSprite()); }
  const SpriteRef& GetSprite() const { return IsBlocked() ? _unblockSprite : _blockSprite; }

  static constexpr auto Fields() {
    return ExtendFields<UserToggleButton>(Field("blockSprite", &BlockUserButton::_blockSprite),
                                          Field("unblockSprite", &BlockUserButton::_unblockSprite));
  }

 private:
  Promise<account::VexmoUser> SendToggle() override;
  void ShowState() override { UpdateUI(); }
  void FadeTo(float alpha);

  SpriteRef _blockSprite, _unblockSprite;
};

}  // namespace vexmo::social
