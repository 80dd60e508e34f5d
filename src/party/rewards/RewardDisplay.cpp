/*
 * Fills one reward slot with an amount, an icon and, for medals, the icon of the event. A slot can
 * be filled again with another reward, so SetReward switches the slot and its icon on or off each
 * time.
 */
#include "party/rewards/RewardDisplay.h"

#include "economy/claim/CurrencySpriteData.h"
#include "engine/objects/ComponentClass.h"
#include "party/round/ShowCategoryBadge.h"
#include "questions/categories/CategorySpriteMap.h"

namespace vexmo::party {

using economy::PartyRewardItem;
using economy::PartyRewardItemType;

void RewardDisplay::SetReward(const PartyRewardItem* reward, int position, bool hasMultipleProducts) {
  // Set before the icon is looked up, so GetReward tells the type even when no icon is found.
  _reward = reward ? std::optional(reward->RewardType) : std::nullopt;
  Object().SetActive(reward != nullptr);
  if (!reward) return;

  _text->Content = std::to_string(reward->Amount);
  const auto* look = economy::CurrencySpriteDataSource::Instance().CurrencyDataFromType(reward->RewardType);
  _icon->Object().SetActive(look != nullptr);
  if (!look) return Log::Error("PartyReward item not defined, will display nothing.");

  // Index 0 gives the rare chest only if there are several products; a single product gets the
  // regular one.
  const SpriteRef& chest = position == 0 && hasMultipleProducts ? _rareChest : _regularChest;
  // A product shows a chest in place of its listed sprite, yet its type still needs an entry in
  // the source, or the icon stays hidden.
  _icon->SetSprite(reward->IsRewardType(PartyRewardItemType::Product) ? chest : look->Sprite);
  ShowEventIcon(*reward);
}

void RewardDisplay::ShowEventIcon(const PartyRewardItem& reward) {
  if (reward.IsBadge() && !reward.Map)
    Log::Error("PartyRewardItem.Map is null! Could not display the event icon on the badge.");
  const bool hasIcon = reward.IsBadge() && reward.Map;
  _badgeEventIconImage->Object().SetActive(hasIcon);
  if (hasIcon) ShowCategoryBadge(*_badgeEventIconImage, reward.Map);
}

const Register<RewardDisplay> registered;

}  // namespace vexmo::party
