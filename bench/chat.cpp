// The chat's list takes one more message, drawn or only laid out: with 50 messages, and with 5,000. What the answer
// costs on its way, which holds the whole thread, isn't part of this.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "social/chat/ChatViewScrollerV2.h"

namespace vexmo::social {
namespace {

backend::ChatMessage Message(size_t number) {
  return backend::ChatMessage({.message = fmt::format("Message number {:06}, of about the usual length", number),
                               .senderUserId = int64_t(number % 2),
                               .timestamp = int64_t(number) * 600'000});
}

void TakeMessage(benchmark::State& state, bool isDrawn) {
  if (isDrawn) Screen::Open({"", 1080, 1920, true});
  GameObject& area = Instantiate(*Templates::Named("ChatScreen").Find("Safe/Sheet/Area"));
  auto& list = *area.GetComponentInChildren<ChatViewScrollerV2>();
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
BENCHMARK_CAPTURE(TakeMessage, Drawn, true)->Arg(50)->Arg(5'000);
BENCHMARK_CAPTURE(TakeMessage, LaidOut, false)->Arg(50)->Arg(5'000);

}  // namespace
}  // namespace vexmo::social
