#include "server/opponents/DuelMoves.h"

#include "server/statistics/Counting.h"

namespace vexmo::server {

namespace {

// A person's game counts its questions by itself.
Invocation Answer(Call& call, const Duel& duel, int round, int categoryId, const Knowledge& knows) {
  Json answers = Json::array();
  int score = 0;
  for (const Json& question : duel.QuestionsOf(round, categoryId)) {
    const bool isKnown = knows(question.at("statistics").at("percentCorrect"));
    score += isKnown;
    answers.push_back({{"answer", isKnown ? 0 : call.chance.Between(1, 3)}, {"questionRevisionId", question.at("id")}});
  }
  for (const std::string& suffix : {std::string("default"), std::to_string(categoryId)}) {
    CountForAllTime(call, call.userId, "QuestionsAnswered:" + suffix, Duel::QuestionsOfRound);
    CountForAllTime(call, call.userId, "QuestionsAnsweredCorrect:" + suffix, score);
  }
  return {"submit_answers", {{"roundIndex", round}, {"answers", std::move(answers)}}};
}

}  // namespace

Parameters DuelMoves::ParametersFor(const std::string& locale) {
  return {{"locale", locale}, {"poolId", locale}, {"rankingNamespace", locale}, {"imageQuestionsPercentage", "20"}};
}

Room DuelMoves::Invite(Call& call, int64_t invitee, const Parameters& parameters) const {
  return _lobby.Create(call, Duel::RoomTemplate, parameters, {invitee},
                       {{"join_game"}, {"invite_to_game", {{"invitee", invitee}}}});
}

Room DuelMoves::Play(Call& call, const Room& room, const Knowledge& knows) const {
  const Duel duel(room);
  Commands commands{{"join_game"}};
  int round = duel.CurrentRound();
  if (duel.IsOpened(round)) {
    commands.push_back(Answer(call, duel, round, duel.rounds[round].categoryId, knows));
    ++round;
  }
  if (round < Duel::Rounds) {
    const int categoryId = call.chance.OneOf(duel.CategoriesOf(round));
    commands.push_back({"select_category", {{"roundIndex", round}, {"categoryId", categoryId}}});
    commands.push_back(Answer(call, duel, round, categoryId, knows));
  }
  return _lobby.Join(call, room.Id(), commands);
}

}  // namespace vexmo::server
