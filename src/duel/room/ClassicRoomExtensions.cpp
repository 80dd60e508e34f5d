/*
 * Combines the players and the history of a room into answers from the local user's side: whose
 * turn it is, who won, how the rating moved. Several of them start from GetGameStatus, which is
 * derived anew at each call, so nothing here has to be updated after a move. GetGameData gathers
 * such answers into one record for a game list.
 */
#include "duel/room/ClassicRoomExtensions.h"

#include "account/VexmoUserExtensions.h"
#include "duel/lists/HomeViewGameData.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "multiplayer/rules/RankingUpdatePayload.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::duel {

using account::VexmoUserExtensions;
using multiplayer::RankingUpdatePayload;
using enum ClassicGameStatusEnum;

// The derived status goes before the room's own text: after a GiveUp the result is Finished even
// while room.Status is still "open".
RoomStatusEnum ClassicRoomExtensions::GetRoomStatus(const IRoom& room, ClassicGameStatusEnum status) {
  const bool isOver = status == Finished || status == GiveUp || status == TimedOut || status == DeclinedInvite;
  return isOver ? RoomStatusEnum::Finished : RoomStatus::ToStatusEnum(room.Status);
}

// Both scales must allow it: an Invite in a room whose text is "finished" passes the first test
// and fails the second.
bool ClassicRoomExtensions::CanBePlayed(const IRoom& room, ClassicGameStatusEnum status) {
  return ClassicGameStatus::CanBePlayed(status) && RoomStatus::CanBePlayed(GetRoomStatus(room, status));
}

bool ClassicRoomExtensions::IsLocalUserSentInvite(const IRoom& room) {
  return GetGameStatus(room) == Invite && IsLocalUserInviter(room);
}

bool ClassicRoomExtensions::IsLocalUserReceivedInvite(const IRoom& room) {
  return GetGameStatus(room) == Invite && !IsLocalUserInviter(room);
}

// Whoever chose the last category has played it, and waits.
bool ClassicRoomExtensions::IsLocalUserTurn(const IRoom& room) {
  const ClassicGameStatusEnum status = GetGameStatus(room);
  if (status == Invite) return !IsLocalUserInviter(room);
  // Without an opponent, the local user is to move only until the first answers are submitted.
  if (status == RandomWaiting || status == RandomUnstarted) return status == RandomUnstarted;
  if (status == Finished) return false;
  const Invocation* choice = GetLastCommandInvocation(room, {SelectCategoryCommand::Name});
  // If user 7 chose last, this is false for user 7 and true for the other; before the first
  // choice, the invited user begins.
  return choice ? !VexmoUserExtensions::IsLocalUser(choice->InvokerUserId) : IsLocalUserInvited(room);
}

int ClassicRoomExtensions::GetLocalPlayerScore(const IRoom& room) {
  return GetScore(room, VexmoUserExtensions::GetLocalUserId());
}

bool ClassicRoomExtensions::DidLocalPlayerGiveUp(const IRoom& room) {
  return DidUserGiveUp(room, VexmoUserExtensions::GetLocalUserId());
}

// A draw is not a win, and a lead doesn't count when the duel ended by GiveUp or TimedOut.
bool ClassicRoomExtensions::DidLocalUserWon(const IRoom& room) {
  return GetGameStatus(room) == Finished && GetLocalPlayerScore(room) > GetOpponentScore(room);
}

bool ClassicRoomExtensions::ContainsRankingUpdatesPayload(const IRoom& room) {
  return GetLastPayloadFromCommand<RankingUpdatePayload>(room, RankingUpdatedCommand::Name);
}

std::optional<int> ClassicRoomExtensions::GetRatingDiff(const IRoom& room) {
  const auto* payload = GetLastPayloadFromCommand<RankingUpdatePayload>(room, RankingUpdatedCommand::Name);
  if (!payload) {
    Log::Error("No RankingUpdatesPayload found in room");
    return std::nullopt;
  }
  const std::string localId = std::to_string(VexmoUserExtensions::GetLocalUserId());
  // Each rating is rounded before the subtraction, so the result fits the two whole numbers:
  // 1500.4 to 1510.6 gives 1511 - 1500 = 11, where rounding the difference of 10.2 would give 10.
  for (const connector::RankingUpdate& update : payload->UpdatedRankings)
    if (update.ownerId == localId && update.templateName == DuelRules::RankingTemplate)
      return ToInt(RoundHalfToEven(update.ratingAfter) - RoundHalfToEven(update.ratingBefore));
  // The duel is rated, but the payload has no entry for the local user under this template.
  return 0;
}

HomeViewGameData ClassicRoomExtensions::GetGameData(const IRoom& room, Action<const std::string&> onTap,
                                                    ClassicCellType cellType) {
  const int roundIndex = GetCurrentRoundIndex(room);
  const int64_t opponentId = GetOpponentId(room), lastMove = LastUpdated(room);
  // An opponent with the id -1 is in the room but gets the search text, just like no opponent at
  // all.
  const bool isNamed = HasOpponent(room) && opponentId != -1;
  return {.Type = GameBehaviourType::ClassicDefault,
          .RoundIndex = roundIndex,
          .HasPlayedARound = HasPlayedARound(room),
          .LastRoundUserId = GetLastTurnInvokerUserId(room),
          .LastOpponentRoundScore = GetScoreForLastRound(room, opponentId),
          .LocalUser = GetLocalPlayer(room),
          .OpponentUser = GetOpponent(room),
          .GameStatus = GetGameStatus(room),
          .LastUpdated = lastMove,
          .TimeText = services::TimeExtensions::GetTimeLeftText(lastMove, DuelRules::IdleLimitMinutes),
          .HeaderText = isNamed ? GetOpponentName(room) : Terms::SEARCH_RANDOM_OPPONENT(),
          .IsLocalUserTurn = IsLocalUserTurn(room),
          .HideScoreForLastRound = IsRoundStarted(room, roundIndex),
          .Action = std::move(onTap),
          .IsLocalUserInviter = IsLocalUserInviter(room),
          .DidLocalUserGiveUp = DidLocalPlayerGiveUp(room),
          .RoomID = room.Id,
          .CellType = cellType};
}

}  // namespace vexmo::duel
