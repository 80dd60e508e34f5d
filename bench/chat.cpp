// What a new message costs an open chat of 50 and one of 5,000, in the whole game and its server: from the opponent's
// writing, through push, request and stored copy, to the row in the list. Drawing is left out: it costs both the same.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/data/Folders.h"
#include "engine/net/HttpRequest.h"
#include "engine/objects/World.h"
#include "social/chat/ChatViewScrollerV2.h"
#include "tests/support/WholeGame.h"

namespace vexmo::social {

namespace {

constexpr int Messages = 50;  // enough for the server to put one page away
constexpr const char* Words = "A message of about the usual length";

void WriteInTurns(support::WholeGame& game, int64_t count) {
  for (int64_t written = 0; written < count; written += 10) {
    game.server.Steer({"do", "say", "Ada", "Ben", Words, "5"});
    game.server.Steer({"do", "say", "Ben", "Ada", Words, "5"});
  }
}

void TakeMessage(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / ("vexmo-bench-" + Random::Guid());
  Folders::UseData(folder / "data");
  Folders::UseCache(folder / "cache");
  {
    support::WholeGame game;
    game.Do("do begin-at-home-as Ada\nas Ben user/vexmo/getFriends\nlogout\nwait for \"Who's playing?\"");
    WriteInTurns(game, state.range(0));
    game.Do("tap \"Ada\"\ndo arrive\nopen chat Ben");
    const auto& messages = World::Get().Find<ChatViewScrollerV2>()->GetModel()->ChatMessages;
    if (!game.RunUntil([&] { return std::ssize(messages) == state.range(0); }))
      state.SkipWithError("messages are missing");
    game.Do("tap Field/Box\ntype \"Seen it\"\npress enter\nwait 2");

    int frames = 0;
    for (auto _ : state) {
      const size_t wanted = messages.size() + 1;
      game.server.Steer({"do", "say", "Ben", "Ada", Words});
      for (; messages.size() != wanted; ++frames) {
        HttpRequest::Wait(std::chrono::milliseconds(50));
        game.walk.Time.Advance(1.0 / 60);
        RunFrame();
      }
    }
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(TakeMessage)
    ->Arg(50)
    ->Arg(5'000)
    ->Iterations(Messages)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace vexmo::social
