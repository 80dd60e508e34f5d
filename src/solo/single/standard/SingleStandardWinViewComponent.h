/*
 * Declares the panel that ends a won level, with Show as the way in and onComplete, called on the
 * continue tap, as the way out.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "party/SingleModeViewComponent.h"
#include "social/avatar/UserAvatar.h"
#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

class SingleStandardWinViewComponent : public party::SingleModeViewComponent {
 public:
  // The game data is read during the call and not kept; only onComplete is held until the tap.
  void Show(const SingleModeGameData& gameData, Action<> onComplete);

  static constexpr auto Fields() {
    using W = SingleStandardWinViewComponent;
    return ExtendFields<party::SingleModeViewComponent>(Field("level", &W::_levelText),
                                                        Field("avatar", &W::_userAvatar), Field("name", &W::_userName),
                                                        Field("continue", &W::_continueButton));
  }

 private:
  Ref<Text> _levelText, _userName;
  Ref<social::UserAvatar> _userAvatar;
  Ref<Button> _continueButton;
};

}  // namespace vexmo::solo
