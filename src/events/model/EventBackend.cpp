/*
 * Finds the player's connected event rooms, refreshes an event's room from them and joins new
 * ones. JoinEvent returns its promise at once and sends the request when the event reports that it
 * is ready.
 */
#include "events/model/EventBackend.h"

#include "events/global/GlobalLeaderboard.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/model/EventData.h"
#include "events/model/GameEventHelper.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::events {

std::vector<std::shared_ptr<EventRoom>> EventBackend::GetConnectedRooms() const {
  return getAllConnectedHappeningRooms([](const multiplayer::IRoom& room) {
    return room.GameType == multiplayer::GameType::Happenings && EventRoom::IsReadable(room);
  });
}

bool EventBackend::UpdateRoom(EventData& event) const {
  for (const auto& room : GetConnectedRooms())
    if (room->GetRoomId() == event.GetRoomId()) {
      event.SetRoom(room);
      return true;
    }
  // Without a match the event keeps the room it had.
  return false;
}

Promise<std::shared_ptr<EventRoom>> EventBackend::JoinEvent(const EventData& event) {
  const Promise<std::shared_ptr<EventRoom>> joined("JoinEvent");
  // The league is worked out now and kept by value, and the event itself is not captured. The
  // leaderboard is held weakly: if it is gone by then, its parameter is left out.
  const auto join = [joined, instanceId = event.GetHappeningsInstanceId(), league = GetLeague(event),
                     board = std::weak_ptr(event.GlobalLeaderboard())] {
    multiplayer::ParameterList parameters;
    if (league) parameters.push_back({"league", league});
    if (const auto leaderboard = board.lock()) parameters.push_back({"globalLeaderboardFullId", leaderboard->FullId()});
    EventBackend().JoinHappening(instanceId, services::VXLanguageHelper::GetCurrentLocale(),
                                 GameEventHelper::GetRoomNamespace(league), parameters, party::Settle(joined));
  };
  event.WhenReady(join, [joined] { joined.Reject(std::runtime_error("Global leaderboard fetch error")); });
  return joined;
}

std::optional<std::string> EventBackend::GetLeague(const EventData& event) {
  // Without UseAppSettings there is no league, and JoinEvent then sends no such parameter.
  return event.CustomData().UseAppSettings ? SlottedLeagueHelpers::GetRoomLeagueOrDefault(event) : std::nullopt;
}

}  // namespace vexmo::events
