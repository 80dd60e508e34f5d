#pragma once

#include "economy/currency/Buy.h"
#include "engine/canvas/Text.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

struct BoosterOffer {
  int freeCount = 0;
  std::vector<int> prices;     // of the first, second … paid use; without any it isn't for sale
  std::string trackingId;      // the reason for the coins
  std::string trackingIdFree;  // and for a free use
  Function<bool()> canUse;     // none: always
  Action<> onOver;             // it was tapped when it can't be used any more
};

// A swap or a continue: free a few times, then for rising prices, by a button elsewhere. The template "BoosterButton".
class BoosterButton : public Component {
 public:
  Action<int, int> OnBoosterUsed;  // the price paid, 0 for a free use, and the uses so far

  void Init(BoosterOffer offer);
  void Show();  // unless there is nothing to offer
  void Hide();
  bool IsOffered() const { return FreeUsesLeft() > 0 || !_offer.prices.empty(); }
  int UsedTimes() const { return _usedTimes; }
  int GetIncreasingPrice() const;
  void TryUseBooster() { economy::Buy(_use); }

  static constexpr auto Fields() {
    using B = BoosterButton;
    return FieldTable(Field("free", &B::_free), Field("freeText", &B::_freeText), Field("pay", &B::_pay),
                      Field("priceText", &B::_priceText));
  }
  static constexpr auto Methods() { return MethodTable(Method("TryUseBooster", &BoosterButton::TryUseBooster)); }

 private:
  int FreeUsesLeft() const { return _offer.freeCount - _usedTimes; }
  void UpdateOffer();
  void Use();

  Ref<ui::VXButton> _free, _pay;
  Ref<Text> _freeText, _priceText;
  BoosterOffer _offer;
  economy::Offer _use;  // the next one
  int _usedTimes = 0;
};

}  // namespace vexmo::solo
