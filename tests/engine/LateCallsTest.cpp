#include <gtest/gtest.h>

#include "engine/core/DelayedCall.h"
#include "engine/core/Event.h"
#include "engine/core/Promise.h"
#include "engine/core/Routine.h"

namespace vexmo {
namespace {

struct Listener : Owner {
  int score = 0;
  void OnAnswer(int points) { score += points; }
};

void PassFrame(double seconds) {
  Frame frame = CurrentFrame();
  ++frame.number;
  frame.gameTime += seconds;
  frame.unscaledTime += seconds;
  SetCurrentFrame(frame);
  DelayedCall::Step(frame);
  Routines::Step(frame);
  frame.isDrawn = true;
  Routines::Step(frame);
}

TEST(Event, CallsTheListenersOfTheMomentAndForgetsTheDead) {
  Event<int> answered;
  Listener kept;
  {
    Listener gone;
    answered.Add({&gone, &Listener::OnAnswer});
    answered.Add({&kept, &Listener::OnAnswer});
    answered.Add({&kept, &Listener::OnAnswer});
    answered.Add([&](int) { answered.Add([&](int points) { kept.score += 100 * points; }); });
    answered(1);
    EXPECT_EQ(gone.score, 1);
  }
  EXPECT_EQ(kept.score, 2);
  answered.Remove({&kept, &Listener::OnAnswer});
  answered(1);
  EXPECT_EQ(kept.score, 103);
}

TEST(Promise, RunsItsContinuationsInOrderInsideResolve) {
  Promise<int> loaded("loaded");
  std::string log;
  loaded.Then([&](int value) { log += "a" + std::to_string(value); });
  const auto text = loaded.Then([&](int value) { return std::to_string(value * 2); });
  const auto nested = text.Then([](const std::string& value) { return Promise<int>::Resolved(std::stoi(value) + 1); });
  nested.Finally([&] { log += "f"; });
  loaded.Resolve(4);
  loaded.Resolve(5);
  EXPECT_EQ(log, "a4f");
  EXPECT_EQ(text.Get(), "8");
  EXPECT_EQ(nested.Get(), 9);
}

TEST(Promise, ReportsOnlyWhatNobodyCaught) {
  std::vector<std::string> reported;
  UnhandledRejection().Add([&](const std::string& name, const std::exception_ptr&) { reported.push_back(name); });
  Promise<>("caught").Catch([](const std::exception&) {}).Finally([] {}).Reject(std::runtime_error("unused"));
  Promise<> caught("caught"), lost("lost"), orphan("orphan");
  std::string heard;
  caught.Then([] {}).Catch([&](const std::exception& error) { heard = error.what(); });
  caught.Reject(std::runtime_error("no network"));
  lost.Then([] {});
  lost.Reject(std::runtime_error("no network"));
  {
    Listener gone;
    orphan = orphan.Then(&gone, [] {});
  }
  ReportUnhandledRejections();
  EXPECT_EQ(heard, "no network");
  EXPECT_EQ(reported.back(), "lost");
}

TEST(Promise, AllOfWaitsForEveryOne) {
  Promise<int> one, two;
  const auto both = AllOf<int>({one, two});
  one.Resolve(1);
  EXPECT_TRUE(both.IsPending());
  two.Resolve(2);
  EXPECT_TRUE(both.IsResolved());
  EXPECT_TRUE(AllOf<int>({}).IsResolved());
  EXPECT_TRUE(AllOf<int>({Promise<int>(), Promise<int>::Rejected(std::runtime_error("no"))}).IsRejected());
}

Routine ShowCard(std::string& log) {
  co_await Seconds{1};
  log += "card,";
  throw std::runtime_error("no picture");
}

Routine PlayRound(std::string& log, Promise<int> answer) {
  try {
    co_await ShowCard(log);
  } catch (const std::exception& error) {
    log += std::string(error.what()) + ",";
  }
  const int chosen = co_await answer;
  log += std::to_string(chosen) + ",";
  co_await EndOfFrame();
  log += "end";
}

TEST(Routine, StepsThroughItsWaits) {
  std::string log;
  Promise<int> answer;
  auto round = Routines::Start(PlayRound(log, answer));
  PassFrame(0.5);
  EXPECT_EQ(log, "");
  PassFrame(0.5);
  EXPECT_EQ(log, "card,no picture,");
  answer.Resolve(3);
  PassFrame(0);
  EXPECT_EQ(log, "card,no picture,3,end");
  EXPECT_FALSE(round.IsRunning());
  round.Stop();
}

Routine CountFrames(int& count) {
  for (;;) {
    ++count;
    co_await NextFrame();
  }
}

TEST(Routine, EndsWithItsOwner) {
  int count = 0;
  {
    Listener owner;
    Routines::Start(CountFrames(count), &owner);
    PassFrame(0);
    EXPECT_EQ(count, 2);
  }
  PassFrame(0);
  EXPECT_EQ(count, 2);
}

TEST(DelayedCall, ComesInTimeOrNotAtAll) {
  std::string log;
  Listener owner;
  DelayedCall::After(0, [&] { log += "0"; });
  DelayedCall::After(2, [&] { log += "2"; });
  DelayedCall::After(1, [&] { log += "1"; });
  auto ticks = DelayedCall::Every(1, 1, {&owner, [&] { log += "t"; }});
  auto cancelled = DelayedCall::After(1, [&] { log += "x"; });
  cancelled.Cancel();
  EXPECT_EQ(log, "");
  PassFrame(0.5);
  EXPECT_EQ(log, "0");
  PassFrame(1.5);
  EXPECT_EQ(log, "01t2");
  DelayedCall::CancelAllOf(&owner);
  PassFrame(5);
  EXPECT_EQ(log, "01t2");
  EXPECT_FALSE(ticks.IsPending());
}

}  // namespace
}  // namespace vexmo
