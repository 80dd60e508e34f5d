/*
 * Feeds the level's boss and the players' answers to the party view, translating each solo answer
 * into the party's own form.
 */
#include "solo/single/boss/SingleModeParticipantsView.h"

#include "party/model/PartyAnswerData.h"

namespace vexmo::solo {

void SingleModeParticipantsView::Init(SingleModeGameData& gameData) {
  _gameData = gameData;
  const SingleModeLevelConfig& level = gameData.LevelConfig;
  const int scoreMax = Prepare(SingleModeGameData::GetMaxScore(), level.questionCount);
  // Casting to a reference throws std::bad_cast when the first opponent column is of another kind.
  dynamic_cast<SingleModeParticipantController&>(*_opponents.at(0)).InitAsBoss(level.bossName, level.bossId, scoreMax);
}

party::PartyAnswerData SingleModeParticipantsView::AnswerOf(int slot, int questionIndex) const {
  // A question without an answer becomes a wrong one with 0 points.
  const SingleModeAnswerData own = PlayerAt(slot).GetAnswerData(questionIndex).value_or(SingleModeAnswerData{});
  party::PartyAnswerData answer;
  answer.score = own.score;
  answer.correct = own.correct;
  return answer;
}

const Register<SingleModeParticipantsView> registered;

}  // namespace vexmo::solo
