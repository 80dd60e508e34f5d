/*
 * Turns the states of a question series into what the answer buttons do: hidden before the game,
 * animated in with a new question, open to input while playing, and locked once an answer is
 * chosen.
 */
#include "questions/modular/AnswerModule.h"

#include "account/CosmeticsData.h"
#include "engine/motion/Tween.h"

namespace vexmo::questions {

void AnswerModule::SetInteractable(bool interactable) {
  for (const auto& button : _answers->Buttons()) button->SetInteractable(interactable);
}

void AnswerModule::SetQuestion(const QuestionDataModel& question, const Action<int>& click) {
  _answers->SetQuestion(question, click);
}

void AnswerModule::RevealResults(int selectedIndex) {
  _answers->ShowResult(selectedIndex);
  _answers->SpeakResult(selectedIndex);
  // Takes the stored mark out before running it, so it shows with this result and not again with
  // the next.
  std::exchange(_markAnswer, nullptr)();
}

void AnswerModule::MarkUserAnswer(int answerIndex, const account::CosmeticsData& cosmetics, bool correct, float delay) {
  // Nothing is drawn yet. The lambda keeps its own copy of the cosmetics and looks the button up
  // only when the result is revealed; an index without a button is passed over.
  _markAnswer = {this, [=, this] {
                   if (auto* button = GetAnswerButtonByAnswerIndex(answerIndex))
                     button->MarkUserAnswer(cosmetics, correct, delay);
                 }};
}

void AnswerModule::AnimateShowAnswers(int alternatives, Action<> shown) {
  SetAnswerUIActive(true);
  _answers->AnimateIn(alternatives, std::move(shown));
}

void AnswerModule::Show() { FadeTo(1); }
void AnswerModule::Hide() { FadeTo(0); }

void AnswerModule::FadeTo(float alpha) {
  // Ends a fade still running, so that a quick Hide and Show don't both drive the same alpha.
  Tween::StopAllOf(_answers->Group());
  Tween::Alpha(_answers->Group(), alpha, 0.25);
}

void AnswerModule::OnStateChange(const QuestionData& data) {
  using enum QuestionContainerState;
  switch (data.State) {
    case PreGame:
      SetAnswerUIInteraction(false);
      return SetAnswerUIActive(false);
    case Playing:
      return SetAnswerUIInteraction(true);
    case AnswerSelected:
      // Input is shut off before the result is revealed.
      DisableAllButtons();
      SetAnswerUIInteraction(false);
      return RevealResults(data.LastAnswerIndex);
    case TransitionOut:
      return Hide();
    case TransitionIn:
      Show();
      return AnimateShowAnswers(AnswerIndex::Count);
    default:
      return;
  }
}

const Register<AnswerModule> registered;

}  // namespace vexmo::questions
