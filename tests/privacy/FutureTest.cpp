/*
 * Pins down the order and the thread in which a Future tells its outcome. Callbacks from Note add
 * their name to heard, or "elsewhere" off the main thread, so one string shows who was called,
 * when and where. Tests with a worker must run frames for the Dispatcher to serve it.
 */
#include <future>

#include "engine/Engine.h"
#include "privacy/requests/Future.h"

namespace vexmo::privacy {
namespace {

using namespace std::chrono_literals;

class FutureTest : public testing::Test {
 protected:
  FutureTest() { GameObject::Make("Centre").AddComponent<Dispatcher>(); }
  Future<int>::FutureCallback Note(std::string name) {
    return [this, name](const Future<int>&) { heard += Dispatcher::IsMainThread() ? name : "elsewhere"; };
  }
  std::string heard;
};

TEST_F(FutureTest, TellsItsOneOutcomeInOrder) {
  const Future<int> future;
  const auto first = Note("a");
  // first is added twice but heard once: success gives "a", then "b", and the later "c" is called
  // at once because the value is already there.
  future.OnSuccess(first).OnError(Note("x")).OnComplete(Note("b")).OnSuccess(first);
  EXPECT_THROW(future.Value(), std::logic_error);
  future.Assign(7);
  future.OnError(Note("y")).OnSuccess(Note("c"));
  EXPECT_EQ(heard, "abc");
  EXPECT_EQ(future.Value(), 7);
  EXPECT_THROW(future.Fail(std::runtime_error("late")), std::logic_error);
}

TEST_F(FutureTest, AWorkersFailureIsHeardOnTheMainThread) {
  const Future<int> future;
  future.OnSuccess(Note("value")).OnError(Note("error"));
  future.Process([]() -> int { throw std::runtime_error("no luck"); });
  for (int i = 0; i < 5000 && heard.empty(); ++i, std::this_thread::sleep_for(1ms)) RunFrame();
  ASSERT_EQ(heard, "error");
  EXPECT_STREQ(future.Error().what(), "no luck");
}

TEST_F(FutureTest, AnInvokedActionThatThrowsLetsItsWorkerGoOn) {
  // Invoke holds the worker until a frame has run the action, then throws the action's exception
  // there, and get() passes it on.
  auto worker = std::async(std::launch::async, [] { Dispatcher::Invoke([] { throw std::range_error("no"); }); });
  while (worker.wait_for(1ms) != std::future_status::ready) RunFrame();
  EXPECT_THROW(worker.get(), std::range_error);
}

}  // namespace
}  // namespace vexmo::privacy
