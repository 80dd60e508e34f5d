#include "party/rewards/RewardAnimator.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "services/audio/GameSounds.h"

namespace vexmo::party {

const RegisterComponent<RewardAnimator> rewardAnimator("RewardAnimator");

namespace {

constexpr int MostIcons = 10;
constexpr float StrideLength = 192;  // a tenth of the screen's height: bursts and speeds are measured in these

Vector2 RandomDirection() {
  const Vector2 point = Random::InUnitDisc();
  return point.Length() > 0.00001f ? point * (1 / point.Length()) : Vector2{};
}

}  // namespace

void RewardAnimator::SetReward(const economy::PartyRewardItem& reward, int position, bool hasMultipleProducts) {
  _rewardsItems->SetReward(&reward, position, hasMultipleProducts);
  _rewardsItems->Object().SetActive(false);
}

float RewardAnimator::AnimateTo(GameObject& targetParent, int amount, RewardAnimationType type, float startScale,
                                Action<> finished) {
  if (type == RewardAnimationType::Multiple) StartRoutine(ShowAmount(amount));
  services::GameSounds::PlayArenaRewardTicketCollect(0.5f);
  float lastArrival = 0;
  for (int icon = 0; icon < std::min(amount, MostIcons); ++icon)
    lastArrival = std::max(lastArrival, Launch(targetParent, type, startScale));
  CallAfter(lastArrival, std::move(finished));
  return lastArrival;
}

Routine RewardAnimator::ShowAmount(int amount) {
  _text->Content = std::to_string(amount);
  _text->Object().SetActive(true);
  co_await Tween::Alpha(*_text, 1, 0.5).From(0).Ease(Ease::InOutCubic);
  co_await Tween::Alpha(*_text, 0, 0.5).Delay(0.25).Ease(Ease::InOutCubic);
  _text->Object().SetActive(false);
}

float RewardAnimator::Launch(GameObject& target, RewardAnimationType type, float startScale) {
  const bool isMultiple = type == RewardAnimationType::Multiple;
  const Vector2 start = {WholeCanvas().Centre().x, _rewardsItems->ActiveItem().Transform.Position().y};
  const Vector2 burst = isMultiple ? start + RandomDirection() * (0.9f * StrideLength) : start;
  const Vector2 end = target.Transform.Position();
  const float straightFlight = (end - burst).Length() / StrideLength * 0.2f;

  const float spawn = isMultiple ? Random::Between(0.4f, 0.7f) : 0.6f;
  const float flight = isMultiple ? straightFlight * Random::Between(0.3f, 0.7f) + 0.3f : straightFlight;
  const float departure = isMultiple ? spawn + 0.1f : 0.75f;

  GameObject& icon = Instantiate(_rewardsItems->ActiveItem(), &target, true);
  icon.MoveToBack();
  icon.Transform.SetPosition(start);
  Tween::Scale(icon, startScale, spawn).From(0).Ease(Ease::OutBack);
  Tween::Position(icon, burst, spawn).Ease(Ease::OutBack);
  Tween::Scale(icon, target.Transform.Scale.x * startScale, flight).Delay(spawn + 0.1).Ease(Ease::InOutCubic);
  Tween::Path(icon, {end}, flight).Delay(departure).Ease(Ease::InOutCubic).OnComplete({&icon, &GameObject::Destroy});
  return departure + flight;
}

}  // namespace vexmo::party
