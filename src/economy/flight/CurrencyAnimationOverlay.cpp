/*
 * Fades a dark background in and out, and moves counters to a parent above it for that time.
 * ShowOverlay notes where a counter came from, and PutBack restores it once the fade-out completes
 * or the component is disabled.
 */
#include "economy/flight/CurrencyAnimationOverlay.h"

#include "economy/flight/CurrencyAnimationTarget.h"

namespace vexmo::economy {

void CurrencyAnimationOverlay::ShowOverlay(const CurrencyAnimationTarget& target) {
  GameObject& object = target.GetCurrencyHighlightedTransform();
  // A second flight to a lifted counter must not note its place again, or PutBack would return it
  // to the overlay.
  if (!object.GetComponentInParents<CurrencyAnimationOverlay>()) {
    const RectTransform& place = object.Transform;
    _lifted.push_back({object, object.Parent(), object.SiblingIndex(), place.AnchoredPosition, place.SizeDelta,
                       place.Scale, place.Rotation});
    object.SetParent(_liftedParent, true);
  }
  _fade.Stop();
  _fade = Tween::Alpha(*_overlayBackground, _maxAlpha, _fadeDuration);
}

Tween CurrencyAnimationOverlay::HideOverlay() {
  _fade.Stop();
  return _fade =
             Tween::Alpha(*_overlayBackground, 0, _fadeDuration).OnComplete({this, &CurrencyAnimationOverlay::PutBack});
}

// A counter ends with the view that it was lifted from.
void CurrencyAnimationOverlay::Update() {
  for (const Lifted& lifted : _lifted)
    if (lifted.object && !lifted.parent) lifted.object->Destroy();
}

void CurrencyAnimationOverlay::PutBack() {
  Update();
  // The list is emptied first, so a further call finds nothing to put back.
  for (const Lifted& lifted : std::exchange(_lifted, {})) {
    if (!lifted.object || !lifted.parent) continue;
    lifted.object->SetParent(lifted.parent);
    lifted.object->SetSiblingIndex(lifted.siblingIndex);
    RectTransform& place = lifted.object->Transform;
    // The layout values are relative to the parent, so they follow the change of parent.
    place.AnchoredPosition = lifted.position;
    place.SizeDelta = lifted.sizeDelta;
    place.Scale = lifted.scale;
    place.Rotation = lifted.rotation;
  }
}

const Register<CurrencyAnimationOverlay> registered;

}  // namespace vexmo::economy
