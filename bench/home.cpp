// What a rebuild of the home page costs with 10 duels and with 200, in the whole game: from the rooms to the filled
// cells in sight.
#include <benchmark/benchmark.h>

#include "engine/core/Random.h"
#include "engine/data/Folders.h"
#include "engine/objects/World.h"
#include "multiplayer/game/RefreshService.h"
#include "shell/home/HomeViewController.h"
#include "tests/support/WholeGame.h"

namespace vexmo::shell {

namespace {

void AddDuels(support::WholeGame& game, int64_t count) {
  for (int64_t number = 0; number < count; ++number) {
    const std::string rival = fmt::format("rival{}", number);
    game.server.Steer({"do", "as", rival, "friends/addFriend", "user.userId=@Grete"});  // opens the account
    game.server.Steer({"do", "invite", rival, "guest#1"});
    game.server.Steer({"do", "move", "guest#1", "2", rival});
    if (number % 3 != 0) game.server.Steer({"do", "move", rival, "1", "guest#1"});
  }
  multiplayer::RefreshService::Instance().Refresh(true);
  game.Pass(2);
}

void RebuildHomePage(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / ("vexmo-bench-" + Random::Guid());
  Folders::UseData(folder / "data");
  Folders::UseCache(folder / "cache");
  {
    support::WholeGame game;
    game.Do("do begin-at-home");
    AddDuels(game, state.range(0));
    HomeViewScroller& list = World::Get().Find<HomeViewController>()->Scroller();
    if (std::ssize(list.Games().MyTurn) + std::ssize(list.Games().TheirTurn) != state.range(0))
      state.SkipWithError("duels are missing");
    for (auto _ : state) {
      list.Init(list.GetModel());
      state.PauseTiming();
      game.walk.PassFrame();  // or what a rebuild destroys would pile up
      state.ResumeTiming();
    }
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(RebuildHomePage)->Arg(10)->Arg(200)->Iterations(200)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace vexmo::shell
