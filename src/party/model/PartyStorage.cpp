#include "party/model/PartyStorage.h"

#include "engine/core/Clock.h"
#include "multiplayer/game/RefreshService.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::party {

PartyPlayerState& PartyStorage::GetState(const PartyModeRoom& room) {
  const auto local = room.GetLocalPlayer();
  const PartyPlayerState inRoom = local ? local->State : PartyPlayerState();
  PartyPlayerState& known = _states.try_emplace(room.GetEventId(), inRoom).first->second;
  if (known.Score < inRoom.Score) known = inRoom;
  return known;
}

void PartyStorage::UpdateState(PartyModeRoom& room, const PartyCompletedRoundData& round) {
  PartyPlayerState& state = GetState(room);
  state.GameCompleted(round.Score, round.CorrectRatio, round.TimerRatio);
  room.UpdateMyPlayerState(state, [](const multiplayer::CorvelResult<std::shared_ptr<PartyModeRoom>>& result) {
    if (result.HasError()) tracking::CrashReportModule::LogException(result.Exception());
  });
}

const PartyParticipants& PartyStorage::GetParticipants(const PartyModeRoom& room, int maxAgeMinutes) {
  RoomParticipants& known = _participants[room.GetRoomId()];
  const TimeSpan age = Clock::UtcNow() - known.refreshed;
  const bool isFresh = age >= TimeSpan() && ToInt(age.TotalMinutes()) <= maxAgeMinutes;  // the clock may be set back
  if (!isFresh || std::ranges::none_of(known.participants, &PartyParticipant::IsLocalUser))
    known = {room.GetParticipants(), multiplayer::RefreshService::Instance().LastSuccessfulRefreshResult()};

  const auto local = std::ranges::find_if(known.participants, &PartyParticipant::IsLocalUser);
  if (local != known.participants.end())
    (*local)->State = GetState(room);
  else
    Log::Information("A room was set, but no localPlayer in participants list");
  return known.participants;
}

const questions::QuestionList& PartyStorage::GetQuestions(const std::string& eventId, const PartyModeRoom* room) {
  questions::QuestionList& known = _questions[eventId];
  if (known.empty() && room) known = room->GetQuestions();
  return known;
}

}  // namespace vexmo::party
