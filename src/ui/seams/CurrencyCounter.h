#pragma once

#include "engine/objects/Component.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::ui {

class UIViewController;

// How much the player has of one currency, with a way to the shop. The economy's counter is one.
class CurrencyCounter : public Component {
 public:
  virtual void Init(services::CurrencyType type, UIViewController* owner, bool shopButtonActive,
                    Action<services::CurrencyType> onPressed) = 0;
  void SwitchCurrency(services::CurrencyType type, UIViewController* owner, bool shopButtonActive,
                      Action<services::CurrencyType> onPressed) {
    Init(type, owner, shopButtonActive, std::move(onPressed));
  }
  virtual void TryUpdateCounter(bool animated, float duration, bool forceUpdate) = 0;
};

}  // namespace vexmo::ui
