/*
 * Reads a level-opened quiz's answers and end from the player's private document rather than from
 * the quiz itself. FindProgress looks the entry up by quiz id on each call, and the other
 * overrides build on it, so a quiz without an entry has no answers and a default end.
 */
#include "quizzes/special/UnlockableQuizDataModel.h"

#include "account/LocalPlayer.h"
#include "services/time/CommonHelper.h"

namespace vexmo::quizzes {

using account::UnlockableQuizProgress;
using services::CommonHelper;

UnlockableQuizProgress* UnlockableQuizDataModel::FindProgress() const {
  auto& state = account::PrivateState();
  for (UnlockableQuizProgress& progress : state.UnlockableQuizProgresses())
    if (progress.quizId == quizId) return &progress;
  return nullptr;
}

// Both comparisons are strict, so at the very moment of the end the quiz is neither available nor
// expired.
bool UnlockableQuizDataModel::IsAvailable() const { return CommonHelper::GetCurrentServerTime() < GetExpireTime(); }
bool UnlockableQuizDataModel::IsExpired() const { return CommonHelper::GetCurrentServerTime() > GetExpireTime(); }

bool UnlockableQuizDataModel::HasCompleted() const {
  // Without the check for questions, a quiz that has none would count as completed, since 0 >= 0
  // holds.
  return !questions.empty() && GetAnswersCount() >= int(questions.size());
}

QuizAnswers UnlockableQuizDataModel::GetAnswers() const {
  QuizAnswers given;
  if (const UnlockableQuizProgress* progress = FindProgress())
    for (const int answer : progress->answers) given.push_back({.answer = answer});
  return given;
}

DateTime UnlockableQuizDataModel::GetExpireTime() const {
  const UnlockableQuizProgress* progress = FindProgress();
  return progress ? DateTime::FromPacked(progress->availableUntil) : DateTime();
}

bool IsActive(const UnlockableQuizProgress& progress) {
  return CommonHelper::GetCurrentServerTime() < DateTime::FromPacked(progress.availableUntil);
}

void SetAnswers(UnlockableQuizProgress& progress, const QuizAnswers& currentAnswers) {
  // Starts behind the answers already held and leaves those as they are: with 3 held and 6 given,
  // places 3 to 5 are added. A list that is no longer than what is held changes nothing.
  for (size_t place = progress.answers.size(); place < currentAnswers.size(); ++place)
    progress.answers.push_back(currentAnswers[place].answer);
}

}  // namespace vexmo::quizzes
