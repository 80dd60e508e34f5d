/*
 * Shows a leaderboard of sixty made-up players and checks where its rows stand while it is
 * scrolled and while a climb is animated. Show puts a new model on the same board, so one test can
 * go through several standings. Entry indices count players, whereas merged indices also count
 * sub-headers; the board is addressed by the latter.
 */
#include <gmock/gmock.h>

#include "engine/objects/Template.h"
#include "party/leaderboard/LeaderboardAnimator.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "party/leaderboard/cells/PartyLeaderboardEntryCellView.h"
#include "tests/support/GameClient.h"
#include "tests/support/MadeUpPlayers.h"
#include "tests/support/Pass.h"

namespace vexmo::party {

namespace {

using economy::PartyRewardItemType;

class LeaderboardListTest : public testing::Test {
 protected:
  // Rewards for the first three places, and a sub-header above the places 11 to 20.
  std::shared_ptr<PartyEventLeaderboardData> Show(int localIndex, int forcedIndex, bool floats = false) {
    const std::vector<economy::PartyRewardItem> coins = {{PartyRewardItemType::Coins, 5}};
    const std::vector<PartyRewardBundle> rewards = {{coins, 0, 0}, {coins, 1, 1}, {coins, 2, 2}, {coins, 10, 19}};
    const auto model = std::make_shared<PartyLeaderboardViewModel>();
    // With localIndex as the real place, forcedIndex shows the player somewhere else, such as the
    // place before the game; -1 forces nothing.
    model->LeaderboardData = std::make_shared<PartyEventLeaderboardData>(false, support::MadeUpPlayers(60, localIndex),
                                                                         rewards, forcedIndex, nullptr, true);
    model->UseFloatingSelf = floats;
    _board.SetModel(model);
    return model->LeaderboardData;
  }
  void Pass(double seconds) { support::Pass(_game.clock, seconds, 1.0 / 30); }
  // The animation moves the Content child while the row itself stays in its slot, so the child is
  // what has to be measured.
  static float HeightOnScreen(const Component& row) { return row.Object().Find("Content")->Transform.Position().y; }

  support::GameClient _game{"http://127.0.0.1:1/api/", "Ada", Json::object()};
  PartyLeaderBoard& _board = Instantiate(*Templates::Named("LeaderboardList").GetComponent<PartyLeaderBoard>());
};

TEST_F(LeaderboardListTest, TheOwnRowWaitsAtTheEdgeItLeftBy) {
  Show(30, -1, true);
  for (const auto& [row, isAtTop, isAtBottom] : {std::tuple{0, false, true}, {31, false, false}, {60, true, false}}) {
    _board.JumpToRow(row);
    Pass(0);
    EXPECT_EQ(_board.Object().Find("FloatingTop")->IsActive(), isAtTop) << row;
    EXPECT_EQ(_board.Object().Find("FloatingBottom")->IsActive(), isAtBottom) << row;
  }
  // A local index of -1 means the player is not listed, so nothing may float.
  Show(-1, -1, true);
  Pass(0);
  EXPECT_FALSE(_board.Object().Find("FloatingTop")->IsActive());
}

// Nothing may jump when the final standings replace the animation.
TEST_F(LeaderboardListTest, AClimbEndsWhereTheFinalRowStands) {
  // A short climb, no move and a fall all take 2.75 seconds; the longer climbs take more.
  for (const auto& [from, to, seconds] :
       {std::tuple{59, 0, 6.75f}, {14, 8, 2.75f}, {45, 15, 4.75f}, {7, 7, 2.75f}, {4, 30, 2.75f}}) {
    SCOPED_TRACE(testing::Message() << from << " to " << to);
    // The list must start from the old place while the player already belongs at the new one. For
    // 14 to 8 the rows are 15 and 8, as just the first lies below the sub-header.
    const auto before = Show(to, from);
    const LeaderboardAnimationModel climb{
        1, from, 500, to, before->GetMergedIndexForEntryIndex(from), before->GetMergedIndexForEntryIndex(to)};
    bool isComplete = false;
    EXPECT_FLOAT_EQ(_board.GetComponent<LeaderboardAnimator>()->AnimateCell(climb,
                                                                            [&, to = to] {
                                                                              isComplete = true;
                                                                              Show(to, -1);
                                                                            }),
                    seconds);

    // The moving copy of the row is the board's last child once the animation has started.
    const Ref<GameObject> clone = _board.Object().Children().back();
    float landing = 0;
    for (int frame = 0; frame < 300 && !isComplete; ++frame) {
      // The copy is gone after the final step, so its position is read before each one. The last
      // reading is therefore one step short of the end, which the tolerance of 12 allows for.
      landing = clone->Transform.WorldBounds().Centre().y;
      Pass(0);
    }
    ASSERT_TRUE(isComplete);
    const ListCell* own = _board.Scroller().CellAt(climb.MergedPositionAfterGame);
    ASSERT_TRUE(own);
    EXPECT_NEAR(HeightOnScreen(*own), landing, 12);
    EXPECT_TRUE(own->Object().Find("Content")->IsActive());
    // A Ref turns false once its object is destroyed, so this shows that the copy was cleaned up.
    EXPECT_FALSE(clone);
  }
}

TEST_F(LeaderboardListTest, APassedRowDropsOverASubHeaderIntoTheGap) {
  const auto before = Show(9, 10);
  const int from = before->GetMergedIndexForEntryIndex(10), to = before->GetMergedIndexForEntryIndex(8);
  // With no callback the final standings never replace the list, so the shifted rows remain to be
  // measured.
  _board.GetComponent<LeaderboardAnimator>()->AnimateCell({1, 10, 500, 8, from, to}, {});
  Pass(3.2);

  // The two that were passed now fill the old place and the one above it.
  const auto rowAt = [&](int index) -> const Component& { return *_board.Scroller().CellAt(index); };
  // Entry 9 is row 9, the sub-header row 10 and entry 10 row 11. Row 9 thus has to skip the header
  // to reach row 11, row 8 moves down by one, and row 7 stays put.
  const int middle = before->GetMergedIndexForEntryIndex(9);
  EXPECT_NEAR(HeightOnScreen(rowAt(middle)), rowAt(from).Transform().WorldBounds().Centre().y, 1);
  EXPECT_LT(HeightOnScreen(rowAt(to)), rowAt(to).Transform().WorldBounds().Min().y);
  EXPECT_NEAR(HeightOnScreen(rowAt(to - 1)), rowAt(to - 1).Transform().WorldBounds().Centre().y, 1);
}

}  // namespace

}  // namespace vexmo::party
