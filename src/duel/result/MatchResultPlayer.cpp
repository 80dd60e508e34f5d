/*
 * Fills one side of the result from a user; without a username the name is left empty, and the
 * honours show for a winner.
 */
#include "duel/result/MatchResultPlayer.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::duel {

void MatchResultPlayer::SetPlayer(account::VexmoUser player, bool isWinner) {
  _avatar->SetAvatar(player.GetCosmeticsData());
  _name->Content = player.username.value_or("");
  _score->Content = std::to_string(player.score);
  _honours->SetActive(isWinner);
}

const Register<MatchResultPlayer> registered;

}  // namespace vexmo::duel
