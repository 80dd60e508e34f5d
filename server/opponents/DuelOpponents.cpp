#include "server/opponents/DuelOpponents.h"

#include "server/social/OtherUsers.h"
#include "server/social/Presence.h"
#include "server/statistics/Counting.h"

namespace vexmo::server {

using enum Seat::Role;

namespace {

constexpr const char* StepJob = "opponents/step";
constexpr const char* InviteJob = "invitations/fromOpponent";

bool HasWon(Call& call, int64_t player) { return CountedForAllTime(call, player, "WonGames:default") > 0; }

// One whom the player hasn't blocked, and if possible isn't playing already. Up to their first win they meet beginners.
std::optional<CastMember> ChooseFor(Call& call, int64_t player) {
  constexpr double beginnersSkill = 0.4;
  std::vector<CastMember> cast = Cast(call);
  call.chance.Shuffle(cast);
  if (!HasWon(call, player))
    std::ranges::stable_partition(cast, [](const CastMember& each) { return each.skill <= beginnersSkill; });
  std::optional<CastMember> busy;
  for (const CastMember& member : cast) {
    if (IsBlockedBetween(call, player, member.userId)) continue;
    if (!ArePlaying(call, player, member.userId)) return member;
    busy = member;
  }
  return busy;
}

const Area opponents([](Handlers& handlers) { handlers.Shared<DuelOpponents>(); });

}  // namespace

DuelOpponents::DuelOpponents(Handlers& handlers)
    : _lobby(handlers.Shared<Lobby>()), _game(handlers.Shared<DuelGame>()), _moves(handlers) {
  const auto read = [&](const char* name) {
    const auto seconds = handlers.Setting(name, std::vector<int>());
    return Pause{std::chrono::seconds(seconds.at(0)), std::chrono::seconds(seconds.at(1))};
  };
  _arrival = read("opponentArrivesSeconds");
  _move = read("opponentMovesSeconds");
  _firstMove = read("opponentMovesAtFirstSeconds");
  _invitation = read("opponentInvitesSeconds");
  _lobby.OnChange(std::bind_front(&DuelOpponents::Plan, this));
  handlers.Job(StepJob, std::bind_front(&DuelOpponents::Step, this));
  if (handlers.Setting("opponentsInvite", !handlers.Setting("isSteered", false)))
    _lobby.OnChange(std::bind_front(&DuelOpponents::PlanInvitation, this));
  handlers.Job(InviteJob, std::bind_front(&DuelOpponents::Invite, this));
  if (handlers.Setting("opponentsWait", !handlers.Setting("isSteered", false)))
    _game.FindStandIn = std::bind_front(&DuelOpponents::StandIn, this);
}

void DuelOpponents::Plan(Call& call, const Room& room) {
  if (room.gameType != Duel::GameType) return;
  call.Cancel(StepJob, room.Id());
  if (room.status == RoomStatus::Finished) return;
  const Duel duel(room);
  const auto member = CastMemberOf(call, duel.PlayerToMove());
  const bool isFirst = member && !HasWon(call, duel.OpponentOf(member->userId));
  const Pause& move = isFirst ? _firstMove : _move;
  const bool isWanted = duel.WaitsForOpponent() && !CastMemberOf(call, duel.joined.front());
  if (member && duel.HasJoined(member->userId))
    call.Schedule(StepJob, room.Id(), member->Takes(move.least, move.most, call.chance));
  else if (member || isWanted)
    call.Schedule(StepJob, room.Id(), CastMember{.pace = 0.5}.Takes(_arrival.least, _arrival.most, call.chance));
}

void DuelOpponents::Step(Call& call, const std::string& roomId) {
  const Room room = Room::Find(call, roomId).value();
  const Duel duel(room);
  const auto member =
      duel.WaitsForOpponent() ? ChooseFor(call, duel.joined.front()) : CastMemberOf(call, duel.PlayerToMove());
  if (!member) return;
  const ActingAs acting(call, member->userId);
  if (duel.HasJoined(member->userId))
    Play(call, *member, room);
  else
    _lobby.Enter(call, room, {{"join_game"}});
}

// Whoever has finished a duel is invited to another one after a while.
void DuelOpponents::PlanInvitation(Call& call, const Room& room) {
  if (room.gameType != Duel::GameType || room.status != RoomStatus::Finished) return;
  for (const int64_t userId : Duel(room).joined)
    if (!CastMemberOf(call, userId) && !call.IsScheduled(InviteJob, std::to_string(userId)))
      call.Schedule(InviteJob, std::to_string(userId),
                    std::chrono::seconds(call.chance.Between(_invitation.least.count(), _invitation.most.count())));
}

// Only somebody who has no other invitation to think about. It also waits for those who come back in the evening.
void DuelOpponents::Invite(Call& call, const std::string& userId) {
  const int64_t player = std::stoll(userId);
  if (call.database.Value<int>(
          "select 1 from seats join rooms on id = room where user = ? and role = ? and status != ?", player, Invited,
          RoomStatus::Finished))
    return;
  const auto member = ChooseFor(call, player);
  if (!member) return;
  const ActingAs acting(call, member->userId);
  _moves.Invite(call, player, DuelMoves::ParametersFor(call, player));
}

// While another person is around, the player's room is left open for them for a few seconds.
std::optional<Room> DuelOpponents::StandIn(Call& call, const Parameters& parameters) {
  if (std::ranges::any_of(PeopleOnline(call), [&](int64_t userId) { return userId != call.userId; }))
    return std::nullopt;
  const auto member = ChooseFor(call, call.userId);
  if (!member) return std::nullopt;
  Parameters eased = parameters;
  if (!HasWon(call, call.userId)) eased["difficultyMax"] = "40";  // what six of ten know
  return Wait(call, *member, call.userId, eased);
}

Room DuelOpponents::Wait(Call& call, const CastMember& member, int64_t player, const Parameters& parameters) {
  const ActingAs acting(call, member.userId);
  const Room room = _lobby.Enter(call, _game.Open(call, parameters, {member.userId, player}), {{"join_game"}});
  return Play(call, member, room);
}

Room DuelOpponents::Play(Call& call, const CastMember& member, const Room& room) {
  return _moves.Play(call, room, [&](int percentCorrect) { return member.Knows(percentCorrect, call.chance); });
}

}  // namespace vexmo::server
