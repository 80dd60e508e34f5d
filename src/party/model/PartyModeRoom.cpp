/*
 * Reads the id and the questions of a party room, and adds finished rounds to the local player's
 * state in it.
 */
#include "party/model/PartyModeRoom.h"

#include "engine/core/Strings.h"
#include "multiplayer/game/RefreshService.h"
#include "party/model/ArenaMatchmakingHelper.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::party {

std::string PartyModeRoom::GetEventId() const {
  const std::string eventId = EventRoomView::GetEventId().value_or("");
  // Takes the first part that isn't empty: "", "spring" and "2" give "spring". An id without such
  // a part is returned as it is.
  for (const std::string& part : Split(eventId, ArenaMatchmakingHelper::Delimiter))
    if (!part.empty()) return part;
  return eventId;
}

questions::QuestionList PartyModeRoom::GetQuestions() const {
  questions::QuestionList list;
  Guarded("the questions of a party", [&] {
    for (PartyModeEventQuestion& each : GetBytePayload().questions) list.push_back(std::move(each.question));
  });
  return list;
}

void PartyModeRoom::AddRound(const PartyCompletedRoundData& round) {
  TakeCurrent();
  const auto local = GetLocalPlayer();
  // The whole state is sent, not just the round, so it must start from the current one, or rounds
  // added since would be lost. A first round starts from zeros.
  PartyPlayerState state = local ? local->State : PartyPlayerState();
  state.GameCompleted(round.Score, round.CorrectRatio, round.TimerRatio);
  UpdateMyPlayerState(state, [](const auto& result) {
    if (!result.HasError()) return;
    tracking::CrashReportModule::LogException(result.Exception());
    multiplayer::RefreshService::Instance().Refresh(true);  // what doesn't count shows no longer
  });
}

}  // namespace vexmo::party
