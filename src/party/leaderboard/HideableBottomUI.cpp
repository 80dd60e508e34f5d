/*
 * Shows or hides the bar, either at once or by sliding it over its own height.
 */
#include "party/leaderboard/HideableBottomUI.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

void HideableBottomUI::SetStatus(bool hidden, bool animated, float bottomOffset) {
  // Ends a slide still under way, so that two don't pull at the same position.
  Tween::StopAllOf(Object());
  const TweenValue below = OnlyY(-Transform().Size().y);
  if (!animated) {
    Object().SetActive(!hidden);
    Transform().AnchoredPosition = {0, bottomOffset};
  } else if (hidden) {
    // Switched off only on arrival, so the slide stays visible.
    Tween::AnchoredPosition(Object(), below, 0.25).OnComplete({this, [this] { Object().SetActive(false); }});
  } else {
    Object().SetActive(true);
    Tween::AnchoredPosition(Object(), OnlyY(0), 0.5).From(below).Ease(Ease::OutBack);
  }
}

const Register<HideableBottomUI> registered;

}  // namespace vexmo::party
