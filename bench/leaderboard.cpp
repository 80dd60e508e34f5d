// A leaderboard of 5,000 players beside one of 50, scrolled up and down with the own row floating.
#include <benchmark/benchmark.h>

#include "bench/Scrolling.h"
#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "tests/support/MadeUpPlayers.h"

namespace vexmo::party {
namespace {

void ScrollLeaderboard(benchmark::State& state) {
  Screen::Open({"", 1080, 1920, true});
  const int count = int(state.range(0));
  const auto model = std::make_shared<PartyLeaderboardViewModel>();
  // The same middle number goes to the made-up players and to JumpToRow: 25 of 50, or 2,500 of
  // 5,000.
  model->LeaderboardData = std::make_shared<PartyEventLeaderboardData>(
      false, support::MadeUpPlayers(count, count / 2), std::vector<PartyRewardBundle>(), -1, nullptr, true);
  model->UseFloatingSelf = true;
  auto& board = Instantiate(*Templates::Named("LeaderboardList").GetComponent<PartyLeaderBoard>());
  // The board needs its model before it can jump to one of its rows.
  board.SetModel(model);
  board.JumpToRow(count / 2);

  bench::ScrollToAndFro(state, board.Scroller());
  EndProcess();
}
// 900 frames of 37 move the list by about 33,300 in all. Where a board is shorter than that,
// ScrollToAndFro turns at its ends.
BENCHMARK(ScrollLeaderboard)->Arg(50)->Arg(5000)->Iterations(900)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace vexmo::party
