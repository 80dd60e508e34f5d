#pragma once

#include "quizzes/special/SpecialQuizDataModel.h"

namespace vexmo::quizzes {

// A special quiz that a level opens for a while. Its answers and its end stand in the player's private document.
class UnlockableQuizDataModel : public SpecialQuizDataModel {
 public:
  explicit UnlockableQuizDataModel(const SpecialQuizDataModel& quiz) : SpecialQuizDataModel(quiz) {}

  // None while the quiz is locked. Not to be kept: every merge replaces the document.
  account::UnlockableQuizProgress* FindProgress() const;

  int GetAnswersCount() const override { return int(GetAnswers().size()); }
  bool IsAvailable() const override;
  bool IsExpired() const override;
  bool HasCompleted() const override;
  QuizAnswers GetAnswers() const override;
  DateTime GetExpireTime() const override;
};

bool IsActive(const account::UnlockableQuizProgress& progress);
// Adds those that it doesn't hold yet; the caller saves the document.
void SetAnswers(account::UnlockableQuizProgress& progress, const QuizAnswers& currentAnswers);

}  // namespace vexmo::quizzes
