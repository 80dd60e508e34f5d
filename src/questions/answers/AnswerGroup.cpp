/*
 * Runs a question's answer buttons as one: deals out the answers, animates them in and out, and
 * shows and speaks the result. SetQuestion comes first, because it gives each button the answer
 * index by which ButtonOf finds it later; the place on screen says nothing after shuffling.
 */
#include "questions/answers/AnswerGroup.h"

#include <span>

#include "engine/core/Random.h"
#include "platform/ScreenReader.h"
#include "questions/PlayClip.h"
#include "services/audio/GameSounds.h"
#include "services/texts/Localisation.h"

namespace vexmo::questions {

using services::GameSounds;
using services::Localisation;

QuestionAnswerButton* AnswerGroup::ButtonOf(int answerIndex) const {
  for (const auto& button : _answers)
    if (button->AnswerIndex() == answerIndex) return button;
  return nullptr;
}

void AnswerGroup::SetQuestion(const QuestionDataModel& question, const Action<int>& click, int alternatives) {
  std::array order{0, 1, 2, 3};
  // Only the first answers are shuffled. With 2, places 0 and 1 get answers 0 and 1 in either
  // order, while 2 and 3 keep their own. The number must not exceed four.
  std::span offered = std::span(order).first(alternatives);
  Random::Shuffle(offered);
  for (size_t place = 0; place < std::min(order.size(), _answers.size()); ++place) {
    _answers[place]->Init(order[place], question.GetAnswerOptionByIndex(order[place]), click);
    // After Init, which stops the colour tweens that this starts.
    _answers[place]->SetAsDefault();
  }
}

void AnswerGroup::SetButtonsActive(bool active) {
  for (const auto& button : _answers) button->Object().SetActive(active);
}

void AnswerGroup::SetInteraction(bool active) {
  for (const auto& button : _answers) {
    button->SetInteractable(active);
    if (auto* spoken = button->AccessibleButton()) spoken->SetEnabled(active);
  }
}

void AnswerGroup::DisableAll() {
  for (const auto& button : _answers) button->Disable();
}

void AnswerGroup::AnimateIn(int alternatives, Action<> shown) {
  // Any number but 2 or 3 takes the clip for the full set.
  const ClipRef& clip = alternatives == 2   ? _animClipShowAnswersTwoAlternatives
                        : alternatives == 3 ? _animClipShowAnswersThreeAlternatives
                                            : _animClipShowAnswers;
  // Stops the player as a whole; Replay stops only the clip it is about to play.
  _animation->Stop();
  StartRoutine(PlayClip(_animation, clip, std::move(shown)));
}

void AnswerGroup::AnimateOut() { Replay(*_animation, _animClipHideAnswers); }

void AnswerGroup::ShowResult(int selectedAnswerIndex) {
  QuestionAnswerButton* selected = ButtonOf(selectedAnswerIndex);
  if (selected && selectedAnswerIndex == AnswerIndex::Correct) {
    GameSounds::PlayQuestionAnswerCorrect();
    return selected->SetAsCorrect();
  }
  // No button has the index, as after a time-out: the right answer gets just a frame and keeps its
  // state.
  if (!selected) {
    if (auto* missed = ButtonOf(AnswerIndex::Correct)) missed->SetAsMissed();
    return;
  }
  selected->SetAsWrong();
  GameSounds::PlayQuestionAnswerWrong();
  HighlightCorrect();
}

void AnswerGroup::HighlightCorrect() {
  QuestionAnswerButton* correct = ButtonOf(AnswerIndex::Correct);
  if (!correct) return;
  correct->FlashCorrectColor(0.2f);
  correct->SetAsCorrect();
}

void AnswerGroup::SpeakResult(int selectedAnswerIndex) const {
  auto& reader = platform::ScreenReader::Get();
  const QuestionAnswerButton* correct = ButtonOf(AnswerIndex::Correct);
  // Silent without a button for the right answer, even if the choice was right.
  if (!reader.IsActive() || !correct) return;
  reader.Speak(selectedAnswerIndex == AnswerIndex::Correct
                   ? Localisation::Text("GENERAL_CORRECT")
                   : Localisation::Text("accessibility_correct_anwer") + " " + correct->Text());
}

const Register<AnswerGroup> registered;

}  // namespace vexmo::questions
