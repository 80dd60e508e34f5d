#pragma once

#include "economy/rewards/PartyRewardItem.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::party {

// One reward as an icon with its amount: the template "RewardSlot".
class RewardDisplay : public Component {
 public:
  // Without a reward the slot is hidden. Of several products the one in the first slot is the rare one.
  void SetReward(const economy::PartyRewardItem* reward, int position, bool hasMultipleProducts);
  std::optional<economy::PartyRewardItemType> GetReward() const { return _reward; }
  void SetOffset(float offset) { _container->Transform.AnchoredPosition = {0, offset}; }
  void SetFontColor(const Colour& colour) { _text->SetColour(colour); }
  GameObject& GetContainer() const { return *_container; }
  GameObject& ActiveItem() const { return _icon->Object(); }

  static constexpr auto Fields() {
    using D = RewardDisplay;
    return FieldTable(Field("text", &D::_text), Field("icon", &D::_icon), Field("eventIcon", &D::_badgeEventIconImage),
                      Field("container", &D::_container), Field("regularChest", &D::_regularChest),
                      Field("rareChest", &D::_rareChest));
  }

 private:
  void ShowEventIcon(const economy::PartyRewardItem& reward);

  Ref<Text> _text;
  Ref<Image> _icon, _badgeEventIconImage;
  Ref<GameObject> _container;
  SpriteRef _regularChest, _rareChest;
  std::optional<economy::PartyRewardItemType> _reward;
};

}  // namespace vexmo::party
