/*
 * Draws the row that announces a bundle and the places that win it. The base's Init calls
 * UpdateUI, which picks one of two looks, fills the rewards and writes the place or range of
 * places. Places in the data count from 0 and are shown from 1.
 */
#include "engine/objects/ComponentClass.h"
#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"
#include "party/rewards/RewardDisplayController.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::party {

using ui::PositionTextHelper;

// Stands above the places that win a bundle.
class PartyLeaderboardRewardCellView : public PartyLeaderboardCellView<ListDataPartyReward> {
 public:
  struct Look {
    Colour Ground, Position, Rewards;

    static constexpr auto Fields() {
      using L = Look;
      return FieldTable(Field("ground", &L::Ground), Field("position", &L::Position), Field("rewards", &L::Rewards));
    }
  };

  void UpdateUI() override {
    constexpr int topPlaces = 4;
    const PartyLeaderboardRewardCellData& row = *_data->Data;
    const bool isOnePlace = row.GetFromPos() == row.GetToPos();
    // The top look is for a bundle that goes to one place among the first four. From 3 to 3 gets
    // it and reads as place 4; from 4 to 4 doesn't, and neither does the range from 0 to 2.
    const Look& look = isOnePlace && row.GetFromPos() < topPlaces ? _topLook : _regularLook;
    _rewardsController->UpdateDisplays(row.GetItems());
    _rewardsController->SetFontColor(look.Rewards);
    _backgroundImage->SetColour(look.Ground);
    _positionsText->SetColour(look.Position);
    _positionsText->Content = PositionTextHelper::GetPositionString(row.GetFromPos() + 1);
    // A range names both ends: from 4 to 9 joins the strings for places 5 and 10.
    if (!isOnePlace) _positionsText->Content += " - " + PositionTextHelper::GetPositionString(row.GetToPos() + 1);
  }

  static constexpr auto Fields() {
    using V = PartyLeaderboardRewardCellView;
    return ExtendFields<PartyLeaderboardCellView>(
        Field("rewards", &V::_rewardsController), Field("positions", &V::_positionsText),
        Field("ground", &V::_backgroundImage), Field("topLook", &V::_topLook), Field("regularLook", &V::_regularLook));
  }

 private:
  Ref<RewardDisplayController> _rewardsController;
  Ref<Text> _positionsText;
  Ref<Image> _backgroundImage;
  Look _topLook, _regularLook;
};

const Register<PartyLeaderboardRewardCellView> registered;

}  // namespace vexmo::party
