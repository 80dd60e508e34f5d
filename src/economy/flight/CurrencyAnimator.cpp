/*
 * Runs flights of currency from start to completion, and keeps the lists they need: an object for
 * each currency type asked for, and the targets in order of registration. Animate hands the flight
 * a promise, and Accompany waits for it or for the object's end before it calls the caller's
 * completion. Swipes are disabled while _flights is above zero.
 */
#include "economy/flight/CurrencyAnimator.h"

#include "economy/flight/CurrencyAnimationObject.h"
#include "economy/flight/CurrencyAnimationTarget.h"
#include "engine/canvas/Canvas.h"
#include "engine/core/Guarded.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

using services::CurrencyType;

namespace {

void DisableSwipes(bool disable) {
  services::Broadcaster::Publish(services::DisableSwipeManagerMessage{.Disable = disable});
}

}  // namespace

void CurrencyAnimator::Animate(CurrencyAnimationObject* object, CurrencyAnimationTarget* target, Vector2 start,
                               int amount, Action<> completion) {
  if (!object || !target) {
    Log::Error("Failed to animate reward, object or target is null.");
    return completion();
  }
  ++_flights;
  DisableSwipes(true);
  // The caller's completion stays with Accompany, so it doesn't depend on the object living until
  // the landing.
  const Promise<> ended;
  // A zero start stands for the centre of the canvas.
  object->Animate(*target, start == Vector2() ? WholeCanvas().Centre() : start, amount, [ended] { ended.Resolve(); });
  StartRoutine(Accompany(object, ended, std::move(completion)));
}

Routine CurrencyAnimator::Accompany(Ref<CurrencyAnimationObject> object, Promise<> ended, Action<> completion) {
  // An object that is destroyed or switched off can't resolve the promise any more, so that ends
  // the wait too.
  Until isOver([&] { return ended.IsResolved() || !object || !object->IsActiveAndEnabled(); });
  co_await isOver;
  Guarded(Origin("completion"), completion);
  // The count drops after the completion, so a flight started from there keeps swipes disabled
  // without a gap.
  if (--_flights == 0) DisableSwipes(false);
}

CurrencyAnimationObject* CurrencyAnimator::GetCurrencyObject(CurrencyType type) {
  // A reference into the map: the assignment below fills this slot. It stays empty after a
  // failure, so a later call tries again.
  Ref<CurrencyAnimationObject>& object = _objects[type];
  if (object) return object;
  const auto original = _templates.find(std::string(NameOf(type)));
  if (original == _templates.end()) {
    Log::Error("currencyObject type not defined.");
    return nullptr;
  }
  const ui::UISystem* views = ui::UISystem::Instance();
  if (!views || !views->RewardCanvas()) return nullptr;
  return object =
             Instantiate(*original->second, &views->RewardCanvas()->Object()).GetComponent<CurrencyAnimationObject>();
}

CurrencyAnimationTarget* CurrencyAnimator::GetLatestTarget(CurrencyType type) const {
  for (const auto& target : _latestTargets)
    if (target && target->GetCurrencyTargetType() == type) return target;
  return nullptr;
}

CurrencyAnimationTarget* CurrencyAnimator::GetTargetInFront(CurrencyType type) const {
  for (const auto& target : _latestTargets)
    if (target && target->GetCurrencyTargetType() == type && target->IsInFront()) return target;
  return nullptr;
}

void CurrencyAnimator::RegisterTargetAsLatest(CurrencyAnimationTarget& target) {
  // Taking it out first keeps a target from being listed twice: registering B in [A, B] gives [B,
  // A].
  UnregisterAsTarget(target);
  _latestTargets.insert(_latestTargets.begin(), target);
}

void CurrencyAnimator::UnregisterAsTarget(CurrencyAnimationTarget& target) {
  // References to destroyed targets are dropped on the way.
  std::erase_if(_latestTargets, [&](const auto& each) { return !each || each->IsTarget(target); });
}

const Register<CurrencyAnimator> registered;

}  // namespace vexmo::economy
