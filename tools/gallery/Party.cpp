/*
 * Fills three party widgets with made-up values as soon as the view starts, so they can be looked
 * at without a party being played. Nothing is fetched, and nothing changes afterwards from here.
 */
#include "party/spare/BadgesScrollView.h"
#include "party/spare/PartyCategoryBadgeController.h"
#include "party/spare/PartyEventTopRewards.h"

namespace vexmo::gallery {
namespace {

using namespace party;

// The party's widgets that none of its screens uses.
class GalleryParty : public Component {
 public:
  void Start() override {
    using enum economy::PartyRewardItemType;
    _badge->SetSprite(Sprite::Named("ArenaBadges/9"));
    // Both ends are in level 2, so the bar only grows, from 0.5 to 0.9, and no level is gained.
    _badge->AnimateProgress({.oldLevel = 2, .oldLevelProgress = 0.5f, .newLevel = 2, .newLevelProgress = 0.9f}, {},
                            0.5f);
    // Two rewards: the first holds two items, 50 coins and 200 XP, the second just 5 tickets.
    _rewards->SetRewards({{.Items = {{Coins, 50}, {XP, 200}}}, {.Items = {{Tickets, 5}}}});
    // "Geography" is given without counts, which shows a category that has no medals yet.
    const PartyProgressions medals{{"9", "Inventions", {0, 2, 1}}, {"19", "Technology", {1, 0, 0}}, {"5", "Geography"}};
    _medals->Init(std::make_shared<BadgesViewModel>(medals, false));
  }

  static constexpr auto Fields() {
    using G = GalleryParty;
    return FieldTable(Field("badge", &G::_badge), Field("rewards", &G::_rewards), Field("medals", &G::_medals));
  }

 private:
  Ref<PartyCategoryBadgeController> _badge;
  Ref<PartyEventTopRewards> _rewards;
  Ref<BadgesScrollView> _medals;
};

}  // namespace

const Register<GalleryParty> registered;

}  // namespace vexmo::gallery
