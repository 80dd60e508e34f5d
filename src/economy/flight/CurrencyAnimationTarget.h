#pragma once

#include "engine/objects/ComponentClass.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::ui {
class UIViewController;
}

namespace vexmo::economy {

// Where flying currency lands. The one whose view showed last gets it.
class CurrencyAnimationTarget : public Component {
 public:
  virtual GameObject& GetCurrencyTargetTransform() const = 0;       // the icons fly onto it
  virtual GameObject& GetCurrencyHighlightedTransform() const = 0;  // lifted above the darkened screen
  virtual services::CurrencyType GetCurrencyTargetType() const = 0;

  void Init(ui::UIViewController* viewController);  // the first one stays
  void RegisterTargetAsLatest();
  bool IsTarget(const CurrencyAnimationTarget& other) const { return this == &other; }
  bool IsInFront() const;  // it can be seen where it is

  static constexpr auto Fields() {
    return FieldTable(
        Field("disableRegisterAsAnimationTarget", &CurrencyAnimationTarget::_disableRegisterAsAnimationTarget));
  }

 protected:
  virtual void OnViewControllerWillShow() { RegisterTargetAsLatest(); }

 private:
  Ref<ui::UIViewController> _viewController;
  bool _disableRegisterAsAnimationTarget = false;
};

}  // namespace vexmo::economy
