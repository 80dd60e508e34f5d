#pragma once

#include "duel/room/DuelHistory.h"
#include "duel/room/DuelPlayers.h"
#include "duel/room/DuelQuestions.h"
#include "duel/room/GameStatusHelper.h"
#include "engine/core/Function.h"

namespace vexmo::duel {

enum class ClassicCellType;
struct HomeViewGameData;

// Everything that can be asked of a duel's room, from the side of this device's player. Nothing is kept: each answer
// is worked out from the participants and the history.
struct ClassicRoomExtensions : DuelHistory, DuelPlayers, DuelQuestions {
  static ClassicGameStatusEnum GetGameStatus(const IRoom& room) { return GameStatusHelper::GetGameStatus(room); }
  static RoomStatusEnum GetRoomStatus(const IRoom& room) { return GetRoomStatus(room, GetGameStatus(room)); }
  static RoomStatusEnum GetRoomStatus(const IRoom& room, ClassicGameStatusEnum status);
  static bool CanBePlayed(const IRoom& room) { return CanBePlayed(room, GetGameStatus(room)); }
  static bool CanBePlayed(const IRoom& room, ClassicGameStatusEnum status);

  static bool IsLocalUserSentInvite(const IRoom& room);
  static bool IsLocalUserReceivedInvite(const IRoom& room);
  static bool IsLocalUserTurn(const IRoom& room);

  static int GetLocalPlayerScore(const IRoom& room);
  static int GetOpponentScore(const IRoom& room) { return GetScore(room, GetOpponentId(room)); }
  static bool DidLocalPlayerGiveUp(const IRoom& room);
  static bool DidOpponentGiveUp(const IRoom& room) { return DidUserGiveUp(room, GetOpponentId(room)); }
  static bool DidLocalUserWon(const IRoom& room);  // by points, in a duel that was played to its end

  static bool ContainsRankingUpdatesPayload(const IRoom& room);
  static std::optional<int> GetRatingDiff(const IRoom& room);  // none until the server has rated the duel

  static HomeViewGameData GetGameData(const IRoom& room, Action<const std::string&> onTap, ClassicCellType cellType);
};
using Duel = ClassicRoomExtensions;

}  // namespace vexmo::duel
