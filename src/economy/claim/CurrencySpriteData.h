#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "economy/rewards/PartyRewardItem.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::economy {

// How a kind of reward looks, and where it flies to.
struct CurrencySpriteData {
  PartyRewardItemType Type{};
  SpriteRef Sprite;
  Ref<economy::CurrencyCounter> CurrencyCounter;  // may be none

  static constexpr auto Fields() {
    using D = CurrencySpriteData;
    return FieldTable(Field("type", &D::Type), Field("sprite", &D::Sprite), Optional("counter", &D::CurrencyCounter));
  }
};

const CurrencySpriteData* FindCurrencyData(const std::vector<CurrencySpriteData>& table, PartyRewardItemType type);
// A product's is the art of its name. None when there is none.
SpriteRef GetSpriteForItem(const std::vector<CurrencySpriteData>& table, const PartyRewardItem& item);

// The pictures of rewards, for views without a table of their own.
class CurrencySpriteDataSource : public DataAsset {
 public:
  static CurrencySpriteDataSource& Instance();

  const CurrencySpriteData* CurrencyDataFromType(PartyRewardItemType type) const {
    return FindCurrencyData(_currencyData, type);
  }

  static constexpr auto Fields() { return FieldTable(Field("currencies", &CurrencySpriteDataSource::_currencyData)); }

 private:
  std::vector<CurrencySpriteData> _currencyData;
};

}  // namespace vexmo::economy
