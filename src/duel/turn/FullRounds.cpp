#include "duel/view/FullRounds.h"

#include "account/VexmoUserExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/turn/ClassicRoundManager.h"
#include "questions/models/QuestionsDataModel.h"
#include "quizzes/special/SpecialQuizDataModel.h"

namespace vexmo::duel {

using questions::AnswerDataModel;
using Duel = ClassicRoomExtensions;

namespace {

void AddUnsentTurns(std::vector<PlayerTurnModel>& turns, const account::VexmoUser& player,
                    const multiplayer::IRoom& room, const ClassicRoundManager& manager) {
  if (!manager.GetFirstTurnPayload()) return;
  const auto game = Duel::GetQuestionsData(room);
  for (const SubmitAnswersPayload* unsent : {manager.GetFirstTurnPayload(), manager.GetSecondTurnPayload()}) {
    if (!unsent || unsent->RoundIndex < 0) continue;
    const auto opening = std::ranges::find(turns, unsent->RoundIndex, &PlayerTurnModel::RoundIndex);
    PlayerTurnModel turn{
        .User = player,
        .CategoryOptionIndex = opening != turns.end() ? opening->CategoryOptionIndex : manager.GetCurrentCategory(),
        .RoundIndex = unsent->RoundIndex};
    for (const Answer& answer : unsent->Answers)
      turn.Answers.push_back(
          {.questionId = answer.QuestionRevisionId,
           .index = answer.AnswerIndex,
           .questionIndex = AnswerDataModel::GetQuestionGlobalIndex(game, answer.QuestionRevisionId)});
    turns.push_back(std::move(turn));
  }
}

}  // namespace

FullRounds GetFullRounds(const multiplayer::IRoom& room, const ClassicRoundManager& manager) {
  const account::VexmoUser player = account::VexmoUserExtensions::GetLocalUser();
  std::vector<PlayerTurnModel> turns = manager.GetAllPlayedTurns();
  AddUnsentTurns(turns, player, room, manager);

  FullRounds rounds(manager.RoundIndex() + 1);
  for (PlayerTurnModel& turn : turns) {
    if (turn.RoundIndex < 0 || turn.RoundIndex > manager.RoundIndex())
      throw std::out_of_range(fmt::format("TryGetFullRounds - Trying to add round {} when GameBehaviour is on {}",
                                          turn.RoundIndex, manager.RoundIndex()));
    auto& round = rounds[turn.RoundIndex];
    if (!round) round = FullRoundModel{.gameStatus = manager.GetGameStatus()};
    auto& half = turn.User.userId == player.userId ? round->playerATurn : round->playerBTurn;
    half = std::move(turn);
  }
  return rounds;
}

FullRounds GetFullRounds(const quizzes::SpecialQuizDataModel& quiz, const IRoundManager& manager) {
  auto rounds = quiz.GetFullRounds();
  if (manager.IsGameActive()) {
    auto open = dynamic_cast<const PlayedTurnPayload&>(*manager.GetFirstTurnPayload());
    open.RoundIndex = manager.RoundIndex();
    rounds = quiz.GetFullRounds(open);
    rounds.back().playerBTurn->Answers.resize(manager.RoundQuestionIndex());  // the others aren't to be seen yet
  }
  return {rounds.begin(), rounds.end()};
}

std::vector<AnswerDataModel> GetOpponentAnswers(const quizzes::SpecialQuizDataModel& quiz, int roundIndex) {
  std::vector<AnswerDataModel> answers;
  const int count = int(quiz.GetQuestionsForRound(roundIndex).size());
  for (int position = 0; position < count; ++position)
    answers.push_back({.index = quiz.GetCustomAnswerIndexForIndex(roundIndex * DuelRules::QuestionsPerRound + position),
                       .questionIndex = position});
  return answers;
}

}  // namespace vexmo::duel
