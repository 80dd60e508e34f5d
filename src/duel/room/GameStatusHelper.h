#pragma once

#include "duel/room/ClassicGameStatus.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::duel {

// Where a duel stands for this device's player, and the facts from which that follows.
struct GameStatusHelper {
  using IRoom = multiplayer::IRoom;

  static ClassicGameStatusEnum GetGameStatus(const IRoom& room);

  static bool IsDeclined(const IRoom& room);
  static bool IsSentInvite(const IRoom& room);
  static bool IsReceivedInvite(const IRoom& room);
  static bool IsRandomUnstarted(const IRoom& room, bool isInvite);
  static bool IsRandomWaiting(const IRoom& room, bool isInvite);
  static bool IsTimedOut(const IRoom& room);
  static bool IsGiveUp(const IRoom& room);
  static bool IsFinished(const IRoom& room);  // at once with the last answer
  static bool IsOngoing(const IRoom& room);
};

}  // namespace vexmo::duel
