#pragma once

#include "economy/rewards/PartyRewardItem.h"
#include "solo/popups/AnimatedPopup.h"
#include "solo/popups/Reward.h"

namespace vexmo::solo {

// A chest that the first tap opens and the second closes. It only shows: whoever opens it grants the rewards, also
// those for which it has no slot.
class RewardPopup : public AnimatedPopup {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  void Init(const std::vector<SingleModeLevelRewardConfig>& rewards, int chapterNumber, int chapterCount);
  void Init(const std::vector<economy::PartyRewardItem>& items);

  static constexpr auto Fields() {
    using P = RewardPopup;
    return ExtendFields<AnimatedPopup>(Field("slots", &P::_slots), Field("reward", &P::_rewardTemplate),
                                       Optional("mannequin", &P::_mannequin), Field("chapter", &P::_chapterText),
                                       Field("unlocked", &P::_unlockedText));
  }

 private:
  template <class Item, class Show>
  void Fill(const std::vector<Item>& items, Show show);
  void OnTap() override;

  std::vector<Ref<GameObject>> _slots;
  Ref<Reward> _rewardTemplate;
  Ref<GameObject> _mannequin;
  Ref<Text> _chapterText, _unlockedText;
  bool _isFirstTap = true;
  bool _hasAvatarReward = false;
};

}  // namespace vexmo::solo
