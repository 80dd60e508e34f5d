// The chat's list takes one more message and is drawn: with 50 messages, and with 5,000. What the answer costs on its
// way, which holds the whole thread, isn't part of this.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "social/chat/ChatViewScrollerV2.h"

namespace vexmo::social {
namespace {

backend::ChatMessage Message(size_t number) {
  return backend::ChatMessage({.message = fmt::format("Message number {}, of about the usual length", number),
                               .senderUserId = int64_t(number % 2),
                               .timestamp = int64_t(number) * 600'000});
}

void TakeMessage(benchmark::State& state) {
  Screen::Open({"", 1080, 1920, true});
  GameObject& screen = Instantiate(Templates::Named("ChatScreen"));
  auto& list = *screen.GetComponentInChildren<ChatViewScrollerV2>();
  const auto model = std::make_shared<ChatViewModelV2>();
  std::vector<backend::ChatMessage> thread;
  while (std::ssize(thread) < state.range(0)) thread.push_back(Message(thread.size()));
  const auto show = [&] {
    model->ChatMessages = thread;  // as the screen copies them from the module
    list.Init(model);
    RunFrame();
  };

  size_t next = thread.size();
  for (auto _ : state) {
    state.PauseTiming();
    thread.pop_back();
    show();
    state.ResumeTiming();
    thread.push_back(Message(next++));
    show();
  }
  EndProcess();
}
BENCHMARK(TakeMessage)->Arg(50)->Arg(5'000);

}  // namespace
}  // namespace vexmo::social
