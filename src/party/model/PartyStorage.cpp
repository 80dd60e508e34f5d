/*
 * Caches participants by room and questions by event, and fills an entry from the room when it is
 * missing or no longer fits. Both getters return references into the maps, so a caller sees later
 * changes, and Clear ends their life.
 */
#include "party/model/PartyStorage.h"

#include "engine/core/Clock.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::party {

const PartyParticipants& PartyStorage::GetParticipants(const PartyModeRoom& room, int maxAgeMinutes) {
  RoomParticipants& known = _participants[room.GetRoomId()];
  const TimeSpan age = Clock::UtcNow() - known.refreshed;
  const bool isFresh = age >= TimeSpan() && ToInt(age.TotalMinutes()) <= maxAgeMinutes;  // the clock may be set back
  const auto own = room.GetLocalPlayer();
  auto local = std::ranges::find_if(known.participants, &PartyParticipant::IsLocalUser);
  // The list is also taken anew when only one of room and list has a local player.
  if (!isFresh || (local == known.participants.end()) == bool(own)) {
    known = {room.GetParticipants(), multiplayer::RefreshService::Instance().LastSuccessfulRefreshResult()};
    local = std::ranges::find_if(known.participants, &PartyParticipant::IsLocalUser);
  }
  if (own)
    (*local)->State = own->State;
  else
    Log::Information("A room was set, but no localPlayer in participants list");
  return known.participants;
}

const questions::QuestionList& PartyStorage::GetQuestions(const std::string& eventId, const PartyModeRoom* room) {
  questions::QuestionList& known = _questions[eventId];
  // An empty list isn't kept as an answer: the next call with a room asks again.
  if (known.empty() && room) known = room->GetQuestions();
  return known;
}

}  // namespace vexmo::party
