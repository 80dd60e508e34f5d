/*
 * Runs one container of a strip: it hands card data to the view, passes taps on to the card and
 * animates entering, moving and leaving. The strip's owner decides when each happens and learns of
 * the end through the given actions.
 */
#include "shell/carousel/strip/DynamicScrollItemContainer.h"

#include "engine/objects/Template.h"

namespace vexmo::shell {
namespace {

constexpr double HideSeconds = 0.15;

}  // namespace

void DynamicScrollItemContainer::Awake() { _button->OnClick.Add({this, &DynamicScrollItemContainer::OnClick}); }

void DynamicScrollItemContainer::Init(const std::shared_ptr<DynamicScrollContentItemData>& data) {
  _data = data;
  _data->Button = _button;
  // The view is made from the first card's template; later data only refreshes it.
  if (!_content) _content = &Instantiate(*data->Template, _container);
  _content->Show(data);
}

void DynamicScrollItemContainer::FadeIn(double duration, double delay, Action<> finished) {
  // An older fade would otherwise go on pulling at the same alpha.
  _fadeTweener.Stop();
  SetAlpha(0);
  _canvasGroup->TakesTouches = true;
  _fadeTweener = Tween::Alpha(*_canvasGroup, 1, duration).Delay(delay).OnComplete(std::move(finished));
}

void DynamicScrollItemContainer::Move(const Vector2& to, double duration) {
  _moveTweener.Stop();
  _moveTweener = Tween::AnchoredPosition(Object(), to, duration).Ease(Ease::OutBack.Overshooting(1));
}

void DynamicScrollItemContainer::AnimateHideContainer(Action<> finished) {
  // Marks the container first, so that a refresh during the animation neither reuses it nor
  // removes it twice.
  _isLeaving = true;
  _canvasGroup->TakesTouches = false;
  _fadeTweener.Stop();
  Tween::Alpha(*_canvasGroup, 0, HideSeconds);
  Tween::Scale(*_container, 0, HideSeconds).Ease(Ease::InCubic).OnComplete(std::move(finished));
}

void DynamicScrollItemContainer::OnClick() {
  const auto data = _data;  // the tap may refresh the strip
  data->OnClick();
}

const Register<DynamicScrollItemContainer> registered;

}  // namespace vexmo::shell
