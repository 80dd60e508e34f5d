/*
 * Runs the random player with a seed and a number of steps, and prints on demand which views it
 * met.
 */
#include "walks/random/RandomPlayer.h"

namespace vexmo::walks {

namespace {

// random SEED STEPS [views]
void PlayAtRandom(Walk& walk, const Step& step) {
  RandomPlayer player(walk, uint64_t(step.Number(1)));
  player.Play(int(step.Number(2)));
  if (step.Has(3, "views")) fmt::print("{}", player.Views().Report());
  // Comes last, so that the report is printed even if errors make this fail.
  player.RefuseErrors();
}

const Steps registered([](Walk& walk) {
  walk.Teach("random", [&walk](const Step& step) { PlayAtRandom(walk, step); });
});

}  // namespace

}  // namespace vexmo::walks
