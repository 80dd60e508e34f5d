#pragma once

namespace vexmo::connector {
class IPersistence;
}

namespace vexmo::multiplayer {

class MultiplayerMethods;

// Does what an earlier run asked of the server, without hearing the answer, in the rooms that were stored before it.
// Those requests go out again ahead of every refresh, which then tells whether the server has taken them.
void ShowUnansweredMoves(MultiplayerMethods& client, connector::IPersistence& store);

}  // namespace vexmo::multiplayer
