/*
 * Draws one mark: Init sizes it and leaves it blank, SetAnswered fades in the result, and Unmark
 * fades it out again.
 */
#include "events/modes/streak/StreakMark.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

void StreakMark::Init(bool active, int questionCount) {
  // 15 questions still get the first size, 16 the second.
  const float size = questionCount < 16 ? _sizeUnderSixteen : _sizeOverFifteen;
  Object().SetActive(active);
  Transform().SetSize({size, size});
  _mark->SetAlpha(0);
}

void StreakMark::SetAnswered(bool correct) {
  _mark->SetSprite(correct ? _correct : _wrong);
  Tween::Alpha(*_mark, 1, 0.2);
  Tween::PunchScale(Object(), {0.3f, 0.3f}, 0.3);
  // A right answer reaches this place, so the goal icon makes way for the result.
  if (correct) SetGoal(false, nullptr);
}

void StreakMark::Unmark() { Tween::Alpha(*_mark, 0, 0.2); }

void StreakMark::ShowIcon(Image& image, bool show, const SpriteRef& icon) {
  // Without a sprite the image stays off, even if it is asked for.
  image.Object().SetActive(show && icon);
  if (icon) image.SetSprite(icon);
}

const Register<StreakMark> registered;

}  // namespace vexmo::events
