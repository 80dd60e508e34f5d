/*
 * Connects a question container to the card stack that shows category, question and picture. Most
 * methods pass straight through to the stack; the sequence for a new question lives in
 * NextGameStateRoutine, which the caller has to run as a routine.
 */
#pragma once

#include "questions/cards/CardStack.h"
#include "questions/modular/QuestionModule.h"

namespace vexmo::questions {

class CardModule : public QuestionModule {
 public:
  CardStack& Card() const { return *_card; }
  void SetAction(const Action<>& tap) { _card->SetTapAction(tap); }
  void SetQuestion(const QuestionDataModel& question, int index);
  void ShowHeader(const BaseCategoryDataModel& category) { _card->ShowHeader(category); }
  void SetImageQuestionTexture(const SpriteRef& picture) { _card->Back().SetPicture(picture); }
  void SetLoadingTextureUIEnabled(bool isOn, const std::string& text) { _card->SetLoadingText(isOn, text); }
  void ShowCategoryCard(Action<> onComplete = {}) { _card->ShowCategoryCard(std::move(onComplete)); }
  void AnimateHideQuestion(bool fromBehind, Action<> onHidden, const BaseCategoryDataModel* category, bool last);
  // Question, category and actions are taken by value because the routine suspends: its frame must
  // own them after the caller's objects are gone.
  Routine NextGameStateRoutine(QuestionDataModel question, int index, std::optional<BaseCategoryDataModel> category,
                               Action<> onFlipStart, Action<> onFlipComplete);

  void Awake() override { _card->Clear(); }
  void ResetModule() override;
  void OnStateChange(const QuestionData& data) override;

  static constexpr auto Fields() {
    using M = CardModule;
    return FieldTable(Field("card", &M::_card), Field("showQuestionNumber", &M::_showQuestionNumber),
                      Field("hideQuestionAnimationDelay", &M::_hideQuestionAnimationDelay));
  }

 private:
  Ref<CardStack> _card;
  // Applied in ResetModule, so a change shows only after the next reset.
  bool _showQuestionNumber = false;
  // Seconds between filling in the question and flipping the card.
  float _hideQuestionAnimationDelay = 0;
};

}  // namespace vexmo::questions
