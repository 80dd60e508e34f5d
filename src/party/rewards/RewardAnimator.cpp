/*
 * Flies copies of a hidden reward icon to a target and calls back when the last one lands.
 * SetReward prepares the icon that Launch copies, so it has to come before AnimateTo.
 */
#include "party/rewards/RewardAnimator.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "services/audio/GameSounds.h"

namespace vexmo::party {

using economy::GiveRewardAnimator;

void RewardAnimator::SetReward(const economy::PartyRewardItem& reward, int position, bool hasMultipleProducts) {
  _rewardsItems->SetReward(&reward, position, hasMultipleProducts);
  // RewardDisplay::SetReward switches the slot on, so it has to be hidden again after each change.
  _rewardsItems->Object().SetActive(false);
}

float RewardAnimator::AnimateTo(GameObject& targetParent, int amount, RewardAnimationType type, float startScale,
                                Action<> finished) {
  if (type == RewardAnimationType::Multiple) StartRoutine(ShowAmount(amount));
  services::GameSounds::PlayArenaRewardTicketCollect(0.5f);
  float lastArrival = 0;
  // The copies are capped: an amount of 500 flies no more than MostCopies icons. With an amount of
  // 0 none flies, and the callback is still scheduled, after 0 s.
  for (int icon = 0; icon < std::min(amount, GiveRewardAnimator::MostCopies); ++icon)
    lastArrival = std::max(lastArrival, Launch(targetParent, type, startScale));
  CallAfter(lastArrival, std::move(finished));
  return lastArrival;
}

Routine RewardAnimator::ShowAmount(int amount) {
  _text->Content = std::to_string(amount);
  _text->Object().SetActive(true);
  co_await Tween::Alpha(*_text, 1, 0.5).From(0).Ease(Ease::InOutCubic);
  // Fade-in, pause and fade-out take 1.25 s together, however long the icons fly.
  co_await Tween::Alpha(*_text, 0, 0.5).Delay(0.25).Ease(Ease::InOutCubic);
  _text->Object().SetActive(false);
}

float RewardAnimator::Launch(GameObject& target, RewardAnimationType type, float startScale) {
  GameObject& icon = Instantiate(_rewardsItems->ActiveItem(), &target, true);
  // The flight starts in the middle of the canvas horizontally, but at the height of the hidden
  // icon.
  const Vector2 start = {WholeCanvas().Centre().x, _rewardsItems->ActiveItem().Transform.Position().y};
  return GiveRewardAnimator::FlyCopy(icon, type, startScale, target, start, 0.3f);
}

const Register<RewardAnimator> registered;

}  // namespace vexmo::party
