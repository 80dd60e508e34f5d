/*
 * Lays rewards out in the popup's slots and steers its two taps. Either Init brings its own kind
 * of item to Fill, which makes one Reward for each filled slot and notes whether a product is
 * among them. OnTap later reads that note to decide whether the unlocked text fades in, so Init
 * must come before the first tap.
 */
#include "solo/popups/RewardPopup.h"

#include "economy/claim/CurrencySpriteData.h"
#include "engine/core/Strings.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Template.h"
#include "services/texts/Localisation.h"

namespace vexmo::solo {

constexpr double TextFade = 0.4;

// Showing an item answers whether it is a product.
template <class Item, class Show>
void RewardPopup::Fill(const std::vector<Item>& items, Show show) {
  _hasAvatarReward = false;
  for (size_t index = 0; index < _slots.size(); ++index) {
    // With 3 slots and 2 items the third slot is hidden. Items beyond the slots aren't shown and
    // don't count towards _hasAvatarReward.
    _slots[index]->SetActive(index < items.size());
    if (index < items.size()) _hasAvatarReward |= show(Instantiate(*_rewardTemplate, _slots[index]), items[index]);
  }
  _unlockedText->SetAlpha(0);
  if (_mannequin) _mannequin->SetActive(_hasAvatarReward);
}

void RewardPopup::Init(const std::vector<SingleModeLevelRewardConfig>& rewards, int chapterNumber, int chapterCount) {
  _chapterText->Object().SetActive(chapterCount > 1);
  _chapterText->Content = FillIn(services::Localisation::Text("solo_mode_chapter"), {std::to_string(chapterNumber)});
  Fill(rewards, [](Reward& view, const SingleModeLevelRewardConfig& reward) {
    view.Init(reward);
    return reward.Type == RewardType::Product;
  });
}

void RewardPopup::Init(const std::vector<economy::PartyRewardItem>& items) {
  _chapterText->Object().SetActive(false);
  Fill(items, [](Reward& view, const economy::PartyRewardItem& item) {
    const bool isProduct = item.IsRewardType(economy::PartyRewardItemType::Product);
    // A product's id serves as the name of its sprite.
    if (isProduct)
      view.Init({.Icon = item.Id, .Amount = item.Amount});
    else if (const auto* currency = economy::CurrencySpriteDataSource::Instance().CurrencyDataFromType(item.RewardType))
      view.Init(currency->Sprite, item.Amount);
    else
      view.Init(nullptr, item.Amount);
    return isProduct;
  });
}

void RewardPopup::OnTap() {
  // The exchange lowers the flag as it reads it, so this branch runs once. Later taps do nothing
  // while the state is still "ShowReward".
  if (std::exchange(_isFirstTap, false)) {
    _states->Play("ShowReward");
    if (_hasAvatarReward) Tween::Alpha(*_unlockedText, 1, TextFade).Delay(TextFade);
  } else if (_states->CurrentState() != "ShowReward") {
    // The delayed fade-in may still be waiting and would work against the fade-out.
    Tween::StopAllOf(*_unlockedText);
    Tween::Alpha(*_unlockedText, 0, TextFade);
    PlayOutro();
  }
}

const Register<RewardPopup> registered;

}  // namespace vexmo::solo
