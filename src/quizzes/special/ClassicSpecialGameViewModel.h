/*
 * Declares the view model through which the duel's game screen runs a special quiz: it answers for
 * identity, tracking, ads, the card picture and what follows the game, working from the quiz's id.
 */
#pragma once

#include "duel/view/GameViewModel.h"

namespace vexmo::quizzes {

class SpecialQuizDataModel;

// Opens the duel's screen for a special quiz.
struct ClassicSpecialGameViewModel : duel::IGameViewModel {
  std::string QuizId;

  explicit ClassicSpecialGameViewModel(const SpecialQuizDataModel& quiz);

  duel::GameBehaviourType Type() const override { return duel::GameBehaviourType::ClassicSpecial; }
  bool IsValid() const override { return !QuizId.empty(); }
  std::string ToString() const override { return "[GameViewModel] Type:ClassicSpecial"; }
  const std::string& Id() const override { return QuizId; }
  std::string GetTrackingValue() const override { return "SpecialQuiz=" + QuizId; }

  std::unique_ptr<duel::IRoundManager> CreateRoundManager() override;
  void GiveUp(duel::ClassicGameViewController& screen) const override;
  // The implementation ignores isStepCompleted. Null means no ad.
  const char* GetAdPlacement(int nextRound, bool isStepCompleted) const override;

  std::string GetCardPicture() const override;
  void OnFinished(const duel::ClassicGameViewController& screen) const override;
  // Empty for a quiz that is unlockable or not cached.
  Action<> TopLists() const override;
};

}  // namespace vexmo::quizzes
