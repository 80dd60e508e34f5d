/*
 * Makes the moves of a duel for a player whom the server plays, as the same kind of commands that
 * the lobby takes for a room. A turn answers the round that is already open, then opens the next
 * one and answers that too. The knows callback decides each answer from the question's percentage,
 * and the answers are counted in the statistics of call.userId.
 */
#include "server/opponents/DuelMoves.h"

#include "duel/turn/Payloads.h"
#include "server/accounts/VexmoAccounts.h"
#include "server/statistics/Counting.h"

namespace vexmo::server {

namespace {

// A person's game counts its questions by itself.
Invocation Answer(Call& call, const Room& room, int round, int categoryId, const Knowledge& knows) {
  // Answer 0 is the one given when the question is known; 1 to 3 are the wrong ones, picked at
  // random.
  duel::SubmitAnswersPayload submitted;
  submitted.RoundIndex = round;
  for (const duel::Question& question : QuestionsOf(room, round, categoryId))
    submitted.Answers.push_back(
        {knows(question.Stats->PercentCorrect) ? 0 : int(call.chance.Between(1, 3)), question.ID});
  for (const std::string& suffix : {std::string("default"), std::to_string(categoryId)}) {
    CountForAllTime(call, call.userId, "QuestionsAnswered:" + suffix, Duel::QuestionsPerRound);
    CountForAllTime(call, call.userId, "QuestionsAnsweredCorrect:" + suffix, submitted.GetScore());
  }
  return {"submit_answers", ToJson(submitted)};
}

}  // namespace

Parameters DuelMoves::ParametersFor(Call& call, int64_t player) {
  const std::string locale = LocaleOf(call, player, "en_GB");
  return {{"locale", locale}, {"poolId", locale}, {"rankingNamespace", locale}, {"imageQuestionsPercentage", "20"}};
}

Room DuelMoves::Invite(Call& call, int64_t invitee, const Parameters& parameters) const {
  // Only joins and invites; no round is played yet.
  return _lobby.Create(call, Duel::RoomTemplate, parameters, {invitee},
                       {{"join_game"}, {"invite_to_game", {{"invitee", invitee}}}});
}

Room DuelMoves::Play(Call& call, const Room& room, const Knowledge& knows) const {
  const Duel duel(room);
  Commands commands{{"join_game"}};
  // Advanced by hand, because the commands take effect only in Join. If round 1 is open, this
  // answers 1, then selects and answers 2; after the last round nothing is left to select.
  int round = duel.CurrentRound();
  if (duel.IsOpened(round)) {
    commands.push_back(Answer(call, room, round, duel.rounds[round].categoryId, knows));
    ++round;
  }
  if (round < Duel::Rounds) {
    const int categoryId = call.chance.OneOf(OfferOf(room, round).Categories).ID;
    commands.push_back({"select_category", {{"roundIndex", round}, {"categoryId", categoryId}}});
    commands.push_back(Answer(call, room, round, categoryId, knows));
  }
  return _lobby.Join(call, room.Id(), commands);
}

}  // namespace vexmo::server
