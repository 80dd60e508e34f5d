// Twenty whole duels through the screens, against a server in a thread. A walk doesn't draw, so a frame's processor
// time is all that it spends outside drawing, and the walk's search for its next target on top.
#include <benchmark/benchmark.h>
#include <time.h>

#include "app/Neighbours.h"
#include "app/walk/Walk.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "platform/Device.h"
#include "server/core/Server.h"
#include "ui/system/UISystem.h"

namespace vexmo {
namespace {

class FrameWatch : public Component {
 public:
  double LongestMilliseconds = 0;

  void Update() override {
    timespec used;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
    const double now = used.tv_sec * 1e3 + used.tv_nsec / 1e6;
    LongestMilliseconds = std::max(LongestMilliseconds, now - _last.value_or(now));
    _last = now;
  }

 private:
  std::optional<double> _last;
};

void PlayDuel(app::Walk& walk, bool isFirst) {
  const std::string opponentMoves = "wait for \"Their move\"\nserver do move Ben 2\ndo answer-round right wrong right";
  walk.Do("do accept-duel Ben");
  for (int turn = 0; turn < 3; ++turn) {
    walk.Do("do open-round right right wrong");
    if (isFirst && turn == 0) walk.Do("tap \"Yes, please!\"");
    walk.Do(opponentMoves);
  }
  walk.Do("wait for MatchResultView\nwait 4\ntap MatchResultView/Close\nwait for no ClassicGameView\nwait 2");
  ui::UISystem::Instance()->GoHome();  // past any popup
  walk.PassTime(1);
}

void Duels(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / "vexmo-bench-duel";
  Files::Delete(folder);
  Folders::UseData(folder);
  Folders::UseCache(folder / "cache");
  server::Server server({.folder = folder / "server"});
  app::Walk walk(folder);
  walk.SteerServer = [&](const std::vector<std::string>& words) { server.Steer(words); };
  walk.OnEveryStart([&] {
    Screen::Open({"", 1080, 1920, true});
    backend::VantorConfig::Instance().UseServer(server.ApiUrl());
    app::FillSeams();
    Scenes::Load("BaseSplashScene");
  });
  walk.StartGame();
  walk.Do("do begin-at-home-as Ada\nas Ben multiplayer/refresh\nwait 5");

  const auto& watch = GameObject::Make("Watch").AddComponent<FrameWatch>();
  double memoryAfterTwo = 0;
  for (auto _ : state)
    for (int duel = 1; duel <= 20; ++duel) {
      PlayDuel(walk, duel == 1);
      if (duel == 1) state.counters["longest frame, ms"] = watch.LongestMilliseconds;
      if (duel == 2) memoryAfterTwo = double(platform::Device::Get().AllocatedMemory());
    }
  state.counters["memory, 20 to 2"] = double(platform::Device::Get().AllocatedMemory()) / memoryAfterTwo;
  EndProcess();
}
BENCHMARK(Duels)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace vexmo
