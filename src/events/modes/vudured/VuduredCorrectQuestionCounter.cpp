/*
 * Shows the count of right answers and the score. For each right answer the incoming number pushes
 * the old one up, then the texts change roles back, and last the score fades out and in with its
 * new value.
 */
#include "events/modes/vudured/VuduredCorrectQuestionCounter.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

void VuduredCorrectQuestionCounter::Init(int questionCount, int targetScore) {
  _targetScore = targetScore;
  _questionCount->Content = fmt::format("{:02}", questionCount);
  _correctCount->Content = "00";
  ShowScore(0);
}

void VuduredCorrectQuestionCounter::ShowScore(int score) {
  const std::string target = std::to_string(_targetScore);
  // The score is padded to the target's width: 70 of 1500 reads 0070/1500. Without a target it
  // gets four digits.
  _score->Content =
      _targetScore < 0 ? fmt::format("{:04}", score) : fmt::format("{:0{}}/{}", score, target.size(), target);
}

void VuduredCorrectQuestionCounter::AnimateCorrectAnswer(int correctCount, int score) {
  // The positions read next have to be the resting ones, not those of a roll halfway.
  if (_roll.IsRunning()) _roll.Complete();
  const float rest = _correctCount->Transform().AnchoredPosition.y;
  const float below = _correctCountAnimation->Transform().AnchoredPosition.y;
  const auto showScore = [this, score] {
    ShowScore(score);
    Tween::Alpha(*_score, 1, 0.2);
  };
  // Runs after the roll: the main text takes over the new number and both return to their places,
  // so the next roll starts from the same layout.
  const auto settle = [this, rest, below, showScore] {
    _correctCount->Content = _correctCountAnimation->Content;
    _correctCount->Transform().AnchoredPosition.y = rest;
    _correctCountAnimation->Transform().AnchoredPosition.y = below;
    Tween::Alpha(*_score, 0, 0.2).OnComplete({this, showScore});
  };
  _correctCountAnimation->Content = fmt::format("{:02}", correctCount);
  _roll =
      Tween::Together({Tween::AnchoredPosition(_correctCount->Object(), OnlyY(rest + _animateUpBy), _animationDuration),
                       Tween::AnchoredPosition(_correctCountAnimation->Object(), OnlyY(rest), _animationDuration)})
          .OnComplete({this, settle});
}

const Register<VuduredCorrectQuestionCounter> registered;

}  // namespace vexmo::events
