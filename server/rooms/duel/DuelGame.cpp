#include "server/rooms/duel/DuelGame.h"

#include "duel/DuelRules.h"
#include "duel/room/QuizGameInfo.h"
#include "duel/turn/Payloads.h"
#include "server/accounts/Accounts.h"
#include "server/commerce/Belongings.h"
#include "server/core/Limits.h"
#include "server/rooms/duel/DuelResult.h"
#include "server/social/OtherUsers.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::server {

using enum Seat::Role;

namespace {

constexpr const char* TimeOutJob = "duels/timeOut";
constexpr const char* KnownByMost = "40";  // the greatest difficulty: six of ten know the answer

void RequireRunning(const Room& room) { Require(room.status != RoomStatus::Finished, "the duel is over"); }

// PlayerToMove gives 0 while the opponent is missing or when all is played, which matches no
// caller. Select and Submit let a repeated command pass before they come here, since it would be
// refused otherwise.
void RequireTurn(Call& call, const Room& room, const Duel& duel, int round) {
  RequireRunning(room);
  Require(duel.PlayerToMove() == call.userId, "it is not your turn");
  Require(duel.CurrentRound() == round, "another round is being played");
}

// Duels lead to the next level too, so a new player reaches one within the first.
void GiveStar(Call& call) {
  constexpr int star = 2;
  ChangeBalance(call, call.userId, star, 1);
  NotifyOfBelongings(call, call.userId, false);
}

// There is a result only where two have played.
void Finish(Call& call, Room& room, int64_t loser) {
  room.SetStatus(RoomStatus::Finished);
  // The duel is read anew, so that answers appended just before count in the result.
  if (const Duel duel(room); duel.joined.size() == 2) BookResult(call, room, duel, loser);
  RoomQuestions::Release(call, room);
}

void Invite(Call& call, Room& room, const Duel& duel, int64_t invitee) {
  // An invitee of 0 means that there is none yet, so a 0 sent by the client must not pass for a
  // repeat.
  if ((duel.invitee && duel.invitee == invitee) || duel.HasJoined(invitee)) return;
  Require(duel.HasJoined(call.userId) && duel.rounds.empty() && room.Has(invitee, Invited),
          "an invitation names the room's invitee, before the first round");
  room.Append({"invite_to_game", {{"invitee", invitee}}, std::nullopt, call.userId});
}

void Decline(Call& call, Room& room) {
  Require(room.Has(call.userId, Invited), "there is no invitation to decline");
  if (room.status == RoomStatus::Finished) return;
  room.Append({.command = "decline_invite", .userId = call.userId});
  // Nobody is to blame for a declined invitation, hence the 0.
  Finish(call, room, 0);
}

// Giving up is allowed out of turn, and in a finished duel it does nothing.
void Resign(Call& call, Room& room) {
  if (room.status == RoomStatus::Finished) return;
  room.Append({.command = "resign", .userId = call.userId});
  Finish(call, room, call.userId);
}

void Select(Call& call, Room& room, const Duel& duel, const duel::SelectCategoryPayload& choice) {
  const int round = choice.RoundIndex;
  // IsOpened comes first because it keeps the index in range, negative ones included. A repeat
  // passes even if it names another category: the first choice stands.
  if (duel.IsOpened(round) && duel.rounds[round].opener == call.userId) return;
  RequireTurn(call, room, duel, round);
  Require(duel.HasJoined(call.userId) && !duel.IsOpened(round), "the round is not yours to open");
  // Called only because it throws when the category isn't on offer.
  QuestionsOf(room, round, choice.CategoryId);
  room.Append({"select_category", ToJson(choice), std::nullopt, call.userId});
}

void Submit(Call& call, Room& room, const Duel& duel, const duel::SubmitAnswersPayload& submitted) {
  const int round = submitted.RoundIndex;
  if (duel.IsOpened(round) && duel.rounds[round].scores.contains(call.userId)) return;
  RequireTurn(call, room, duel, round);
  // RequireTurn isn't enough here: before any category is chosen, CurrentRound is 0 as well, and
  // rounds[0] doesn't exist yet.
  Require(duel.IsOpened(round), "the round has no category yet");
  const auto questions = QuestionsOf(room, round, duel.rounds[round].categoryId);
  Require(submitted.Answers.size() == questions.size(), "each question takes one answer");
  for (size_t i = 0; i < questions.size(); ++i) {
    const int id = submitted.Answers[i].QuestionRevisionId;
    const auto& backup = questions[i].BackupQuestion;
    Require(submitted.Answers[i].IsValid(), "there is no such answer");
    // Answers have to come in the order of the questions, and each may be for the question itself
    // or for its backup.
    Require(id == questions[i].ID || (backup && id == backup->ID), "another question was asked");
    // Only people are noted as having met a question; ids from FirstCastId on belong to the cast.
    if (call.userId < FirstCastId) RoomQuestions::NoteMet(call, call.userId, id);
  }
  room.Append({"submit_answers", ToJson(submitted), std::nullopt, call.userId});
  if (round == 0 || round == Duel::Rounds - 1) GiveStar(call);

  // The duel passed in doesn't know the answers just appended, so the end can only be seen in a
  // new one.
  const Duel after(room);
  if (after.CurrentRound() < Duel::Rounds) return;
  const int64_t rival = after.OpponentOf(call.userId);
  const int lead = after.ScoreOf(call.userId) - after.ScoreOf(rival);
  // The loser is passed on, not the winner: with 12 points against 9 the lead is 3 and the rival
  // loses, and with a lead of 0 nobody does.
  Finish(call, room, lead > 0 ? rival : lead < 0 ? call.userId : 0);
}

const Area duels([](Handlers& handlers) { handlers.Shared<DuelGame>(); });

}  // namespace

DuelGame::DuelGame(Handlers& handlers)
    : _lobby(handlers.Shared<Lobby>()),
      _dealer(handlers),
      _timeToMove(std::chrono::seconds(handlers.Setting("duelTimeOutSeconds", duel::DuelRules::IdleLimitMinutes * 60))),
      _mostUnmatched(handlers.Setting("mostUnmatchedDuels", 0)) {
  _lobby.Offer(*this, {Duel::GameType}, Duel::RoomTemplate, Duel::MatchmakerTemplate);
  // The job keeps a pointer to this object, which therefore has to live as long as the job can
  // run.
  handlers.Job(TimeOutJob, std::bind_front(&DuelGame::TimeOut, this));
}

Room DuelGame::Open(Call& call, const Parameters& sent, const std::vector<int64_t>& players) {
  Parameters parameters = sent;
  const std::string locale = TextOf(parameters, "locale");
  Require(services::VXLanguageHelper::IsValidLocale(locale), "a duel has a locale");
  // Overwrites whatever the client sent under these names. BookResult later reads rankingNamespace
  // to find the room's rankings.
  parameters["rankingNamespace"] = parameters["poolId"] = locale;
  // One beginner is enough to make the duel easier for both. This has to precede Room::Create,
  // since the dealer reads the difficulty from the room's parameters.
  if (std::ranges::any_of(players, [&](int64_t userId) { return IsBeginner(call, userId); }))
    parameters["difficultyMax"] = KnownByMost;
  const auto unmatched = call.database.Value<int>(
      "select count(*) from seats as own join rooms on id = own.room where own.user = ? and game_type = ? and status = "
      "? "
      "and updated > ? and (select count(*) from seats where room = id) = 1",
      call.userId, Duel::GameType, RoomStatus::Open, call.now - _timeToMove.count());
  // Only a duel opened alone is limited. The new room isn't counted yet, so with a limit of 3 the
  // fourth is refused.
  if (players.size() == 1 && *unmatched >= _mostUnmatched)
    throw connector::ServerError("too_many_unmatched", "too many of your duels have no opponent yet");

  Room room = Room::Create(call, Duel::RoomTemplate, Duel::GameType, parameters);
  _dealer.Deal(call, room, players);
  return room;
}

// Never one of somebody whom the caller plays already, or who keeps many games waiting would get all of the caller's.
// Rooms whose first round has no question that the caller has met come first, and people's before the cast's.
std::optional<Room> DuelGame::FindMatch(Call& call, const Parameters& parameters) {
  std::optional<Room> repeating;
  // The comparison with FirstCastId sorts as 0 for people and 1 for the cast; within each group
  // the lowest room id comes first.
  for (const auto& [number, creator] : call.database.Rows<int64_t, int64_t>(
           "select id, user from rooms join seats on room = id where game_type = ? and pool = ? and status = ? "
           "group by id having count(*) = 1 and user != ? order by user >= ?, id",
           Duel::GameType, TextOf(parameters, "locale"), RoomStatus::Open, call.userId, FirstCastId)) {
    if (IsBlockedBetween(call, call.userId, creator) || ArePlaying(call, call.userId, creator)) continue;
    try {
      Room room = Room::Load(call, number);
      // Has to come before WouldRepeatFor, which reads the first round and throws if there is
      // none.
      if (!Duel(room).WaitsForOpponent()) continue;
      if (!DuelDealer::WouldRepeatFor(call, room, call.userId)) return room;
      // The first room of a person that would repeat a question is kept as a last resort; one of
      // the cast's is left out.
      if (!repeating && creator < FirstCastId) repeating = std::move(room);
    } catch (const std::exception& error) {
      // A room that can't be read is skipped, so that it doesn't spoil the search for everyone in
      // that language.
      std::fprintf(stderr, "vexmo-server: room %ld is passed over: %s\n", number, error.what());
    }
  }
  return repeating;
}

Room DuelGame::OpenForMatch(Call& call, const Parameters& parameters) {
  // FindStandIn may be unset, and calling an empty std::function throws.
  auto standIn = FindStandIn ? FindStandIn(call, parameters) : std::nullopt;
  return standIn ? std::move(*standIn) : Open(call, parameters, {call.userId});
}

void DuelGame::Apply(Call& call, Room& room, const Invocation& invocation) {
  const Duel duel(room);
  const std::string& command = invocation.command;
  if (command == "join_game") return Join(call, room, duel);
  if (command == "invite_to_game") return Invite(call, room, duel, invocation.Payload<duel::InvitePayload>().Invitee);
  if (command == "decline_invite") return Decline(call, room);
  if (command == "reroll") return Reroll(call, room, duel);
  if (command == "select_category") return Select(call, room, duel, invocation.Payload<duel::SelectCategoryPayload>());
  if (command == "submit_answers") return Submit(call, room, duel, invocation.Payload<duel::SubmitAnswersPayload>());
  if (command == "resign") return Resign(call, room);
  // Entries that the server writes itself, such as reroll_outcome and timeout_round, are refused
  // here too when a client sends them as commands.
  throw InvalidRequest("a duel has no command " + command);
}

void DuelGame::Join(Call& call, Room& room, const Duel& duel) {
  if (duel.HasJoined(call.userId)) return;
  RequireRunning(room);
  Require(room.Has(call.userId, Seated), "join the room first");
  room.Append({.command = "join_game", .userId = call.userId});
  // The duel from before the join is needed here: in a new one two would have joined, and
  // WaitsForOpponent would be false. For the room's first player it is false as well, so nothing
  // is dealt again.
  if (duel.WaitsForOpponent()) _dealer.DealAgainFor(call, room, call.userId);
}

// An invitee chooses the first category before joining, and so may reroll before that too.
void DuelGame::Reroll(Call& call, Room& room, const Duel& duel) {
  const int round = duel.CurrentRound();
  RequireTurn(call, room, duel, round);
  Require(!duel.IsOpened(round), "the round has its category");
  const auto rerolls = std::ranges::count_if(room.State().history, [&](const Invocation& each) {
    return each.command == "reroll_outcome" && each.Payload<duel::RerollOutcomePayload>().RoundIndex == round;
  });
  // The reroll now asked for is counted in, so the check fails before anything is appended.
  RequireAtMost(size_t(rerolls) + 1, duel::DuelRules::MostRerolls, "rerolls of a round");
  room.Append({.command = "reroll", .userId = call.userId});
  // Later readers get the new offer from this entry through OfferOf; the room's shared data keep
  // the old one.
  room.Append({"reroll_outcome", ToJson(duel::RerollOutcomePayload{round, _dealer.Reroll(call, room)})});
}

void DuelGame::Settle(Call& call, Room& room) {
  const Duel duel(room);
  // A search reads no room whose first round is still to be played: there it would be nobody's turn.
  room.pool = duel.WaitsForOpponent() ? TextOf(room.State().clientParameters, "locale") : "";
  Require(room.seats.size() <= 2, "a duel has two players");
  // A category chosen without answers to it is refused here, so the opener can't look at the
  // questions and leave the round open.
  Require(duel.rounds.empty() || !duel.rounds.back().scores.empty(), "a category comes with its answers");
  for (const Seat& seat : room.seats) {
    if (seat.role == Seated) Require(duel.HasJoined(seat.userId), "whoever takes a seat joins the game");
    if (seat.role == Invited) Require(duel.invitee == seat.userId, "an invitation comes with its command");
    // The status is looked at again for each seat, so after the first departure has finished the
    // duel a second one adds nothing.
    if (seat.role != Gone || room.status == RoomStatus::Finished) continue;
    // Walking out is giving up, or turning the invitation down.
    room.Append({.command = duel.HasJoined(seat.userId) ? "resign" : "decline_invite", .userId = seat.userId});
    Finish(call, room, seat.userId);
  }

  // One that was never begun keeps nobody waiting, and the client opens it in place of the next search.
  if (room.status == RoomStatus::Finished || duel.IsUnstarted()) return call.Cancel(TimeOutJob, room.Id());
  if (duel.joined.size() == 2) room.SetStatus(RoomStatus::Closed);
  // The time runs from the last join, invitation or answers, not from now: with 60 minutes to move
  // and the last answers 5 minutes ago, 55 remain.
  call.Schedule(TimeOutJob, room.Id(), _timeToMove - std::chrono::milliseconds(call.now - duel.lastActivity));
}

void DuelGame::TimeOut(Call& call, const std::string& roomId) {
  Room room = Room::Find(call, roomId).value();
  const Duel duel(room);
  room.Append({"timeout_round", {{"roundIndex", duel.CurrentRound()}}});
  // Whoever was to move loses. If the opponent was never found this is 0, and Finish books no
  // result because only one has joined.
  Finish(call, room, duel.PlayerToMove());
  _lobby.Commit(call, room);
}

}  // namespace vexmo::server
