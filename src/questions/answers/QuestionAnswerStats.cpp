/*
 * Fills a bar to an answer's share while the label rides along, at once or over two seconds. Both
 * ways end in showEnd, so the label finishes on the given percentage even where int(fill * 100)
 * fell short.
 */
#include "questions/answers/QuestionAnswerStats.h"

#include "engine/motion/Tween.h"

namespace vexmo::questions {

void QuestionAnswerStats::Show(int percentage, SpriteRef picture, bool animate) {
  Object().SetActive(true);
  Tween::StopAllOf(*this);
  _percentageComponent->SetAvatarSprite(std::move(picture));
  _barMask->SetActive(percentage > 0);

  const float target = float(percentage) / 100;
  const auto showEnd = [=, this] { ShowShare(percentage, target); };
  if (!animate || percentage <= 0) return showEnd();
  ShowShare(0, 0);
  Tween::Value(this, 0, target, 2, [this](float fill) { ShowShare(int(fill * 100), fill); })
      .Ease(Ease::InOutExpo)
      .Unscaled()
      .OnComplete({this, showEnd});
}

void QuestionAnswerStats::ShowShare(int percentage, float fill) {
  _bar->SetFillAmount(fill);
  _percentageComponent->Show(percentage);
  _percentageComponent->Transform().AnchoredPosition.x = GetPercentComponentPosX(fill);
}

float QuestionAnswerStats::GetPercentComponentPosX(float fraction) const {
  const float width = _barMask->Transform.Size().x;
  // Keeps the whole label on the bar: with a width of 400 and a label of 100 the reach is 150, so
  // a fraction of 0.9 gives 160 and is held to 150.
  const float reach = std::max(0.f, (width - _percentageComponent->Transform().Size().x) / 2);
  return std::clamp(width * (fraction - 0.5f), -reach, reach);
}

const Register<QuestionAnswerStats> registered;

}  // namespace vexmo::questions
