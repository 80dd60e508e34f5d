// The memory of the game after a round through every mode, and after a second one.
#include <benchmark/benchmark.h>

#include "bench/MeasuredGame.h"
#include "engine/data/Files.h"
#include "ui/system/UISystem.h"

namespace vexmo::bench {
namespace {

std::string StepsOfRound(int round) {
  return Files::Read(Folders::Assets() / fmt::format("../bench/modes-{}.steps", round));
}

void Rounds(benchmark::State& state) {
  Installation installation;
  MeasuredGame game(installation);
  game.Walk.Teach("end visit", [&](const walks::Step&) {
    ui::UISystem::Instance()->GoHome();
    game.Do("wait 2\ntap \"Home\"\nwait 2");
  });
  game.FramesPerPicture = 6;
  game.Do("skip until 14\ndo begin-at-home");
  Screen::Capture();  // the screen's own pixels count too
  for (auto _ : state) {
    game.Do(StepsOfRound(1));
    const double afterFirst = Megabytes();
    game.Do(StepsOfRound(2));
    state.counters["MB after a round"] = afterFirst;
    state.counters["second to first"] = Megabytes() / afterFirst;
  }
}
BENCHMARK(Rounds)->Iterations(1)->Repetitions(1)->Unit(benchmark::kSecond);  // another would find it all in memory

}  // namespace
}  // namespace vexmo::bench
