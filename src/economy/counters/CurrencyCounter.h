#pragma once

#include <map>

#include "economy/flight/CurrencyAnimationTarget.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::services {
struct CurrencyUpdatedMessage;
}

namespace vexmo::economy {

// The balance of one currency, perhaps with a way to the shop: the template "CurrencyCounter".
class CurrencyCounter : public CurrencyAnimationTarget {
 public:
  using CurrencyType = services::CurrencyType;

  // May be called again. Until the first call it shows the currency of its file, but nothing flies to it.
  void Init(CurrencyType type, ui::UIViewController* viewController, bool shopButtonActive = false,
            Action<CurrencyType> buttonCallback = {});
  void SwitchCurrency(CurrencyType type, ui::UIViewController* viewController, bool shopButtonActive = false,
                      Action<CurrencyType> buttonCallback = {}) {
    Init(type, viewController, shopButtonActive, std::move(buttonCallback));
  }

  // Forced, it shows the wallet's figure even while icons are on their way.
  void TryUpdateCounter(bool animated = false, float duration = 0, bool forceUpdate = false);
  void SetAmountText(std::optional<int> amount);
  void AnimateAddAmount(std::optional<int> from, std::optional<int> to, float duration);
  std::optional<int> CurrentBalance() const { return _currentBalance; }
  void SetCurrencyIcon(CurrencyType type);
  void OpenCurrencyShop() { _buttonCallback(_currentCurrencyType); }

  GameObject& GetCurrencyTargetTransform() const override { return _currencyIcon->Object(); }
  GameObject& GetCurrencyHighlightedTransform() const override { return Object(); }
  CurrencyType GetCurrencyTargetType() const override { return _currentCurrencyType; }

  void Start() override { Present(false); }

  static constexpr auto Fields() {
    using C = CurrencyCounter;
    return ExtendFields<CurrencyAnimationTarget>(
        Field("currency", &C::_currentCurrencyType), Field("amount", &C::_amountText), Field("icon", &C::_currencyIcon),
        Optional("iconAnimator", &C::_currencyIconAnim), Field("sprites", &C::_currencySprites),
        Optional("shopButton", &C::_shopButton), Optional("shopButtonArt", &C::_shopButtonArt));
  }

 protected:
  void OnViewControllerWillShow() override;

 private:
  void Present(bool forceUpdate);
  void SetCurrencyIconAnim();
  void OnCurrencyUpdated(const services::CurrencyUpdatedMessage& message);

  CurrencyType _currentCurrencyType = CurrencyType::Undefined;
  Ref<Text> _amountText;
  Ref<Image> _currencyIcon;
  Ref<vexmo::Animator> _currencyIconAnim;             // coins shine
  std::map<std::string, SpriteRef> _currencySprites;  // by the currency's name
  Ref<ui::VXButton> _shopButton;
  Ref<GameObject> _shopButtonArt;

  Action<CurrencyType> _buttonCallback;
  std::optional<int> _currentBalance;
  std::optional<int> _countingTo;
  Tween _counting;
};

class TicketCounter : public CurrencyCounter {};

// The two counters of a view.
class CurrencyCounters : public Component {
 public:
  Ref<CurrencyCounter> CoinCounter, TicketCounter;

  static constexpr auto Fields() {
    return FieldTable(Field("coins", &CurrencyCounters::CoinCounter),
                      Field("tickets", &CurrencyCounters::TicketCounter));
  }
};

}  // namespace vexmo::economy
