#pragma once

#include <optional>

#include "duel/turn/Commands.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::duel {

// What the commands of a duel say about its rounds and scores. Pointers are good for as long as the room is.
struct DuelHistory {
  using IRoom = multiplayer::IRoom;
  using Invocation = multiplayer::CommonCommandInvocation;
  using Names = multiplayer::CommandInvocationStack::Names;

  static const multiplayer::CommandInvocationStack& GetCommandStack(const IRoom& room);
  static const Invocation* GetLastCommandInvocation(const IRoom& room, Names commands);
  static const Invocation* GetLastCommandInvocationFromInvoker(const IRoom& room, int64_t userId, Names commands);
  // Of the newest such command; none when that one has no payload, whatever older ones have.
  template <class T>
  static const T* GetLastPayloadFromCommand(const IRoom& room, std::string_view command) {
    const Invocation* last = GetLastCommandInvocation(room, {command});
    return last ? last->GenericPayload.GetPayloadOrNull<T>() : nullptr;
  }

  static const SubmitAnswersPayload* GetLastSubmit(const IRoom& room);
  static std::optional<int64_t> GetInviteeId(const IRoom& room);
  static std::optional<int> GetSelectedCategoryId(const IRoom& room, int roundIndex);

  static int CountRerolls(const IRoom& room, int roundIndex);

  static int GetScore(const IRoom& room, int64_t userId);
  static int GetScoreForLastRound(const IRoom& room);  // of whoever played last
  static int GetScoreForLastRound(const IRoom& room, int64_t userId);
  static std::optional<int> GetScoreForRound(const IRoom& room, int64_t userId, int roundIndex);  // none until played

  static int GetCurrentRoundIndex(const IRoom& room);  // stays at the final round when the duel is over
  static bool BothPlayersSubmitted(const IRoom& room, int roundIndex);
  static bool IsRoundStarted(const IRoom& room, int roundIndex);
  static bool IsFinalRound(const IRoom& room);  // somebody has played it
  static bool HasPlayedARound(const IRoom& room);
  static int64_t GetLastTurnInvokerUserId(const IRoom& room);  // 0 for none
  static bool DidUserGiveUp(const IRoom& room, int64_t userId);

  static int64_t LastUpdated(const IRoom& room);  // the last move, in milliseconds since 1970
  static int ElapsedTimeInMinutes(const IRoom& room);
};

}  // namespace vexmo::duel
