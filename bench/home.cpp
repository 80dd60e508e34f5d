// What a rebuild of the home page costs with 10 duels and with 200, in the whole game: from the rooms to the filled
// cells in sight. The two take turns, so that a busy machine slows both alike.
#include <benchmark/benchmark.h>

#include "bench/MeasuredGame.h"
#include "engine/objects/World.h"
#include "shell/home/HomeViewController.h"

namespace vexmo::bench {
namespace {

using Model = std::shared_ptr<shell::HomeViewModel>;
constexpr int Many = 200, Few = 10;

Model WithFewDuels(const shell::HomeViewModel& all) {
  const auto result = std::make_shared<multiplayer::RefreshResult>(*all.CurrentResult);
  result->Rooms.resize(Few);
  const auto model = std::make_shared<shell::HomeViewModel>(all);
  model->CurrentResult = result;
  return model;
}

// The median, in microseconds. The rooms are known by then, as all but one are after a move.
double TimeRebuilds(MeasuredGame& game, shell::HomeViewScroller& list, const Model& model) {
  std::vector<double> times;
  for (int rebuild = 0; rebuild < 21; ++rebuild) {
    const double start = Milliseconds();
    list.Init(model);
    times.push_back((Milliseconds() - start) * 1e3);
    game.Walk.PassFrame();  // or what a rebuild destroys would pile up
  }
  std::ranges::sort(times);
  return times[times.size() / 2];
}

void RebuildHomePage(benchmark::State& state) {
  Installation installation;
  MeasuredGame game(installation);
  game.FramesPerPicture = 1000;
  game.Do("do begin-at-home-as Ada");
  for (int number = 0; number < Many; ++number) game.Do(fmt::format("do duel-with rival{} Ada", number));
  game.Do("background 60\nwait 5");
  shell::HomeViewScroller& list = World::Get().Find<shell::HomeViewController>()->Scroller();
  if (std::ssize(list.Games().MyTurn) != Many) return state.SkipWithError("duels are missing");
  list.BringDuelsIntoSight();
  game.Do("wait 1");

  const Model many = list.GetModel(), few = WithFewDuels(*many);
  double withMany = 0, withFew = 0;
  for (auto _ : state) {
    withFew += TimeRebuilds(game, list, few);
    withMany += TimeRebuilds(game, list, many);
  }
  state.counters["10 duels, us"] = {withFew, benchmark::Counter::kAvgIterations};
  state.counters["200 to 10"] = withMany / withFew;
}
BENCHMARK(RebuildHomePage)->Iterations(10)->Repetitions(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace vexmo::bench
