// Twenty whole duels through the screens: the longest frame of the first, which shows each of them for the first
// time, and what the later ones add to the memory.
#include <benchmark/benchmark.h>

#include "bench/MeasuredGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::bench {
namespace {

void PlayDuel(MeasuredGame& game, bool isFirst) {
  const std::string opponentMoves = "wait for \"Their move\"\nserver do move Ben 2\ndo answer-round right wrong right";
  game.Do("do accept-duel Ben");
  for (int turn = 0; turn < 3; ++turn) {
    game.Do("do open-round right right wrong");
    if (isFirst && turn == 0) game.Do("tap \"Yes, please!\"");
    game.Do(opponentMoves);
  }
  game.Do("wait for MatchResultView\nwait 4\ntap MatchResultView/Close\nwait for no ClassicGameView\nwait 2");
  ui::UISystem::Instance()->GoHome();  // past any popup
  game.Do("wait 1");
}

void Duels(benchmark::State& state) {
  Installation installation;
  MeasuredGame game(installation);
  game.Do("do begin-at-home-as Ada\nas Ben multiplayer/refresh\nrestart\ndo arrive\nwait 5");
  for (auto _ : state) {
    game.LongestFrame = 0;
    PlayDuel(game, true);
    state.counters["longest frame, ms"] = game.LongestFrame;
    game.FramesPerPicture = 6;
    PlayDuel(game, false);
    const double afterTwo = Megabytes();
    for (int duel = 3; duel <= 20; ++duel) PlayDuel(game, false);
    state.counters["MB after 2"] = afterTwo;
    state.counters["memory, 20 to 2"] = Megabytes() / afterTwo;
  }
}
BENCHMARK(Duels)->Iterations(1)->Repetitions(1)->Unit(benchmark::kSecond);  // another would find it all in memory

}  // namespace
}  // namespace vexmo::bench
