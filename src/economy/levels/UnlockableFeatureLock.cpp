/*
 * Shows or hides the cover over a locked feature, and toggles a bubble with the needed level when
 * the cover is tapped.
 */
#include "economy/levels/UnlockableFeatureLock.h"

#include "economy/levels/UnlockManager.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::economy {

constexpr double BubbleSeconds = 3;

void UnlockableFeatureLock::Init(const std::string& featureName) {
  const auto feature = UnlockManager::GetUnlockableFeature(featureName);
  // A name that the configuration doesn't know counts as unlocked, so its cover is hidden.
  const bool isLocked = feature && !UnlockManager::IsFeatureUnlocked(feature->name);
  if (feature) {
    _unlockLevel = feature->unlocksAtLevel;
    _message->Content = FillIn(Terms::progression_feature_locked_message(), {std::to_string(_unlockLevel)});
  }
  _group->Alpha = isLocked ? 1 : 0;
  _group->Object().SetActive(isLocked);
}

void UnlockableFeatureLock::OnLockedClick() {
  if (_unlockLevel < 0) return;
  GameObject& bubble = _bubble->Object();
  bubble.SetActive(!bubble.IsActive());
  // Without this, a bubble opened at 0 s, closed at 1 s and reopened at 2 s would vanish at 3 s
  // instead of 5 s.
  _hide.Cancel();
  if (!bubble.IsActive()) return;
  _bubble->Play("Pop");
  _hide = CallAfter(BubbleSeconds, [&bubble] { bubble.SetActive(false); });
}

const Register<UnlockableFeatureLock> registered;

}  // namespace vexmo::economy
