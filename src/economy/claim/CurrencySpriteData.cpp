/*
 * Finds the look of a reward by its type, with a product's own art going first.
 */
#include "economy/claim/CurrencySpriteData.h"

namespace vexmo::economy {

// The result points into the table, so it holds only while the vector is unchanged. Of two rows
// with one type, the first is found.
const CurrencySpriteData* FindCurrencyData(const std::vector<CurrencySpriteData>& table, PartyRewardItemType type) {
  const auto found = std::ranges::find(table, type, &CurrencySpriteData::Type);
  return found == table.end() ? nullptr : &*found;
}

SpriteRef GetSpriteForItem(const std::vector<CurrencySpriteData>& table, const PartyRewardItem& item) {
  if (item.IsRewardType(PartyRewardItemType::Product) && Sprite::Exists(item.Id)) return Sprite::Named(item.Id);
  const CurrencySpriteData* data = FindCurrencyData(table, item.RewardType);
  return data ? data->Sprite : nullptr;
}

CurrencySpriteDataSource& CurrencySpriteDataSource::Instance() {
  return Assets::Named<CurrencySpriteDataSource>("CurrencySpriteDataSource");
}

const Register<CurrencySpriteDataSource> registered;

}  // namespace vexmo::economy
