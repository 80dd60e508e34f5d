/*
 * Lays out a row of cards and moves the whole row, not the single cards, to bring one of them into
 * view. SetData places the cards and has to come before a spin, as the spins only animate what is
 * there. Both spins first go through BeginSpin, which clears what an earlier spin left behind.
 */
#include "duel/categories/CategoryCarousel.h"

#include "engine/core/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"

namespace vexmo::duel {

namespace {

constexpr float Overshoot = 0.25f;

}  // namespace

void CategoryCarousel::SetData(const Maps& maps, size_t offered, float step, const Action<>& onTap) {
  while (_cards.size() < maps.size()) _cards.emplace_back(Instantiate(*_cardTemplate, &Object()));
  // Cards from an earlier call are filled again, so a second deal creates none while the number of
  // maps stays the same.
  for (size_t place = 0; place < maps.size(); ++place) {
    _cards[place]->SetData(*maps[place], place == offered ? onTap : nullptr);
    _cards[place]->Transform().AnchoredPosition.x = step * place;
  }
  // Shifting the row back by the card's own offset puts it at the origin: with a step of 910 and
  // place 3, x is -2730.
  Transform().AnchoredPosition.x = -step * offered;
}

void CategoryCarousel::SpinCarousel(float startX, float targetX, Action<> onComplete) {
  BeginSpin();
  Tween::Alpha(*_canvasGroup, 1, 0.5).From(0);
  Transform().AnchoredPosition.x = startX / 2;

  // The listener is told first, then the cards around the offered one fade out and leave it alone.
  const auto stop = [this, onComplete] {
    onComplete();
    for (const auto& card : _cards)
      if (!card->IsTappable()) card->FadeTo(0, 0.3);
  };
  // The random parts let carousels that start together stop one after another.
  MoveTo(targetX, _animationLength + Random::Between(0, 0.4f))
      .Delay(_animationDelay + Random::Between(0, 0.2f))
      .Ease(Ease::OutBack.Overshooting(Overshoot))
      .OnComplete({this, stop});
}

void CategoryCarousel::SpinOutCarousel(float targetX) {
  BeginSpin();
  const double seconds = _animationLength / 2;
  Tween::Alpha(*_canvasGroup, 0, seconds * 0.3).Delay(seconds * 0.7);
  MoveTo(targetX, seconds).Delay(_animationDelay).Ease(Ease::InBack.Overshooting(Overshoot));
}

// Call this after SpinOutCarousel, whose BeginSpin would stop the fade that is started here.
void CategoryCarousel::Answer(bool isChosen) {
  if (!isChosen) return void(Tween::Alpha(*_canvasGroup, 0.5f, 0.1));
  for (const auto& card : _cards)
    if (card->IsTappable()) card->Lift();
}

// A tween still running would pull the row or its alpha elsewhere, and the cards that faded out at
// the last stop have to be seen again.
void CategoryCarousel::BeginSpin() {
  Tween::StopAllOf(Object());
  Tween::StopAllOf(*_canvasGroup);
  for (const auto& card : _cards) card->FadeTo(1, 0.1);
}

Tween CategoryCarousel::MoveTo(float x, double seconds) {
  return Tween::AnchoredPosition(Object(), Vector2{x, Transform().AnchoredPosition.y}, seconds);
}

const Register<CategoryCarousel> registered;

}  // namespace vexmo::duel
