#include "server/rooms/events/EventGame.h"

#include "engine/core/Encoding.h"
#include "server/core/Limits.h"

namespace vexmo::server {

namespace {

constexpr const char* ClockJob = "events/clock";

const Area eventClock([](Handlers& handlers) {
  handlers.Job(ClockJob, [&lobby = handlers.Shared<Lobby>()](Call& call, const std::string& roomId) {
    Room room = Room::Find(call, roomId).value();
    lobby.Commit(call, room);
  });
});

}  // namespace

Room EventGame::OpenEvent(Call& call, std::string templateName, std::string gameType, Parameters parameters,
                          const Times& times, connector::OptionalText bytes) const {
  const std::string eventId = parameters["eventId"] = EventIdOf(parameters);
  Room room = Room::Create(call, std::move(templateName), std::move(gameType), std::move(parameters));
  room.pool = "event " + eventId;
  room.SetShared(
      {{"startedEventAtUtc", times.start}, {"willEndEventAtUtc", times.end}, {"willFinishAtUtc", times.finish}},
      std::move(bytes));
  return room;
}

std::optional<Room> EventGame::FindMatch(Call& call, const Parameters& parameters) {
  std::optional<Room> withSpace;
  for (const auto& [number] :
       call.database.Rows<int64_t>("select id from rooms where pool = ? and status != ? order by id",
                                   "event " + EventIdOf(parameters), RoomStatus::Finished)) {
    Room room = Room::Load(call, number);
    if (room.SeatOf(call.userId)) return room;
    if (!withSpace && room.seats.size() < MostPlayers(room)) withSpace = std::move(room);
  }
  return withSpace;
}

// Also after the end, when a player notes that the reward was claimed.
void EventGame::Apply(Call& call, Room& room, const Invocation& command) {
  Require(command.command == UpdateState && command.bytes, "an event takes a player's state and nothing else");
  Require(room.Has(call.userId, Seat::Role::Seated), "join the room first");
  Require(ParseJson(FromBase64(*command.bytes), "a player's state", DeepestJson).is_object(),
          "a player's state is a JSON object");
  room.SetPlayerState({call.userId, command.payload, command.bytes});
}

void EventGame::Settle(Call& call, Room& room) {
  const int64_t end = room.State().dictionary.at("willEndEventAtUtc");
  const int64_t finish = room.State().dictionary.at("willFinishAtUtc");
  if (call.now >= end && room.State().history.empty()) room.Append({"end_event"});
  if (call.now >= finish) return room.SetStatus(RoomStatus::Finished);
  call.Schedule(ClockJob, room.Id(), std::chrono::milliseconds((call.now < end ? end : finish) - call.now));
}

double EventGame::ShareOver(const Room& room, int64_t now) {
  const int64_t start = room.State().dictionary.at("startedEventAtUtc"),
                end = room.State().dictionary.at("willEndEventAtUtc");
  return std::clamp(double(now - start) / double(end - start), 0.0, 1.0);
}

}  // namespace vexmo::server
