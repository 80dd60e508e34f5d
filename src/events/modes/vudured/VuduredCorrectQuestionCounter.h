#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"

namespace vexmo::events {

// The right judgements of a run, which roll up, and its score.
class VuduredCorrectQuestionCounter : public Component {
 public:
  void Init(int questionCount, int targetScore);  // a target below 0 is none
  void AnimateCorrectAnswer(int correctCount, int score);

  static constexpr auto Fields() {
    using C = VuduredCorrectQuestionCounter;
    return FieldTable(Field("questionCount", &C::_questionCount), Field("correct", &C::_correctCount),
                      Field("incoming", &C::_correctCountAnimation), Field("score", &C::_score),
                      Field("animateUpBy", &C::_animateUpBy), Field("duration", &C::_animationDuration));
  }

 private:
  void ShowScore(int score);

  Ref<Text> _questionCount, _correctCount, _correctCountAnimation, _score;
  float _animateUpBy = 100;
  float _animationDuration = 0.4f;
  int _targetScore = -1;
  Tween _roll;
};

}  // namespace vexmo::events
