#include "shell/home/ClassicGames.h"

namespace vexmo::shell {

bool ClassicGames::HasSameCounts(const ClassicGames& other) const {
  return MyTurn.size() == other.MyTurn.size() && ReceivedInvites.size() == other.ReceivedInvites.size() &&
         SentInvites.size() == other.SentInvites.size() && TheirTurn.size() == other.TheirTurn.size() &&
         Completed.size() == other.Completed.size();
}

}  // namespace vexmo::shell
