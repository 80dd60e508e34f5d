#include "server/opponents/DuelOpponents.h"

#include "server/accounts/VexmoAccounts.h"
#include "server/rooms/duel/DuelResult.h"
#include "server/social/OtherUsers.h"
#include "server/social/Presence.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"

namespace vexmo::server {

using enum Seat::Role;

namespace {

constexpr const char* StepJob = "opponents/step";
constexpr const char* InviteJob = "invitations/fromOpponent";

// The rating of those whom a player is to meet. A beginner meets the weakest. Whoever climbs meets others who are only
// half as far up, so that the better win more. After as many defeats as wins it is lower than the player's own, which
// takes a dozen duels to come down.
double RatingWantedBy(Call& call, int64_t player) {
  constexpr double easierByDefeat = 100;
  constexpr int mostDefeats = 4;
  if (IsBeginner(call, player)) return 0;
  const auto count = [&](const char* name) { return CountedForAllTime(call, player, name); };
  const int defeats = std::clamp(count("LostGames:default") + 1 - count("WonGames:default"), 0, mostDefeats);
  const double own = ShownDuelRatingOf(call, player, LocaleOf(call, player, "en_GB"));
  return std::min(own, std::midpoint(own, FirstDuelRating)) - defeats * easierByDefeat;
}

// One whom the player hasn't blocked, and if possible isn't playing already, and who is about as good.
std::optional<CastMember> ChooseFor(Call& call, int64_t player) {
  constexpr size_t nearest = 12;
  std::vector<CastMember> cast = Cast(call);
  std::erase_if(cast, [&](const CastMember& each) { return IsBlockedBetween(call, player, each.userId); });
  const auto busy =
      std::ranges::partition(cast, [&](const CastMember& each) { return !ArePlaying(call, player, each.userId); });
  if (busy.size() < cast.size()) cast.erase(busy.begin(), busy.end());
  if (cast.empty()) return std::nullopt;
  const double wanted = RatingWantedBy(call, player);
  std::ranges::sort(cast, {}, [&](const CastMember& each) { return std::abs(each.rating - wanted); });
  cast.resize(std::min(cast.size(), nearest));
  return call.chance.OneOf(cast);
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
  const Pause& move = member && IsBeginner(call, duel.OpponentOf(member->userId)) ? _firstMove : _move;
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

// Whoever has finished a duel is invited to another one after a while. When one has run out, or an invitation, the next
// takes its place at once, so that it waits for whoever comes back after a month.
void DuelOpponents::PlanInvitation(Call& call, const Room& room) {
  if (room.gameType != Duel::GameType || room.status != RoomStatus::Finished) return;
  const Duel duel(room);
  const bool hasRunOut = std::ranges::count(room.State().history, "timeout_round", &Invocation::command) > 0;
  std::vector<int64_t> players = duel.joined;
  if (hasRunOut && duel.invitee && !duel.HasJoined(duel.invitee)) players.push_back(duel.invitee);
  for (const int64_t userId : players)
    if (!CastMemberOf(call, userId) && !call.IsScheduled(InviteJob, std::to_string(userId)))
      call.Schedule(InviteJob, std::to_string(userId),
                    std::chrono::seconds(
                        hasRunOut ? 0 : call.chance.Between(_invitation.least.count(), _invitation.most.count())));
}

// Only somebody who has no other invitation to think about.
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
  return Wait(call, *member, call.userId, parameters);
}

Room DuelOpponents::Wait(Call& call, const CastMember& member, int64_t player, const Parameters& parameters) {
  const ActingAs acting(call, member.userId);
  const Room room = _lobby.Enter(call, _game.Open(call, parameters, {member.userId, player}), {{"join_game"}});
  return Play(call, member, room);
}

// Against a beginner they get careless, unless they lie clearly behind.
Room DuelOpponents::Play(Call& call, const CastMember& member, const Room& room) {
  constexpr double careless = 0.15;
  constexpr int closeBehind = 2;
  const Duel duel(room);
  const int64_t rival = duel.OpponentOf(member.userId);
  CastMember playing = member;
  if (rival && IsBeginner(call, rival) && duel.ScoreOf(member.userId) + closeBehind >= duel.ScoreOf(rival))
    playing.skill *= careless;
  return _moves.Play(call, room, [&](int percentCorrect) { return playing.Knows(percentCorrect, call.chance); });
}

}  // namespace vexmo::server
