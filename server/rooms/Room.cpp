/*
 * Moves one room at a time between memory and two tables, one for rooms and one for their seats.
 * Loading takes the room's row and seats but leaves the state text behind until State() or
 * Change() wants it. The setters work on the copy in memory and go through Change(), which marks
 * the room and moves its stamp on. Save() then writes room and seats, so a change that isn't saved
 * is lost with the object.
 */
#include "server/rooms/Room.h"

#include "engine/core/Numbers.h"

namespace vexmo::server {

using connector::ServerError;

namespace {

const Area tables([](Handlers& handlers) {
  handlers.Table(
      "rooms (id integer primary key autoincrement, template text, game_type text, pool text, status integer, "
      "created integer, updated integer, last_invocation integer, shared_changed integer, state text)");
  handlers.Run("create index if not exists rooms_by_pool on rooms (pool, status)");
  handlers.Table(
      "seats (room integer, user integer, place integer, role integer, inviter integer, state_changed integer, "
      "primary key (room, user))");
  handlers.Run("create index if not exists seats_of_users on seats (user)");
});

}  // namespace

Room Room::Create(Call& call, std::string templateName, std::string gameType, Parameters clientParameters) {
  call.database.Run("insert into rooms (template, game_type, created) values (?, ?, ?)", templateName, gameType,
                    call.now);
  Room room(call);
  room.number = call.database.LastId();
  room.templateName = std::move(templateName);
  room.gameType = std::move(gameType);
  room.created = call.now;
  // Set before Change(), which would otherwise go to the database for a state that the new row
  // doesn't hold yet.
  room._state = GameState{.since = call.now, .clientParameters = std::move(clientParameters)};
  room.Change();
  return room;
}

std::optional<Room> Room::Find(Call& call, std::string_view id) {
  // "r12" gives 12. An id of another form gives 0, a number that autoincrement doesn't hand out,
  // so no room is found.
  const int64_t number = id.starts_with('r') ? ParseInteger<int64_t>(id.substr(1)).value_or(0) : 0;
  if (!call.database.Value<int>("select 1 from rooms where id = ?", number)) return std::nullopt;
  return Load(call, number);
}

Room Room::OfCaller(Call& call, std::string_view id) {
  auto room = Find(call, id);
  if (!room || !room->SeatOf(call.userId)) throw ServerError(ServerError::EntityNotFound, "you are in no such room");
  return std::move(*room);
}

Room Room::Load(Call& call, int64_t number) {
  Room room(call);
  room.number = number;
  std::tie(room.templateName, room.gameType, room.pool, room.status, room.created, room.updated, room.lastInvocation,
           room.sharedChanged) =
      call.database
          .Rows<std::string, std::string, std::string, RoomStatus, int64_t, int64_t, int64_t, int64_t>(
              "select template, game_type, pool, status, created, updated, last_invocation, shared_changed "
              "from rooms where id = ?",
              number)
          .at(0);
  for (const auto& [userId, role, inviter, stateChanged] : call.database.Rows<int64_t, Seat::Role, int64_t, int64_t>(
           "select user, role, inviter, state_changed from seats where room = ? order by place", number))
    room.seats.push_back({userId, role, inviter, stateChanged});
  return room;
}

bool Room::Save() {
  // Only Change() sets the mark, so a new value in a public field such as pool is written just
  // when something else has changed too.
  if (!std::exchange(_isChanged, false)) return false;
  _call->database.Run(
      "update rooms set pool = ?, status = ?, updated = ?, last_invocation = ?, shared_changed = ?, state = ? where id "
      "= ?",
      pool, status, updated, lastInvocation, sharedChanged, State().Text(), number);
  // The index becomes the place, by which Load() sorts. Rows are replaced but not removed, so a
  // seat taken out of the vector would be back after the next load.
  for (int place = 0; const Seat& seat : seats)
    _call->database.Run("insert or replace into seats values (?, ?, ?, ?, ?, ?)", number, seat.userId, place++,
                        seat.role, seat.inviter, seat.stateChanged);
  return true;
}

void Room::Delete() {
  _call->database.Run("delete from rooms where id = ?", number);
  _call->database.Run("delete from seats where room = ?", number);
}

// The pointer leads into seats and is void once Place() has added one.
const Seat* Room::SeatOf(int64_t userId) const {
  const auto found = std::ranges::find(seats, userId, &Seat::userId);
  return found == seats.end() ? nullptr : &*found;
}

std::vector<int64_t> Room::Players(Seat::Role role) const {
  std::vector<int64_t> players;
  for (const Seat& seat : seats)
    if (seat.role == role) players.push_back(seat.userId);
  return players;
}

const GameState& Room::State() const {
  if (!_state) _state = GameState::Read(StoredState());
  return *_state;
}

std::string Room::StoredState() const {
  return _call->database.Value<std::string>("select state from rooms where id = ?", number).value();
}

GameState& Room::Change() {
  State();
  _isChanged = true;
  // Goes up by at least one even when the clock stands still or runs back: at a time of 1000,
  // three changes are stamped 1000, 1001 and 1002.
  updated = std::max(updated + 1, _call->now);
  return *_state;
}

void Room::Place(int64_t userId, Seat::Role role, int64_t inviter) {
  // Whoever has the role already keeps the first inviter, and the stamp stays.
  if (Has(userId, role)) return;
  Change();
  auto seat = std::ranges::find(seats, userId, &Seat::userId);
  if (seat == seats.end()) seat = seats.insert(seat, {userId});
  seat->role = role;
  if (role == Seat::Role::Invited) seat->inviter = inviter;
}

void Room::SetStatus(RoomStatus newStatus) {
  if (std::exchange(status, newStatus) != newStatus) Change();
}

void Room::Append(Invocation invocation) {
  GameState& state = Change();
  // Change() has to come first, since it makes the stamp that the invocation gets. A client with a
  // copy is sent the invocations later than its last one.
  invocation.time = lastInvocation = updated;
  state.history.push_back(std::move(invocation));
}

void Room::SetServerParameter(const std::string& name, std::string value) {
  Change().serverParameters[name] = std::move(value);
}

void Room::SetShared(Json dictionary, connector::OptionalText bytes) {
  GameState& state = Change();
  state.dictionary = std::move(dictionary);
  if (bytes) state.bytes = std::move(bytes);
  sharedChanged = updated;
}

void Room::SetPlayerState(PlayerState state) {
  auto& players = Change().players;
  // The player must have a seat, as the search is taken to succeed. RoomRecords compares this
  // stamp to leave out states that a client has.
  std::ranges::find(seats, state.userId, &Seat::userId)->stateChanged = updated;
  const auto known = std::ranges::find(players, state.userId, &PlayerState::userId);
  (known == players.end() ? players.emplace_back() : *known) = std::move(state);
}

}  // namespace vexmo::server
