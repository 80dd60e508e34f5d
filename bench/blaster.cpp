// The largest chain: the largest board, full of bombs and rockets that set each other off. Nothing is drawn.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "solo/blaster/puzzle/Puzzle.h"
#include "solo/blaster/scene/BoardView.h"

namespace vexmo::solo {
namespace {

using Watch = std::chrono::steady_clock;

// Odd rows are the even ones moved on by one character, so the pattern runs diagonally across the
// board.
puzzle::Level FullOfBonuses() {
  puzzle::Level level{.moves = 1, .targets = {{puzzle::Kind::Red, 1}}};
  for (int row = 0; row < puzzle::Level::LongestSide; ++row) level.rows.push_back(row % 2 ? "|*-|*-|*-" : "*-|*-|*-|");
  return level;
}

void LargestChain(benchmark::State& state) {
  constexpr int frames = 120;
  ManualClock clock;
  // Game time moves by 1/60 second a frame however long the frame really takes, so the 120 frames
  // are two seconds of play on any machine. Watch measures the real time beside it.
  Clock::Use(&clock);
  const auto frame = [&clock] {
    clock.Advance(1 / 60.0);
    RunFrame();
  };
  double slowestFrames = 0;
  for (auto _ : state) {
    // The chain uses the board up, so each iteration gets a new one. Building it and letting it
    // fall into place isn't timed.
    state.PauseTiming();
    puzzle::Puzzle puzzle(FullOfBonuses(), 1);
    auto& board = Instantiate(*Templates::Named("PuzzleBoard").GetComponent<BoardView>());
    board.Build(puzzle.Board());
    board.DropIn(puzzle.Board());
    while (board.IsFalling()) frame();
    state.ResumeTiming();

    std::chrono::duration<double, std::milli> slowest{};
    for (int each = 0; each < frames; ++each) {
      const auto start = Watch::now();
      // Inside the timed span of the first frame, so that working out the whole chain counts
      // towards that frame.
      if (each == 0) board.StartRoutine(board.Play(puzzle.Use(puzzle::Boost::Hammer, {4, 4})));
      frame();
      slowest = std::max<decltype(slowest)>(slowest, Watch::now() - start);
    }
    slowestFrames += slowest.count();
    board.Object().DestroyAtOnce();
  }
  // The average over the iterations of each one's slowest frame, not the slowest of them all.
  state.counters["slowest_frame_ms"] = {slowestFrames, benchmark::Counter::kAvgIterations};  // the budget is 4
  EndProcess();
}
BENCHMARK(LargestChain)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace vexmo::solo
