/*
 * Checks the objects that host services in the world: singletons, the main thread dispatcher, the
 * routine runners and the relay of engine events. The tests make and destroy the host objects
 * themselves and call RunFrame to move time on, so counters and strings show exactly what ran in
 * which frame. Much of it concerns the ends of a lifetime: what happens to a second copy, and what
 * a service does once its object is gone.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "services/routines/RoutineManager.h"
#include "services/routines/RoutineRunner.h"
#include "services/singletons/MainThreadDispatcher.h"
#include "services/singletons/Singleton.h"
#include "services/spare/EngineEventsProvider.h"

namespace vexmo::services {
namespace {

class Blur : public Singleton<Blur> {};
class Lost : public Singleton<Lost> {};

GameObject& MakeDispatcher() {
  GameObject& object = GameObject::Make("Dispatcher");
  object.AddComponent<MainThreadDispatcher>();
  return object;
}

TEST(PersistentSingleton, KeepsTheFirstOfItsKind) {
  GameObject& first = MakeDispatcher();
  // The second component makes its own object go away while the first one lives, so the Ref reads
  // as false.
  const Ref<GameObject> copy = MakeDispatcher();
  EXPECT_FALSE(copy);
  EXPECT_EQ(&MainThreadDispatcher::Instance()->Object(), &first);
  first.Destroy();
  // Destroy is followed by a frame before the check, unlike DestroyAtOnce further down.
  RunFrame();
  EXPECT_EQ(MainThreadDispatcher::Instance(), nullptr);
  MakeDispatcher();
  EXPECT_NE(MainThreadDispatcher::Instance(), nullptr);
}

TEST(Singleton, IsMadeOnFirstUseAndNeverAgain) {
  EXPECT_THROW(Blur::Instance(), SingletonException);
  Templates::Add("Lost", Json::object());
  // A template of the right name isn't enough; this one doesn't contain the component.
  EXPECT_THROW(Lost::Instance(), SingletonException);
  Templates::Add("Blur", {{"Blur", Json::object()}});
  Blur* made = Blur::Instance();
  EXPECT_EQ(Blur::Instance(), made);
  EXPECT_EQ(made->Name(), "Core-Blur");
  const Ref<GameObject> copy = Instantiate(Templates::Named("Blur"));
  EXPECT_FALSE(copy);
  made->Object().DestroyAtOnce();
  // Once the instance has been destroyed, a new object with its tag isn't adopted, and Instance
  // gives null instead of throwing.
  GameObject& tagged = GameObject::Make("Late");
  tagged.Tag = "Core-Blur";
  EXPECT_EQ(Blur::Instance(), nullptr);
}

TEST(MainThreadDispatcher, BringsWorkToTheMainThread) {
  std::string done;
  Event<> rang;
  // There is no dispatcher yet, so the work is kept and runs in the first frame, after "now".
  MainThreadDispatcher::Dispatch([&] { done += "early "; });
  EXPECT_EQ(done, "");
  MakeDispatcher();
  MainThreadDispatcher::Dispatch([&] { done += "now "; });
  EXPECT_EQ(done, "now ");
  // The join below makes sure that everything is queued before the first frame, and that the
  // locals captured by reference are still alive.
  std::thread([&] {
    for (int i = 1; i <= 4; ++i) {
      // The number goes in as an argument because i will have moved on, or ended, when the work
      // runs.
      MainThreadDispatcher::DispatchWithArg(
          [&](int number, const std::string& text) {
            // The exception ends the work of that frame without leaving RunFrame. 3 and 4 aren't
            // lost but run in the next one.
            if (number == 2) throw std::runtime_error("broken");
            // If the queue stayed locked while an action runs, the join in the next statement
            // would never return.
            done += std::to_string(number) + text;
            // As when an action waits for a worker that reports its progress.
            if (number == 1) std::thread([&] { MainThreadDispatcher::Dispatch([&] { done += "later "; }); }).join();
          },
          i, std::string(" "));
    }
    MainThreadDispatcher::Dispatch(rang);
  }).join();
  // Added after the event was queued and still heard, so the event's handlers are looked up only
  // when its turn comes.
  rang.Add([&] { done += "rang "; });
  RunFrame();
  EXPECT_EQ(done, "now early 1 ");
  RunFrame();
  EXPECT_EQ(done, "now early 1 3 4 rang later ");
}

// Counts once when started and once more for each later frame until it is stopped.
Routine Count(int& steps) {
  while (true) {
    ++steps;
    co_await NextFrame();
  }
}

Routine Once(int& steps) {
  ++steps;
  co_return;
}

template <class Runner>
class Runners : public testing::Test {};
using RunnerTypes = testing::Types<RoutineRunner, core::RoutineRunner>;
TYPED_TEST_SUITE(Runners, RunnerTypes);

TYPED_TEST(Runners, KeepOneRoutineForEachKey) {
  int first = 0, second = 0, loose = 0;
  TypeParam::Run(Count(first), "key");
  // Takes the key over and stops the first routine, which had already made its one step on
  // starting. The second makes 1 + 1 = 2 steps by the end of the frame.
  TypeParam::Run(Count(second), "key");
  TypeParam::Run(Count(loose));
  RunFrame();
  EXPECT_EQ(first, 1);
  EXPECT_EQ(second, 2);
  TypeParam::Stop("key");
  TypeParam::Stop("other");
  EXPECT_FALSE(TypeParam::IsRunning("key"));
  // This routine ends by itself, but its key is freed only by a stop.
  TypeParam::Run(Once(first), "key");
  RunFrame();
  EXPECT_TRUE(TypeParam::IsRunning("key")) << "the key stays taken";
  TypeParam::StopAll();
  EXPECT_FALSE(TypeParam::IsRunning("key"));
  RunFrame();
  EXPECT_EQ(second, 2);
  // One step on starting and one in each of two frames; StopAll came before the third.
  EXPECT_EQ(loose, 3);
}

TYPED_TEST(Runners, UseTheTaggedObjectAndEndWithIt) {
  int steps = 0;
  GameObject& host = GameObject::Make("Host");
  // The runner attaches itself to the object with this tag instead of making one.
  host.Tag = TypeParam::Tag;
  TypeParam::Run(Count(steps));
  ASSERT_NE(host.GetComponent<TypeParam>(), nullptr);
  const Ref<GameObject> copy = GameObject::Make("Copy");
  copy->template AddComponent<TypeParam>();
  EXPECT_FALSE(copy);
  RunFrame();
  EXPECT_EQ(steps, 2);
  host.DestroyAtOnce();
  // With its host gone the runner refuses new work: the count stays at 2, so not even the first
  // step is made.
  EXPECT_FALSE(TypeParam::Run(Count(steps), "key").IsRunning());
  EXPECT_FALSE(TypeParam::IsRunning("key"));
  EXPECT_EQ(steps, 2);
}

TEST(RoutineManager, BeginsAnewWhenItsObjectIsGone) {
  int steps = 0;
  RoutineManager::Start(Count(steps));
  World::Get().Find<RoutineManager>()->Object().DestroyAtOnce();
  // Unlike the runners above, the manager makes itself a new object and goes on.
  EXPECT_TRUE(RoutineManager::Start(Count(steps)).IsRunning());
}

TEST(EngineEventsProvider, RelaysTheFrame) {
  auto& provider = GameObject::Make("Events").AddComponent<EngineEventsProvider>();
  std::string heard;
  provider.OnFrame.Add([&] { heard += "frame "; });
  provider.OnLateFrame.Add([&] { heard += "late "; });
  provider.OnAppPauseChanged.Add([&](bool isPaused) { heard += isPaused ? "paused " : "resumed "; });
  RunFrame();
  World::Get().Pause(true);
  EXPECT_EQ(heard, "frame late paused ");
}

}  // namespace

const Register<Blur, Lost> registered;

}  // namespace vexmo::services
