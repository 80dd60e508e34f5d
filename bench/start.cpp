// A player with 50 duels comes back: the time until the home page shows them, and what it costs while it rests.
// This is the program's own loop on the real clock, drawing a window of 540 x 960 without a graphics driver.
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/Program.h"
#include "bench/MeasuredGame.h"
#include "engine/objects/World.h"
#include "shell/home/HomeViewController.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/system/UISystem.h"

namespace vexmo::bench {
namespace {

constexpr int DuelCount = 50;
constexpr double SettlingSeconds = 6, RestingSeconds = 30;

void PlayEarlierDays(Installation& installation) {
  MeasuredGame game(installation);
  game.FramesPerPicture = 1000;
  game.Do("arrivals on\ndo begin-at-home-as Ada\nwait for Host\nwait 3\ndo hear-greeting");
  for (int number = 0; number < DuelCount; ++number) game.Do(fmt::format("do duel-with rival{} Ada", number));
  game.Do("background 60\nwait 5");
}

// In a process of their own, which leaves this one as cold as a game that has just been started.
void LeaveDuelsBehind(Installation& installation) {
  const pid_t child = fork();
  if (child == 0) {
    PlayEarlierDays(installation);
    _exit(0);
  }
  int status = 0;
  if (waitpid(child, &status, 0) < 0 || status != 0) throw std::runtime_error("the duels couldn't be played");
}

struct ServerTime : ClockSource {
  int64_t shift = walks::ShiftToWalkStart();
  DateTime UtcNow() const override { return ClockSource::UtcNow().AddSeconds(double(shift) / 1000); }
};

class Visitor : public Component {
 public:
  Routine Visit(benchmark::State& state, double start, double usedBefore) {
    while (!IsAtHome()) co_await NextFrame();
    co_await EndOfFrame();
    state.counters["at home, ms"] = Milliseconds(CLOCK_MONOTONIC) - start;
    state.counters["of that at work, ms"] = Milliseconds() - usedBefore;

    co_await Seconds{SettlingSeconds};
    ui::UISystem::Instance()->GoHome();  // past the news
    co_await Seconds{SettlingSeconds};
    const double used = Milliseconds(CLOCK_PROCESS_CPUTIME_ID), now = Milliseconds(CLOCK_MONOTONIC);
    co_await Seconds{RestingSeconds};
    state.counters["at rest, % of a core"] =
        100 * (Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - used) / (Milliseconds(CLOCK_MONOTONIC) - now);
    Screen::Quit();
  }

 private:
  static bool IsAtHome() {
    const auto* home = World::Get().Find<shell::HomeViewController>();
    return home && std::ssize(home->Scroller().Games().MyTurn) == DuelCount &&
           !ui::LoadingIndicatorFullscreen::IsVisible();
  }
};

void ComeBack(benchmark::State& state) {
  ServerTime time;
  Installation installation;
  LeaveDuelsBehind(installation);
  setenv("SDL_VIDEODRIVER", "dummy", true);
  setenv("SDL_AUDIODRIVER", "dummy", true);
  for (auto _ : state) {
    const double start = Milliseconds(CLOCK_MONOTONIC), used = Milliseconds();
    app::Run({.width = 540, .height = 960}, "BaseSplashScene", [&] {
      Clock::Use(&time);
      installation.Connect();
      auto& visitor = GameObject::Make("Visitor").AddComponent<Visitor>();
      visitor.StartRoutine(visitor.Visit(state, start, used));
    });
  }
}
BENCHMARK(ComeBack)->Iterations(1)->Repetitions(1)->Unit(benchmark::kSecond);  // another would be warm

}  // namespace
}  // namespace vexmo::bench
