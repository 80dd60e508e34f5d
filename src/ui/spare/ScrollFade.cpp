/*
 * Shows the top shade while the list is touched and its position is below 1, and the bottom shade
 * while it is touched and above 0. Scroll events lead to ValueChanged, and so does LateUpdate once
 * the touch has ended with a shade still up. HandleEdge then starts a fade only where the wanted
 * state flips.
 */
#include "ui/spare/ScrollFade.h"

#include "engine/input/Input.h"
#include "ui/lists/ScrollerExtensions.h"

namespace vexmo::ui {

namespace {
bool IsTouched() { return Input::TouchCount() > 0 || Input::IsHeld(); }
}  // namespace

void ScrollFade::Start() {
  _scroller->Scroll().OnValueChanged.Add({this, &ScrollFade::ValueChanged});
  ScrollerExtensions::ScrollTo(*_scroller, 0, 0, 0);
  _topImage->SetAlpha(0);
  _bottomImage->SetAlpha(0);
  _topImage->Object().SetActive(_scrollFadeMode != ScrollFadeMode::Bottom);
  _bottomImage->Object().SetActive(_scrollFadeMode != ScrollFadeMode::Top);
}

void ScrollFade::OnDestroy() {
  if (_scroller) _scroller->Scroll().OnValueChanged.Remove({this, &ScrollFade::ValueChanged});
}

// The list may stand still when the player lets go.
void ScrollFade::LateUpdate() {
  // The position passed is a mere filler: without a touch both edges turn off whatever it holds.
  if ((_showingTopImage || _showingBottomImage) && !IsTouched()) ValueChanged({});
}

void ScrollFade::ValueChanged(Vector2 position) {
  const bool isTouched = IsTouched();
  if (_scrollFadeMode != ScrollFadeMode::Bottom) HandleEdge(*_topImage, _showingTopImage, isTouched && position.y < 1);
  if (_scrollFadeMode != ScrollFadeMode::Top)
    HandleEdge(*_bottomImage, _showingBottomImage, isTouched && position.y > 0);
  if (forceChildPriority) Object().MoveToFront();
}

void ScrollFade::HandleEdge(Image& image, bool& isShowing, bool isMoreBehind) {
  if (std::exchange(isShowing, isMoreBehind) == isMoreBehind) return;
  // A fade still running the other way would go on writing the same alpha.
  Tween::StopAllOf(image);
  isMoreBehind ? FadeIn(image) : FadeOut(image);
}

const Register<ScrollFade> registered;

}  // namespace vexmo::ui
