/*
 * Shows a marker for each question, as far as there are markers, and fills the next one at each
 * correct answer.
 */
#include "solo/widgets/SingleModeCorrectAnswerCounter.h"

#include "engine/motion/Tween.h"

namespace vexmo::solo {

void SingleModeCorrectAnswerCounter::Init(int questionCount) {
  _questionCount = questionCount;
  _next = 0;
  for (int index = 0; const auto& marker : _markers) {
    marker->Object().SetActive(index++ < questionCount);
    marker->SetState(SingleModeAnswerMarker::State::None);
  }
  if (_star) _star->SetActive(false);
  _canvasGroup->Alpha = 0;
}

void SingleModeCorrectAnswerCounter::AddCorrectAnswer(bool animate) {
  // _next counts on past the last marker, so with 5 markers and 7 questions the star still comes
  // at the seventh.
  if (_next < std::ssize(_markers)) _markers[_next]->SetState(SingleModeAnswerMarker::State::Correct, animate);
  if (++_next == _questionCount && _star) _star->SetActive(true);
}

void SingleModeCorrectAnswerCounter::FadeIn(float delay) { Tween::Alpha(*_canvasGroup, 1, 0.3).Delay(delay); }

const Register<SingleModeCorrectAnswerCounter> registered;

}  // namespace vexmo::solo
