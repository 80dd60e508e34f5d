/*
 * Shows a player's avatar, name and score, with honours for a winner, and lends out the avatar so
 * that the result view can animate it.
 */
#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/Text.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::duel {

// One side of a duel's result: the template "MatchResultPlayer".
class MatchResultPlayer : public Component {
 public:
  // In a tie the result view passes false for both sides.
  void SetPlayer(account::VexmoUser player, bool isWinner);
  social::UserAvatar& Avatar() const { return *_avatar; }

  static constexpr auto Fields() {
    using P = MatchResultPlayer;
    return FieldTable(Field("avatar", &P::_avatar), Field("playerName", &P::_name), Field("score", &P::_score),
                      Field("honours", &P::_honours));
  }

 private:
  Ref<social::UserAvatar> _avatar;
  Ref<Text> _name, _score;
  Ref<GameObject> _honours;
};

}  // namespace vexmo::duel
