/*
 * Gives a question container one access point to a group of answer buttons, which does the actual
 * work. Buttons are addressed by answer index, not by their place on screen. State changes drive
 * the module, while a question and its click handler have to be handed over separately through
 * SetQuestion.
 */
#pragma once

#include "questions/answers/AnswerGroup.h"
#include "questions/modular/QuestionModule.h"

namespace vexmo::questions {

class AnswerModule : public QuestionModule {
 public:
  QuestionAnswerButton* GetCorrectAnswerButton() const { return GetAnswerButtonByAnswerIndex(AnswerIndex::Correct); }
  QuestionAnswerButton* GetAnswerButtonByAnswerIndex(int index) const { return _answers->ButtonOf(index); }

  void SetAnswerUIActive(bool active) { _answers->SetButtonsActive(active); }
  void SetAnswerUIInteraction(bool active) { _answers->SetInteraction(active); }  // also for the screen reader
  void SetInteractable(bool interactable);
  void DisableAllButtons() { _answers->DisableAll(); }
  void SetQuestion(const QuestionDataModel& question, const Action<int>& click);
  void RevealResults(int selectedIndex);
  // The player's face shows on that answer with the next result.
  void MarkUserAnswer(int answerIndex, const account::CosmeticsData& cosmetics, bool correct, float delay);
  void AnimateShowAnswers(int alternatives, Action<> shown = {});

  void Show() override;
  void Hide() override;
  void OnStateChange(const QuestionData& data) override;

  static constexpr auto Fields() { return FieldTable(Field("answers", &AnswerModule::_answers)); }

 private:
  void FadeTo(float alpha);

  Ref<AnswerGroup> _answers;
  // Waits here from MarkUserAnswer until RevealResults uses it up; a second call before then
  // replaces the first.
  Action<> _markAnswer;
};

}  // namespace vexmo::questions
