#pragma once

#include "engine/objects/Component.h"
#include "questions/models/CategoryDataModel.h"

namespace vexmo::questions {

enum class QuestionContainerState {
  PreGame,
  StartGame,
  Playing,
  AnswerSelected,
  AnswerDisplayed,
  AnswerCommitted,
  TransitionOut,
  TransitionIn,
  GameEnded
};

// How a series of questions stands at one change of its state.
struct QuestionData {
  int QuestionCounter = 0;
  int QuestionCount = 0;
  int QuestionLimit = -1;
  QuestionDataModel Question;
  std::optional<BaseCategoryDataModel> Category;
  QuestionContainerState PreviousState = QuestionContainerState::PreGame;
  QuestionContainerState State = QuestionContainerState::PreGame;
  int TotalScore = 0;
  int LastAnswerIndex = AnswerIndex::None;
  bool LastAnswerCorrect = false;
  int LastAnswerScore = 0;
  float LastAnswerTimeLeftNormalized = 1;

  bool IsLastQuestion() const { return QuestionCounter >= QuestionCount; }
};

// A part of the modular question view. It hears of every state and answers those that concern it.
class QuestionModule : public Component {
 public:
  virtual void Show() {}
  virtual void Hide() {}
  virtual void ResetModule() {}  // before each series
  virtual void OnStateChange(const QuestionData&) {}
};

}  // namespace vexmo::questions
