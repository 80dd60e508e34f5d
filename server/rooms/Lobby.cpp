/*
 * Brings players into rooms and out of them, and hands their commands to the Game that offers the
 * room's type. The calls that change a room share one path: get the room, check the caller's place
 * in it, change seats, apply the commands, and end in Commit, which lets the game settle, saves,
 * and tells players and listeners. Offer has to register a game before its templates and game
 * types are used.
 */
#include "server/rooms/Lobby.h"

#include "account/VexmoUserExtensions.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/social/OtherUsers.h"

namespace vexmo::server {

using connector::ServerError;
using enum Seat::Role;

namespace {

constexpr const char* Forget = "rooms/forget";
constexpr size_t MostRunningRooms = 300, MostInvitations = 50, MostInvitationsFromOne = 3;

Game& Named(const std::map<std::string, Game*>& games, const std::string& name) {
  const auto found = games.find(name);
  if (found == games.end()) throw ServerError(ServerError::EntityNotFound, "there is no such template");
  return *found->second;
}

void RequireRoomForMore(Call& call) {
  const auto running = call.database.Value<size_t>(
      "select count(*) from seats join rooms on id = room where user = ? and role = ? and status != ?", call.userId,
      Seated, RoomStatus::Finished);
  // The one added is the room about to be entered: with 299 running it is allowed, with 300 it is
  // refused.
  RequireAtMost(*running + 1, MostRunningRooms, "running rooms");
}

// All of them come with each refresh of the invitee. Strangers can't use up what there is for friends.
void RequireRoomForInvitation(Call& call, const std::string& gameType, int64_t invitee) {
  const auto [all, fromCaller] =
      call.database
          .Rows<size_t, size_t>(
              "select count(*), coalesce(sum(inviter = ?), 0) from seats join rooms on id = room "
              "where user = ? and role = ? and status != ? and game_type = ?",
              call.userId, invitee, Invited, RoomStatus::Finished, gameType)
          .front();
  // A player with 50 open invitations to this type of game can still get one from somebody they
  // have added, but nobody gets a fourth from the same inviter.
  RequireAtMost(fromCaller + 1, MostInvitationsFromOne, "invitations from one player to another");
  if (!HasAdded(call, invitee, call.userId)) RequireAtMost(all + 1, MostInvitations, "invitations of a player");
}

// Two who challenge each other at the same moment want one game, if they play in one language.
std::optional<std::string> InvitationFrom(Call& call, const std::vector<int64_t>& players,
                                          const std::string& roomTemplate, const Parameters& parameters) {
  // Only a challenge to a single player can be met by one coming the other way.
  if (players.size() != 1) return std::nullopt;
  for (const auto& [number] : call.database.Rows<int64_t>(
           "select id from rooms join seats on id = room where user = ? and inviter = ? and role = ? and template = ? "
           "and status != ? order by id",
           call.userId, players.front(), Invited, roomTemplate, RoomStatus::Finished)) {
    const Room room = Room::Load(call, number);
    if (TextOf(room.State().clientParameters, "locale") == TextOf(parameters, "locale")) return room.Id();
  }
  return std::nullopt;
}

}  // namespace

Lobby::Lobby(Handlers& handlers) : _finishedRoomsStay(handlers.Setting("finishedRoomDays", 7)) {
  // The room may be gone by the time the job runs, hence Find and the check.
  handlers.Job(Forget, [](Call& call, const std::string& roomId) {
    if (auto room = Room::Find(call, roomId)) room->Delete();
  });
}

void Lobby::Offer(Game& game, const std::vector<std::string>& gameTypes, const std::string& roomTemplate,
                  const std::string& matchmakerTemplate) {
  // The lobby keeps plain pointers, so a game has to outlive it. With an empty template name, the
  // game can't be reached by that way in.
  for (const std::string& type : gameTypes) _byGameType[type] = &game;
  if (!roomTemplate.empty()) _byRoomTemplate[roomTemplate] = &game;
  if (!matchmakerTemplate.empty()) _byMatchmaker[matchmakerTemplate] = &game;
}

Room Lobby::Create(Call& call, const std::string& roomTemplate, const Parameters& parameters,
                   const std::vector<int64_t>& invitees, const Commands& commands) {
  // Comes before the limit on running rooms, because no new room is opened here; the commands then
  // go to the room that the other player made.
  if (const auto offered = InvitationFrom(call, invitees, roomTemplate, parameters))
    return Join(call, *offered, commands);
  RequireRoomForMore(call);
  std::vector<int64_t> players = invitees;
  players.insert(players.begin(), call.userId);
  Room room = Named(_byRoomTemplate, roomTemplate).Open(call, parameters, players);
  room.Place(call.userId, Seated);
  AddInvitees(call, room, invitees);
  Apply(call, room, commands);
  Commit(call, room);
  return room;
}

Room Lobby::Match(Call& call, const std::string& matchmakerTemplate, const Parameters& parameters,
                  const Commands& commands) {
  RequireRoomForMore(call);
  Game& game = Named(_byMatchmaker, matchmakerTemplate);
  auto found = game.FindMatch(call, parameters);
  return Enter(call, found ? std::move(*found) : game.OpenForMatch(call, parameters), commands);
}

void Lobby::EndInvitationsBetween(Call& call, int64_t other) {
  // The two plain placeholders take the numbers 1 and 2, so ?3 is the caller and ?4 the other
  // player, whichever of them sent the invitation.
  for (const auto& [number, invitee] : call.database.Rows<int64_t, int64_t>(
           "select room, user from seats join rooms on id = room where role = ? and status != ? and "
           "((user = ?3 and inviter = ?4) or (user = ?4 and inviter = ?3))",
           Invited, RoomStatus::Finished, call.userId, other))
    Depart(call, Room::Load(call, number), {});
}

std::optional<Room> Lobby::Peek(Call& call, const std::string& matchmakerTemplate, const Parameters& parameters) {
  return Named(_byMatchmaker, matchmakerTemplate).FindMatch(call, parameters);
}

Room Lobby::Invite(Call& call, const std::string& roomId, const std::vector<int64_t>& invitees,
                   const Commands& commands) {
  Room room = Room::OfCaller(call, roomId);
  Require(room.Has(call.userId, Seated), "only who sits in a room invites to it");
  AddInvitees(call, room, invitees);
  Apply(call, room, commands);
  Commit(call, room);
  return room;
}

Room Lobby::Join(Call& call, const std::string& roomId, const Commands& commands) {
  Room room = Room::OfCaller(call, roomId);
  // Who is seated already may join again, even when the game is finished, so a repeated request
  // succeeds.
  Require(room.Has(call.userId, Seated) || (room.Has(call.userId, Invited) && room.status != RoomStatus::Finished),
          "the invitation stands no longer");
  // A copy, since Enter takes the room over and changes this role.
  const Seat before = *room.SeatOf(call.userId);
  Room joined = Enter(call, std::move(room), commands);
  // Only after Enter has saved the seat: this looks for standing invitations between the two, and
  // would otherwise still find the one just accepted.
  if (before.role == Invited) EndInvitationsBetween(call, before.inviter);  // two phones may have sent one each
  return joined;
}

Room Lobby::Decline(Call& call, const std::string& roomId, const Commands& commands) {
  Room room = Room::OfCaller(call, roomId);
  Require(!room.Has(call.userId, Seated), "the invitation was accepted");
  return Depart(call, std::move(room), commands);
}

Room Lobby::Leave(Call& call, const std::string& roomId, const Commands& commands) {
  Room room = Room::OfCaller(call, roomId);
  Require(room.status != RoomStatus::Closed, "others play here by now: give the game up instead");
  return Depart(call, std::move(room), commands);
}

Room Lobby::Invoke(Call& call, const std::string& roomId, const Commands& commands) {
  Room room = Room::OfCaller(call, roomId);
  // Somebody who is invited may send commands too, before accepting.
  Require(!room.Has(call.userId, Gone), "you have left this room");
  Apply(call, room, commands);
  Commit(call, room);
  return room;
}

Room Lobby::Enter(Call& call, Room room, const Commands& commands) {
  // The seat comes first, so that the game applies the commands of somebody who sits in the room.
  // Depart goes the other way round: there the commands need the place that is about to be given
  // up.
  room.Place(call.userId, Seated);
  Apply(call, room, commands);
  Commit(call, room);
  return room;
}

Room Lobby::Depart(Call& call, Room room, const Commands& commands) {
  // A second leaving or declining ends here: no commands are applied and nobody is notified.
  if (room.Has(call.userId, Gone)) return room;
  Apply(call, room, commands);
  room.Place(call.userId, Gone);
  Commit(call, room);
  return room;
}

void Lobby::AddInvitees(Call& call, Room& room, const std::vector<int64_t>& invitees) {
  Require(invitees.empty() || _byGameType.at(room.gameType)->TakesInvitations(), "nobody is invited to such a room");
  for (const int64_t invitee : invitees) {
    RequireOtherPlayer(call, invitee);
    if (account::VexmoUserExtensions::IsRemoved(UserOf(call, invitee).username.value_or("")))
      throw ServerError(ServerError::UserNotFound, "this account has been deleted");
    if (IsBlockedBetween(call, call.userId, invitee))
      throw ServerError("invitees_blocked_inviter", "one of the two has blocked the other");
    // Who has a seat already is passed over, so a player named twice gets one invitation, and a
    // room that is no longer open refuses only newcomers.
    if (room.SeatOf(invitee)) continue;
    Require(room.status == RoomStatus::Open, "the room has no free seat");
    RequireRoomForInvitation(call, room.gameType, invitee);
    room.Place(invitee, Invited, call.userId);
  }
}

void Lobby::Apply(Call& call, Room& room, const Commands& commands) {
  for (Invocation command : commands) {
    // Set on a copy, so that each command carries the caller's id, whatever the request put there.
    command.userId = call.userId;
    _byGameType.at(room.gameType)->Apply(call, room, command);
  }
}

void Lobby::Commit(Call& call, Room& room) {
  Game& game = *_byGameType.at(room.gameType);
  // The game may still refuse by throwing, and then the save and the notices below don't happen.
  game.Settle(call, room);
  if (!room.Save()) return;
  // A finished room can be committed again; the deletion then keeps the time it was first given.
  if (room.status == RoomStatus::Finished && !call.IsScheduled(Forget, room.Id()))
    call.Schedule(Forget, room.Id(), _finishedRoomsStay);
  // The caller is told even after leaving; the others only if the game is pushed and they are not
  // gone. An invitee hears of a change to the invites, a seated player of one to the room itself.
  for (const Seat& seat : room.seats)
    if (seat.userId == call.userId || (game.IsPushed() && seat.role != Gone))
      call.Notify(seat.userId, seat.role == Invited ? "multiplayer/invites" : "multiplayer/room/" + room.Id());
  for (const Listener& listener : _listeners) listener(call, room);
}

}  // namespace vexmo::server
