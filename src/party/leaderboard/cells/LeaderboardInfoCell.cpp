/*
 * Draws a leaderboard row that holds just a title: the base's Init calls UpdateUI, which copies
 * the title from the row's data, and then puts the content back in place.
 */
#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"
#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"

namespace vexmo::party {

class LeaderboardInfoCell : public PartyLeaderboardCellView<LeaderboardInfoCellData> {
 public:
  void UpdateUI() override { _titleText->Content = _data->Title; }

  static constexpr auto Fields() {
    return ExtendFields<PartyLeaderboardCellView>(Field("title", &LeaderboardInfoCell::_titleText));
  }

 private:
  Ref<Text> _titleText;
};

const Register<LeaderboardInfoCell> registered;

}  // namespace vexmo::party
