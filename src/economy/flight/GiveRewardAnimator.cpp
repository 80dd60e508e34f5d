/*
 * Pops copies of an icon out of a point and sends them to a target, with times that grow with the
 * distance. AnimateTo makes the copies and takes the earliest landing that FlyCopy answers, which
 * sets when the caller is told.
 */
#include "economy/flight/GiveRewardAnimator.h"

#include "economy/flight/CurrencyAnimationObject.h"
#include "services/audio/GameSounds.h"

namespace vexmo::economy {

namespace {

constexpr float Stride = 192;  // distances are reckoned in tenths of the screen's height

}  // namespace

float GiveRewardAnimator::FlyCopy(GameObject& copy, RewardAnimationType type, float startScale,
                                  const GameObject& target, Vector2 start, float leastShare) {
  const bool isMultiple = type == RewardAnimationType::Multiple;
  const Vector2 goal = target.Transform.Position();
  const Vector2 scatter = isMultiple ? start + RandomDirection() * (0.9f * Stride) : start;
  const float distance = (goal - scatter).Length() / Stride;
  const float scaleIn = isMultiple ? Random::Between(0.4f, 0.7f) : 0.6f;
  // For a goal 960 away the distance is 5: a single copy flies for 0.2 * 5 = 1 s, and one of many
  // with a share of 0.5 for 0.2 * 0.5 * 5 + 0.3 = 0.8 s.
  const float flying = isMultiple ? 0.2f * Random::Between(leastShare, 0.7f) * distance + 0.3f : 0.2f * distance;
  const float delay = isMultiple ? scaleIn + 0.1f : 0.75f;

  copy.Transform.SetPosition(start);
  copy.SetActive(true);
  copy.MoveToBack();
  Tween::Scale(copy, startScale, scaleIn).From(0).Ease(Ease::OutBack);
  if (isMultiple) Tween::Position(copy, scatter, scaleIn).Ease(Ease::OutBack);
  Tween::Scale(copy, target.Transform.Scale * startScale, flying).Ease(Ease::InOutCubic).Delay(scaleIn + 0.1f);
  Tween::Path(copy, {goal}, flying).Ease(Ease::InOutCubic).Delay(delay).OnComplete({&copy, &GameObject::Destroy});
  // The single copy of that example lands at 0.75 + 1 = 1.75 s.
  return delay + flying;
}

void GiveRewardAnimator::AnimateTo(const GameObject& iconTemplate, int amount, float startScale, GameObject& target,
                                   const GameObject& startPoint, Action<> finished) {
  services::GameSounds::PlayArenaRewardTicketCollect(0.5f);
  const auto type = amount > 1 ? RewardAnimationType::Multiple : RewardAnimationType::Single;
  // Stays empty when the amount is zero or less; `finished` then comes after one second, though
  // nothing flew.
  std::optional<float> earliest;
  for (int copy = 0; copy < std::min(amount, MostCopies); ++copy) {
    const float landing =
        FlyCopy(Instantiate(iconTemplate, &target), type, startScale, target, startPoint.Transform.Position(), 0.2f);
    // Slower copies may still be in the air when `finished` comes, as the first landing counts.
    earliest = std::min(earliest.value_or(landing), landing);
  }
  DelayedCall::After(earliest.value_or(0) + 1, std::move(finished));
}

const Register<GiveRewardAnimator> registered;

}  // namespace vexmo::economy
