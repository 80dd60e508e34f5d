/*
 * Picks the variant to show at each position of a round and reads a category's colour. The
 * category's methods leave the choice to the container, which prefers an image and falls back to
 * text. The pointers lead into the model's own lists, so they hold only until those change.
 */
#include "questions/models/CategoryDataModel.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "platform/ScreenReader.h"

namespace vexmo::questions {

const QuestionDataModel* QuestionTypeContainerDataModel::GetQuestion(bool forceText) const {
  if (!forceText && !platform::ScreenReader::Get().IsActive())
    if (const QuestionDataModel* withImage = TryGetImageQuestion()) return withImage;
  return GetTextQuestion();
}

const QuestionDataModel* QuestionTypeContainerDataModel::GetTextQuestion() const {
  for (const QuestionDataModel& variant : questions)
    if (variant.IsTextQuestion() && variant.IsValid()) return &variant;
  Log::Error("[QuestionTypeContainerDataModel] - No question found");
  return nullptr;
}

const QuestionDataModel* QuestionTypeContainerDataModel::TryGetImageQuestion() const {
  for (const QuestionDataModel& variant : questions)
    if (variant.IsImageQuestion() && variant.IsValid()) return &variant;
  return nullptr;
}

Colour BaseCategoryDataModel::GetColor() const {
  // The result is kept even when parsing fails, so a later change of the text has no effect.
  if (!_parsedColor) _parsedColor = ParseColour(color).value_or(Colour{});
  return *_parsedColor;
}

const QuestionDataModel* CategoryDataModel::GetQuestion(int position, bool forceText) const {
  // Throws std::out_of_range for a position that the round doesn't have.
  return questions.at(position).GetQuestion(forceText);
}

QuestionList CategoryDataModel::GetQuestions(bool forceText) const {
  QuestionList chosen;
  for (const QuestionTypeContainerDataModel& position : questions) {
    const QuestionDataModel* variant = position.GetQuestion(forceText);
    // An empty question keeps the place, so that indices still match the positions.
    chosen.push_back(variant ? *variant : QuestionDataModel{});
  }
  return chosen;
}

bool CategoryDataModel::IsValid() const {
  return BaseCategoryDataModel::IsValid() && !questions.empty() &&
         std::ranges::all_of(questions, &QuestionTypeContainerDataModel::IsValid);
}

}  // namespace vexmo::questions
