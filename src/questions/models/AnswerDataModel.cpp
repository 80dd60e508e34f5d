/*
 * Describes an answer as text and finds a question's running number in a game.
 */
#include "questions/models/AnswerDataModel.h"

#include <fmt/format.h>

#include "questions/models/QuestionsDataModel.h"

namespace vexmo::questions {

std::string AnswerDataModel::ToString() const {
  return fmt::format("[AnswerDataModel] questionId:{} index:{} questionIndex:{}", questionId, index, questionIndex);
}

int AnswerDataModel::GetQuestionGlobalIndex(const QuestionsDataModel& game, int64_t questionId) {
  // Counts variants, not positions: when the first position has a text and an image question, the
  // second one starts at 2.
  int before = 0;
  for (const QuestionsRoundDataModel& round : game.rounds)
    for (const CategoryDataModel& category : round.categories)
      for (const QuestionTypeContainerDataModel& position : category.questions)
        for (const QuestionDataModel& variant : position.questions) {
          if (variant.id == questionId) return before;
          ++before;
        }
  return -1;
}

}  // namespace vexmo::questions
