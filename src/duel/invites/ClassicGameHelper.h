#pragma once

#include "engine/core/Function.h"

namespace vexmo::multiplayer {
class IRoom;
}

namespace vexmo::duel {

struct ClassicGameHelper {
  // Asks the player to accept or decline the invitation to this room.
  static void PopupClassicDuelInvite(const multiplayer::IRoom& room, Action<> beforeAccept = {});
};

}  // namespace vexmo::duel
