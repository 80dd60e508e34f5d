#pragma once

#include <vector>

#include "duel/room/PlayerTurnModel.h"
#include "multiplayer/rooms/IRoom.h"
#include "questions/models/QuestionsDataModel.h"

namespace vexmo::duel {

struct Question;
struct RerollOutcomePayload;
struct RoundData;

// The questions of a duel and the turns played on them, as the models that every mode's views take. Each call builds
// them anew.
struct DuelQuestions {
  static questions::QuestionsDataModel GetQuestionsData(const multiplayer::IRoom& room, bool includeRerolls = true);
  static const RerollOutcomePayload* GetLastRerollForRound(const multiplayer::IRoom& room, int roundIndex);
  static questions::QuestionsDataModel NewEngineDataToQuestionsModel(const std::vector<RoundData>& rounds);
  static questions::QuestionDataModel CreateQuestion(const Question& question);
  // With the screen reader on, one that exists only as a picture is still better than none.
  static const questions::QuestionDataModel* GetShownVariant(const questions::QuestionTypeContainerDataModel& position);
  // Its place among those that the round offers; -1 when it isn't one of them.
  static int GetCategoryOptionIndex(const questions::QuestionsDataModel& game, int roundIndex, int categoryId);

  static std::vector<PlayerTurnModel> GetAllPlayedTurns(const multiplayer::IRoom& room);  // oldest first
  // The newest answers of the duel, when they are to this round.
  static std::vector<questions::AnswerDataModel> GetOpponentAnswersForRound(const multiplayer::IRoom& room,
                                                                            int roundIndex);
};

}  // namespace vexmo::duel
