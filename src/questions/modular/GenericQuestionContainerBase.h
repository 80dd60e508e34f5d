#pragma once

#include "questions/modular/AnswerModule.h"
#include "questions/modular/CardModule.h"
#include "questions/modular/ContinueModule.h"
#include "questions/modular/EndConditionModule.h"
#include "questions/modular/ScoringModule.h"
#include "questions/modular/TimerModule.h"

namespace vexmo::questions {

// Plays a short series of questions with exchangeable modules: the template "ModularQuestionBoard". It decides when the
// state changes; they decide what the player sees and hears of it.
class GenericQuestionContainerBase : public Component {
 public:
  Event<const QuestionData&> OnQuestionStateChanged;  // after the modules have heard

  // The first question played is the one after `firstQuestionIndex`.
  void Init(const std::string& roomId, int roundIndex, QuestionList questions, CategoryList categories,
            Action<GameEndData> endCallback, bool alwaysDownload = false, int firstQuestionIndex = -1);
  void StartGame() { SetState(QuestionContainerState::StartGame); }
  void OnAnswerButtonClick(int answerIndex);
  void OnAnswerSelected(int, int, const Action<>&) { OfferToContinue(); }  // answer, question, confirmation
  void Continue(const QuestionDataModel* nextQuestion = nullptr);

  QuestionContainerState State() const { return _currentState.State; }
  const QuestionData& CurrentState() const { return _currentState; }
  bool IsLastQuestion() const { return _questionCounter + 1 == int(_questions.size()); }
  std::optional<BaseCategoryDataModel> GetCategory(const QuestionDataModel& question) const;

  void Awake() override;

  static constexpr auto Fields() {
    using C = GenericQuestionContainerBase;
    return FieldTable(Field("answers", &C::_answerModule), Field("continue", &C::_continueModule),
                      Field("card", &C::_cardModule), Field("timer", &C::_timerModule),
                      Field("scoring", &C::_scoringModule), Field("endCondition", &C::_endConditionModule),
                      Field("extraModules", &C::_extraModules));
  }

 protected:
  // Without a question it completes at once.
  void NextGameState(const std::optional<QuestionDataModel>& next, Action<> onFlipStart, Action<> onFlipComplete);
  Routine NextGameStateRoutine(QuestionDataModel next, Action<> onFlipStart, Action<> onFlipComplete);
  void AnimateHideQuestion(bool nextCategoryFromBehind, Action<> onHidden);

  Ref<AnswerModule> _answerModule;
  Ref<ContinueModule> _continueModule;
  Ref<CardModule> _cardModule;
  Ref<TimerModule> _timerModule;
  Ref<ScoringModule> _scoringModule;
  Ref<EndConditionModule> _endConditionModule;
  std::vector<Ref<QuestionModule>> _extraModules;

 private:
  std::vector<QuestionModule*> Modules() const;  // those that hear of states, in the order in which they do
  void SetState(QuestionContainerState state);
  void OnTimeUp() { OnAnswerButtonClick(AnswerIndex::TimeOut); }
  void OfferToContinue();
  void PlayNext(const std::optional<QuestionDataModel>& next);
  void OnFlipComplete();

  QuestionList _questions;
  CategoryList _categoriesData;
  int _currentQuestionIndex = -1;
  int _questionCounter = -1;
  int _answerIndex = AnswerIndex::None;
  int _lastAnswerScore = 0;
  QuestionData _currentState;
  Action<GameEndData> _endCallback;
};

}  // namespace vexmo::questions
