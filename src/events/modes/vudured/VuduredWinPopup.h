/*
 * Declares the popup for a won run, which adds the player's avatar and name to RunWonPopup, and
 * the model that carries its scores and callback.
 */
#pragma once

#include "events/modes/RunWonPopup.h"
#include "social/avatar/UserAvatar.h"
#include "ui/popups/GenericPopupData.h"

namespace vexmo::events {

struct VuduredWinPopupModel : ui::GenericPopupData {
  Action<> ContinueCallback;
  int Score = 0;
  int TargetScore = 0;
};

class VuduredWinPopup : public RunWonPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using P = VuduredWinPopup;
    // Starts from RunWonPopup's table, so the base's fields stay bound too.
    return ExtendFields<RunWonPopup>(Field("avatar", &P::_avatar), Field("username", &P::_username));
  }

 private:
  Ref<social::UserAvatar> _avatar;
  Ref<Text> _username;
};

}  // namespace vexmo::events
