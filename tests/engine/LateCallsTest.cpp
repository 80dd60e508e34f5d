/*
 * Checks calls that come later than the line that asks for them: events, promises, routines and
 * delayed calls. Events and promises run their listeners inside the call or Resolve, while waiting
 * routines and delayed calls move on when PassFrame advances the shared frame clock and steps
 * both. A call can be tied to an Owner, here a Listener, and must not outlast it. The clock
 * carries over from test to test, so times count from where a test begins.
 */
#include <gtest/gtest.h>

#include "engine/core/DelayedCall.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Promise.h"
#include "engine/core/Routine.h"

namespace vexmo {
namespace {

struct Listener : Owner {
  int score = 0;
  void OnAnswer(int points) { score += points; }
};

// Delayed calls go first, then routines twice: once before drawing and once with isDrawn set,
// which lets an EndOfFrame wait go on within the same pass. NextFrame must not answer to the
// second step.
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
    // The listener added here during the call is not heard until the next one. After Remove has
    // taken off one of the two equal registrations, that next call adds 1 and 100 to 2, giving
    // 103.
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
  // A continuation that returns a promise is unwrapped, so nested holds 4 * 2 + 1 = 9 rather than
  // a promise. The second Resolve changes nothing.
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
  UnhandledRejection().Add([](const auto&, const auto&) { throw std::runtime_error("a broken listener"); });
  const auto ignore = [](const std::exception&) {};
  const Promise<> caught("caught"), lost("lost"), again("again"), done("done"), strange("strange"), orphan("orphan");
  std::string heard;
  caught.Then([] {}).Catch([&](const std::exception& error) { heard = error.what(); }).Finally([] {}).Then([] {});
  lost.Then([] {});
  again.Catch(ignore).Finally([] { throw std::runtime_error("another failure"); });
  done.Catch(ignore).Done();
  strange.Catch(ignore);
  {
    Listener gone;
    orphan.Then(&gone, [] {});
  }
  for (const Promise<>& each : {caught, lost, again, done}) each.Reject(std::runtime_error("no network"));
  // An int is no std::exception, so the Catch above cannot take it and the rejection counts as
  // uncaught.
  strange.Reject(std::make_exception_ptr(7));
  orphan.Resolve();
  ReportUnhandledRejections();
  EXPECT_EQ(heard, "no network");
  EXPECT_EQ(reported, (std::vector<std::string>{"lost", "again", "done", "strange"}));
}

TEST(Promise, OutlivesWhatItsContinuationsDo) {
  auto kept = Promise<std::string>::Resolved("an answer that is too long to lie inside its string");
  // Replaces the very promise whose value the continuation is being handed, so that value must
  // stay alive until the continuation is done. As the continuation returns nothing, next receives
  // the value unchanged.
  const auto next = kept.Then([&](const std::string&) { kept = Promise<std::string>(); });
  EXPECT_EQ(next.Get(), "an answer that is too long to lie inside its string");

  kept.OnSettled([](const std::exception_ptr&) { throw std::runtime_error("broken"); });
  const auto behind = kept.WithoutValue();
  kept.Resolve();
  EXPECT_TRUE(behind.IsResolved());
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

// The answer is taken by value, so the suspended routine holds its own copy; log is a reference
// and must outlive the routine.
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

Routine CountEnds(int& count) {
  while (count < 100) {
    co_await EndOfFrame();
    ++count;
  }
}

TEST(Routine, SeesTheEndOfEachFrameOnce) {
  int count = 0;
  Routines::Start(CountEnds(count));
  PassFrame(0);
  EXPECT_EQ(count, 1);
  PassFrame(0);
  EXPECT_EQ(count, 2);
}

Routine Leave(std::unique_ptr<Listener>& owner) {
  co_await NextFrame();
  owner.reset();
}

Routine LeaveAndScore(Listener& self, std::unique_ptr<Listener>& owner) {
  // Leave destroys the owner, which is the Listener behind self, so the routine must not come back
  // from this co_await.
  co_await Leave(owner);
  self.OnAnswer(1);
}

TEST(Routine, TakesNoFurtherStepOnceItHasEndedItsOwner) {
  auto owner = std::make_unique<Listener>();
  const auto run = Routines::Start(LeaveAndScore(*owner, owner), owner.get());
  PassFrame(0);
  EXPECT_FALSE(owner);
  EXPECT_FALSE(run.IsRunning());
}

Routine WaitInVain() {
  Until isReady([]() -> bool { throw std::runtime_error("no room"); });
  co_await isReady;
}

TEST(Routine, EndsWhenItsConditionThrows) {
  std::vector<std::string> lines;
  Log::SetHandler([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
  const auto run = Routines::Start(WaitInVain(), nullptr, "lobby");
  PassFrame(0);
  EXPECT_FALSE(run.IsRunning());
  EXPECT_EQ(lines, std::vector<std::string>{"lobby: no room"});
}

TEST(DelayedCall, KeepsItsBeat) {
  int ticks = 0;
  DelayedCall::Every(1, 1, [&] { ++ticks; });
  // 80 * 0.375 = 30 seconds make 30 ticks, because a beat is reckoned from the beat before it, not
  // from the frame that noticed it; counting from the frame would space them 1.125 apart and give
  // 26. The long frame then brings one tick, not 3600.
  for (int i = 0; i < 80; ++i) PassFrame(0.375);
  EXPECT_EQ(ticks, 30);
  PassFrame(3600);
  PassFrame(0.375);
  EXPECT_EQ(ticks, 31);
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
  // This frame ends at 2. Calls come by due time, and in the order they were made when equal, so
  // "1" precedes "t"; the repeating call ticks once though its second beat is due too.
  EXPECT_EQ(log, "01t2");
  DelayedCall::CancelAllOf(&owner);
  PassFrame(5);
  EXPECT_EQ(log, "01t2");
  EXPECT_FALSE(ticks.IsPending());
}

}  // namespace
}  // namespace vexmo
