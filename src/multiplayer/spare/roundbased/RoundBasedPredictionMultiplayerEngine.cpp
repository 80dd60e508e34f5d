/*
 * Predicts how a round-based game moves on after a submitted round or a resignation. The players
 * still in the game are worked out from the command history. When all of them have played the
 * current round, the shared state steps to the next one; after the last round, or with fewer than
 * two players left, the room is set to finished. Other commands change nothing here.
 */
#include "multiplayer/spare/roundbased/RoundBasedPredictionMultiplayerEngine.h"

#include <set>

#include "engine/core/Numbers.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "multiplayer/spare/roundbased/RoundBasedCommands.h"
#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"

namespace vexmo::multiplayer {

namespace {

using Commands = RoundBasedCommands;

// Invited players count before they have joined, so a round waits for them too. Exits are
// collected apart and taken off at the end, wherever they stand in the history.
std::set<int64_t> ActivePlayers(const CommandInvocationStack& history) {
  std::set<int64_t> players, gone;
  for (const auto& each : history.GetAllAvailableInvocations()) {
    if (each.Command == Commands::Join) {
      players.insert(each.InvokerUserId);
    } else if (each.Command == Commands::Invite) {
      const auto& invitees = each.GenericPayload.GetPayload<InviteToGameDictionaryPayload>().Invitees;
      players.insert(invitees.begin(), invitees.end());
    } else if (each.Command == Commands::Resign || each.Command == Commands::Decline) {
      gone.insert(each.InvokerUserId);
    } else if (each.Command == Commands::TimeoutPlayer) {
      gone.insert(each.GenericPayload.GetPayload<TimeoutRoundPlayerDictionaryPayload>().UserId);
    }
  }
  std::erase_if(players, [&](int64_t player) { return gone.contains(player); });
  return players;
}

// A submission for a later round counts as well.
bool HasFinishedRound(const CommandInvocationStack& history, int64_t player, int round) {
  return history.GetLastInvocationByPredicateOrNull([=](const CommonCommandInvocation& each) {
    return each.Command == Commands::SubmitRound && each.InvokerUserId == player &&
           each.GenericPayload.GetPayload<SubmitRoundDictionaryPayload>().RoundIndex >= round;
  });
}

}  // namespace

void RoundBasedPredictionMultiplayerEngine::HandleCommand(const std::string& command,
                                                          PredictionCommandContext& context) {
  if (command != Commands::SubmitRound && command != Commands::Resign) return;
  const CommandInvocationStack& history = context.GetPredictedInvocationStack();
  if (const std::set<int64_t> players = ActivePlayers(history); players.size() > 1) {
    auto state = GetGameState().GenericState().GetPayload<RoundBasedDictionaryState>();
    for (const int64_t player : players)
      if (!HasFinishedRound(history, player, state.CurrentRoundIndex)) return;
    // With three rounds, index 0 becomes 1 and is stored, while index 2 becomes 3, is not stored,
    // and leads on to Finish().
    if (++state.CurrentRoundIndex < GetMaxRounds()) return PutGenericState(state);
  }
  Finish();
}

int RoundBasedPredictionMultiplayerEngine::GetMaxRounds() const {
  const auto rounds = ParseInteger<int>(GetServerParameter("maxRounds").value_or(""));
  if (!rounds) throw std::runtime_error("the room has no number of rounds");
  return *rounds;
}

void RoundBasedPredictionMultiplayerEngine::Finish() {
  GetRoomAdapter().SetRoomStatus(MultiplayerMethods::FinishedGame);
}

}  // namespace vexmo::multiplayer
