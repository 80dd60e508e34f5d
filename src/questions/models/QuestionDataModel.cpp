/*
 * Looks up answers and their shares by answer index, and checks that a question is complete. Both
 * lookups keep one order, correct first and then wrong1 to wrong3, so an index means the same
 * answer in each.
 */
#include "questions/models/QuestionDataModel.h"

#include "engine/core/Log.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::questions {

int QuestionStatisticsDataModel::GetPercentageByAnswerIndex(int index) const {
  const std::array shares{correctAnswerPercent, wrong1AnswerPercent, wrong2AnswerPercent, wrong3AnswerPercent};
  return index >= 0 && index < AnswerIndex::Count ? shares[index] : 0;
}

int QuestionStatisticsDataModel::GetChosenOptionIndex() const {
  int chosen = AnswerIndex::Correct;
  // Only a strictly greater share takes over, so a tie keeps the lower index: 30, 30, 25, 15
  // yields 0.
  for (int index = 1; index < AnswerIndex::Count; ++index)
    if (GetPercentageByAnswerIndex(index) > GetPercentageByAnswerIndex(chosen)) chosen = index;
  return chosen;
}

std::string QuestionDataModel::GetAnswerOptionByIndex(int index) const {
  const std::array options{&correct, &wrong1, &wrong2, &wrong3};
  return index >= 0 && index < AnswerIndex::Count ? *options[index] : "";
}

bool QuestionDataModel::IsValid() const {
  if (IsImageQuestion() && !(image && image->IsValid())) {
    Log::Error("Image Question is invalid: image data set? {} , image contains all URI's? False",
               services::TrueOrFalse(bool(image)));
    return false;
  }
  // The set drops duplicates, so its size is 4 only when all four texts differ: "A", "B", "B", "C"
  // leaves 3 and fails.
  const std::set<std::string_view> options{correct, wrong1, wrong2, wrong3};
  return !question.empty() && options.size() == AnswerIndex::Count && !options.contains("");
}

}  // namespace vexmo::questions
