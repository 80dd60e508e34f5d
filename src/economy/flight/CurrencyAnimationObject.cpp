/*
 * Pops icons out of a point, flies them onto a counter and reports when the slowest has landed.
 * Animate prepares the shared parts and starts a routine; that routine launches the icons, whose
 * tweens are chained by delays, and waits for the latest landing. Each flight carries its own
 * start, target and count, while overlapping flights share the overlay, the text, the spark and
 * _flights.
 */
#include "economy/flight/CurrencyAnimationObject.h"

#include "economy/flight/CurrencyAnimationTarget.h"
#include "services/audio/AudioManager.h"

namespace vexmo::economy {

Vector2 RandomDirection() {
  const Vector2 point = Random::InUnitDisc();
  // (0.3, 0.4) has length 0.5 and becomes (0.6, 0.8); a point next to the centre gives zero rather
  // than a division by almost nothing.
  return point.Length() > 1e-5f ? point * (1 / point.Length()) : Vector2();
}

// One of several icons takes the minimum time plus at most 0.1 s, so at most 0.5 s with the
// default 0.4.
float CurrencyAnimationObject::GetAnimateInDurationForIndex(int index, int count) const {
  if (count <= 1) return 0.6f;
  return _animateInMinTime + std::min((_animateInMaxTime - _animateInMinTime / count) * index, 0.1f);
}

float CurrencyAnimationObject::GetLastReachedTargetTime(int amount) const {
  const int count = std::min(amount, _fragmentMaxCount);
  return GetAnimateInDurationForIndex(count - 1, count) + _showTime + _animateToTargetTime;
}

void CurrencyAnimationObject::Animate(CurrencyAnimationTarget& target, Vector2 start, int amount, Action<> completion) {
  // A flight cut off by deactivation may have left its count behind, which would keep later
  // flights from clearing up.
  if (!Object().IsActive()) _flights = 0;
  Object().SetActive(true);
  Object().MoveToFront();
  if (!_disableBackgroundOverlay) _overlay->ShowOverlay(target);
  if (!_disableText && amount != 0) _overlayText->ShowAmount(amount);
  GameObject& icon = target.GetCurrencyTargetTransform();
  // The bounds are taken once, so the icons aim at where the counter stood at the start. An amount
  // of 250 sends ten icons by default.
  StartRoutine(DoFragmentAnimation({start, icon.Transform.WorldBounds(), icon, std::min(amount, _fragmentMaxCount)},
                                   std::move(completion)));
}

Routine CurrencyAnimationObject::DoFragmentAnimation(Flight flight, Action<> completion) {
  ++_flights;
  float landing = 0;
  for (int index = 0; index < flight.count; ++index) landing = std::max(landing, AnimateFragment(flight, index));
  if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(_collectedAudio, 0.4f);
  co_await Seconds{landing};

  // The last of overlapping flights clears up.
  if (--_flights == 0 && !_disableBackgroundOverlay) co_await _overlay->HideOverlay();
  // The completion may start another flight, so the count is tested again before the object is
  // switched off.
  completion();
  if (_flights == 0) Object().SetActive(false);
}

GameObject& CurrencyAnimationObject::InstantiateFragment(Vector2 start) {
  CurrencyAnimationFragment& fragment = Instantiate(*_fragmentTemplate, &Object());
  fragment.Init(_fragmentSprite);
  fragment.Transform().SetPosition(start);
  // The newest child would otherwise be drawn over the amount.
  _overlayText->Object().MoveToFront();
  return fragment.Object();
}

float CurrencyAnimationObject::AnimateFragment(const Flight& flight, int index) {
  constexpr float spread = 160, shrinkDelay = 0.1f, landingShare = 0.75f;
  GameObject& fragment = InstantiateFragment(flight.start);
  const float popIn = GetAnimateInDurationForIndex(index, flight.count);
  const float flying = _animateToTargetTime * Random::Between(0.5f, 1.1f);
  // For a target 80 wide and an icon 100 wide this is 0.75 * 80 / 100 = 0.6. The width is read
  // before the icon is scaled from 0, as it is the divisor.
  const float landingScale = landingShare * flight.target.width / fragment.Transform.WorldBounds().width;

  Tween::Scale(fragment, _animateInTargetScale, popIn).From(0).Ease(Ease::OutBack);
  if (flight.count > 1)
    Tween::LocalPosition(fragment, Vector2(fragment.Transform.LocalPosition()) + RandomDirection() * spread, popIn)
        .Ease(Ease::OutBack.Overshooting(0.55f));
  Tween::Scale(fragment, landingScale, flying).Ease(Ease::InOutCubic).Delay(popIn + shrinkDelay);
  Tween::Position(fragment, flight.target.Centre(), flying)
      .Ease(Ease::InOutCubic)
      .Delay(popIn + _showTime)
      .OnComplete({&fragment, [this, &fragment, flight] {
                     fragment.Destroy();
                     Land(flight);
                   }});
  return popIn + _showTime + flying;
}

void CurrencyAnimationObject::Land(const Flight& flight) {
  if (flight.icon) Tween::Scale(*flight.icon, 1, 0.12).From(1.2f);
  _spark->Transform().SetPosition(flight.target.Centre());
  _spark->Play();
}

const Register<CurrencyAnimationObject> registered;

}  // namespace vexmo::economy
