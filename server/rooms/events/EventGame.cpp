/*
 * Runs events that many players share, each keeping a state of their own in the room. OpenEvent
 * stores the three times that govern the room, FindMatch returns the caller's present room or one
 * with a free seat, and Apply replaces the caller's state. Settle compares the clock with the
 * stored times, announces the end, finishes the room or schedules the next look. The pool's text
 * ties these together: it is built in PoolOf and taken apart again in the queries.
 */
#include "server/rooms/events/EventGame.h"

#include "engine/core/Encoding.h"
#include "multiplayer/rules/EventRules.h"
#include "server/core/Limits.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

namespace {

constexpr const char* ClockJob = "events/clock";
constexpr size_t LargestState = 4096;  // of one of many players, who all get it

const Area eventClock([](Handlers& handlers) {
  // The job itself only loads and commits the room; what the passing of time brings about is
  // written in Settle.
  handlers.Job(ClockJob, [&lobby = handlers.Shared<Lobby>()](Call& call, const std::string& roomId) {
    Room room = Room::Find(call, roomId).value();
    lobby.Commit(call, room);
  });
});

}  // namespace

Room EventGame::OpenEvent(Call& call, std::string templateName, std::string gameType, Parameters parameters,
                          const Times& times, connector::OptionalText bytes) const {
  // Must be computed before eventId is added: the pool contains a hash of the parameters, and
  // FindMatch hashes them as they were sent. The other way round, no room would be found again.
  std::string pool = PoolOf(parameters);
  parameters["eventId"] = EventIdOf(parameters);
  Room room = Room::Create(call, std::move(templateName), std::move(gameType), std::move(parameters));
  room.pool = std::move(pool);
  room.SetShared(
      {{"startedEventAtUtc", times.start}, {"willEndEventAtUtc", times.end}, {"willFinishAtUtc", times.finish}},
      std::move(bytes));
  return room;
}

// Games read the parameters in the room, so only those who have sent the same share one.
std::string EventGame::PoolOf(const Parameters& parameters) const {
  return fmt::format("event {} {}", EventIdOf(parameters), HashOf(ToText(parameters)));
}

// The event's name starts at the seventh character, after "event ", and ends before the first
// dash: "event summer-en-gold" gives "summer". If two rooms give the same name, emplace keeps the
// first.
std::map<std::string, std::string> EventGame::EventsOfCaller(Call& call) {
  std::map<std::string, std::string> events;
  for (const auto& [event, category] : call.database.Rows<std::string, std::string>(
           "select substr(pool, 7, instr(pool, '-') - 7), "
           "coalesce(json_extract(state, '$.gameMetadata.clientParameters.categoryId'), '') "
           "from rooms join seats on id = room "
           "where user = ? and role = ? and status != ? and pool like 'event %'",
           call.userId, Seat::Role::Seated, RoomStatus::Finished))
    events.emplace(event, category);
  return events;
}

std::optional<Room> EventGame::FindMatch(Call& call, const Parameters& parameters) {
  // A player has one room of an event in a language, whatever tier or league the id names behind that.
  std::string own = "event " + EventIdOf(parameters);
  // Cuts before the second dash: "event summer-en-gold" becomes "event summer-en". With fewer
  // dashes find gives npos, and min keeps the whole text.
  own.resize(std::min(own.size(), own.find('-', own.find('-') + 1)));
  if (const auto number = call.database.Value<int64_t>(
          "select id from rooms join seats on id = room where user = ? and status != ? and substr(pool, 1, ?) = ? "
          "order by id",
          call.userId, RoomStatus::Finished, own.size(), own))
    return Room::Load(call, *number);

  // Equal pools mean the same event and the same parameters; full rooms are passed over, and the
  // oldest with a free seat wins.
  for (const auto& [number] : call.database.Rows<int64_t>(
           "select id from rooms where pool = ? and status != ? order by id", PoolOf(parameters), RoomStatus::Finished))
    if (Room room = Room::Load(call, number); room.seats.size() < MostPlayers(room)) return room;
  return std::nullopt;
}

// Also after the end, when a player notes that the reward was claimed.
void EventGame::Apply(Call& call, Room& room, const Invocation& command) {
  Require(command.command == UpdateState && command.bytes, "an event takes a player's state and nothing else");
  Require(room.Has(call.userId, Seat::Role::Seated), "join the room first");
  using Base = multiplayer::ParticipantStateBase;
  const auto madeFrom = command.Payload<Base>().MadeFrom;
  // A state that names what it was made from is kept as bytes alone, without its payload.
  PlayerState state{call.userId, madeFrom ? Json() : command.payload, command.bytes};
  RequireAtMost(ToText(state).size(), LargestState, "bytes of a player's state");
  Require(ParseJson(FromBase64(*command.bytes), "a player's state", DeepestJson).is_object(),
          "a player's state is a JSON object");
  // Two devices may start from the same state. The second to send then names one that is no longer
  // held, and gets the held one back in the error to build on. Without MadeFrom the new state
  // simply replaces the old.
  if (const std::string held = StateOf(room, call.userId); madeFrom && madeFrom != held)
    throw connector::ServerError(Base::Outdated, held);
  room.SetPlayerState(std::move(state));
}

std::string EventGame::StateOf(const Room& room, int64_t userId) {
  const auto& players = room.State().players;
  const auto known = std::ranges::find(players, userId, &PlayerState::userId);
  return known == players.end() ? "" : known->bytes.value_or("");
}

void EventGame::Settle(Call& call, Room& room) {
  const int64_t end = room.State().dictionary.at("willEndEventAtUtc");
  const int64_t finish = room.State().dictionary.at("willFinishAtUtc");
  // An empty history stands for an end not yet announced, so end_event is written once. Apply
  // keeps players' states outside the history; appending anything else before the end would
  // suppress the announcement.
  if (call.now >= end && room.State().history.empty()) room.Append({"end_event"});
  if (call.now >= finish) return room.SetStatus(RoomStatus::Finished);
  // Wakes at the end and then at the finish: with these at 1000 and 1500, the wait is 600 at 400
  // and 500 at 1000.
  call.Schedule(ClockJob, room.Id(), std::chrono::milliseconds((call.now < end ? end : finish) - call.now));
}

double EventGame::ShareOver(const Room& room, int64_t now) {
  const int64_t start = room.State().dictionary.at("startedEventAtUtc"),
                end = room.State().dictionary.at("willEndEventAtUtc");
  // From 1000 to 3000, a now of 1500 gives 0.25; before the start it is 0 and after the end 1. The
  // end has to be later than the start.
  return std::clamp(double(now - start) / double(end - start), 0.0, 1.0);
}

}  // namespace vexmo::server
