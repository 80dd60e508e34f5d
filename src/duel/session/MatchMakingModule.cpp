/*
 * Runs one search for a random opponent at a time. _search holds the promise from the request
 * until the answer, when OnMatchMakingDone takes it out and settles it; its presence is also what
 * IsMatchMaking reports.
 */
#include "duel/session/MatchMakingModule.h"

#include "backend/Vantor.h"
#include "duel/turn/Commands.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::duel {

using namespace multiplayer;
using services::Broadcaster;

namespace {
void Note(const std::string& message, LogLevel level = LogLevel::Information) {
  Log::Write(level, message);
  tracking::CrashReportModule::Log(message);
}
}  // namespace

Promise<MatchmakingResult> MatchMakingModule::StartMatchmaking(const MatchMakingParameters& parameters) {
  // A second request joins the running search and only urges the queue to retry, so no further
  // duel is asked for.
  if (_search) {
    backend::Vantor::Instance()->QueueExecutor().RetryNow();
    return *_search;
  }
  ParameterList game = parameters.ToClientParameters("chanceToGetImageQuestion");
  game.push_back({"rankingTemplateName", "vx_classic_game_elo"});

  // A copy, so that the return below doesn't depend on _search, which the answer empties.
  const Promise<MatchmakingResult> matched = _search.emplace("matchmaking");
  Broadcaster::Publish(RefreshRoomsStarted{});
  Note("Matchmaking=started");
  MultiplayerMethods::Instance()->StartMatchmaking(
      {parameters.matchmakerTemplateName, {{std::move(game), {JoinGameCommand::Create()}}}},
      {this, &MatchMakingModule::OnMatchMakingDone});
  return matched;
}

void MatchMakingModule::OnMatchMakingDone(const CorvelResult<MatchmakingResult>& result) {
  // Emptied before the promise is settled, so that a handler that starts a new search isn't given
  // the old one.
  const auto matched = *std::exchange(_search, std::nullopt);
  if (result.HasError()) {
    Note("Matchmaking=failed " + result.Error(), LogLevel::Error);
    Broadcaster::Publish(RefreshRoomsFailed{});
    return matched.Reject(std::runtime_error("Random Opponent matchmaking: " + result.Error()));
  }
  Note("Matchmaking=completed");
  _refreshService.BroadcastRefreshResult();
  matched.Resolve(result.Result());
}

}  // namespace vexmo::duel
