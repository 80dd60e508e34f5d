#pragma once

#include <map>

#include "engine/objects/ComponentClass.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::economy {

class CurrencyAnimationObject;
class CurrencyAnimationTarget;

// Knows where each currency lands, and keeps one animation object for it on the reward canvas.
class CurrencyAnimator : public Component {
 public:
  // The completion comes once, also when there is nothing to show or the scene goes meanwhile.
  void Animate(CurrencyAnimationObject* object, CurrencyAnimationTarget* target, Vector2 start, int amount,
               Action<> completion);
  CurrencyAnimationObject* GetCurrencyObject(services::CurrencyType type);

  CurrencyAnimationTarget* GetLatestTarget(services::CurrencyType type) const;
  CurrencyAnimationTarget* GetTargetInFront(services::CurrencyType type) const;  // none for who plays on meanwhile
  CurrencyAnimationTarget* GetOverlayTarget(services::CurrencyType) const { return nullptr; }  // the game has none
  void RegisterTargetAsLatest(CurrencyAnimationTarget& target);
  void UnregisterAsTarget(CurrencyAnimationTarget& target);

  static constexpr auto Fields() { return FieldTable(Field("templates", &CurrencyAnimator::_templates)); }

 private:
  Routine Accompany(Ref<CurrencyAnimationObject> object, Promise<> ended, Action<> completion);

  std::map<std::string, Ref<GameObject>> _templates;  // by the currency's name
  std::map<services::CurrencyType, Ref<CurrencyAnimationObject>> _objects;
  std::vector<Ref<CurrencyAnimationTarget>> _latestTargets;  // the latest first
  int _flights = 0;
};

}  // namespace vexmo::economy
