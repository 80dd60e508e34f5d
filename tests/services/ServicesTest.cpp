/*
 * Takes services through their whole life: set-up, failure, dependencies, look-up by type, and
 * coming and going with the player's login. The fake services write to one shared string, + when
 * set-up starts, ! when it is done and - when they are disposed, so one comparison checks both the
 * events and their order. Time moves only in Frames; Trace runs some frames and hands over what
 * was written, leaving the string empty for the next step.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/Scenes.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/container/ServicesLoader.h"
#include "services/container/ServicesSource.h"
#include "services/seams/Account.h"
#include "services/spare/ServiceExtensions.h"

namespace vexmo::services {
namespace {

// Shared by the whole process, so the fixture clears it before each test.
std::string trace;

class Quiz : public AbstractService {
 public:
  bool isConfigured = false;
  bool fails = false;
  bool hasDependency = false;
  Ref<AbstractService> dependency;

  using AbstractService::Reject;
  using AbstractService::Resolve;

 protected:
  // Set-up hangs after the + until a test sets isConfigured, which lets the tests look at a
  // service that is half ready. The flag is polled every 0.1 seconds, the same step by which
  // Frames moves the clock.
  Routine Initialize() override {
    trace += Name() + "+ ";
    if (fails) throw std::runtime_error("no configuration");
    while (!isConfigured) co_await RealSeconds(0.1);
    trace += Name() + "! ";
    Resolve();
  }
  void Dispose() override { trace += Name() + "- "; }
  std::vector<Dependency> Dependencies() const override {
    // With hasDependency set and the reference left empty, the service names a dependency that is
    // not there, which is a case of its own below.
    if (!hasDependency) return {};
    return {{"_dependency", dependency}};
  }
};
// Adds nothing but a type, so that a look-up by type has something to tell apart.
class DailyQuiz : public Quiz {};

struct Player : Account {
  Event<> login, logout;
  bool HasLocalUserData() const override { return true; }
  std::string GetLocale() const override { return ""; }
  Event<>& OnLoginSuccess() override { return login; }
  Event<>& OnLogoutCompleted() override { return logout; }
};

class Services : public testing::Test {
 protected:
  Services() {
    trace.clear();
    Clock::Use(&clock);
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) {
      // The clock moves before the frame runs, so a wait that falls due is noticed in that same
      // frame.
      clock.Advance(0.1);
      RunFrame();
    }
  }
  std::string Trace(int frames = 2) {
    Frames(frames);
    return std::exchange(trace, "");
  }

  ManualClock clock;
};

TEST_F(Services, AreSetUpOnceAndStartOverAfterAReset) {
  auto& service = Assets::Make<Quiz>("quiz");
  const auto promise = service.Get();
  EXPECT_EQ(service.Get(), promise);
  EXPECT_TRUE(promise.IsPending());
  EXPECT_EQ(Trace(), "quiz+ ");
  service.ResetAndDispose();
  // The second reset must do nothing, hence the single - below. The flag is set only afterwards:
  // set-up that was still polling would now write its !.
  service.ResetAndDispose();
  service.isConfigured = true;
  EXPECT_EQ(Trace(), "quiz- ") << "a reset stops what waits";
  EXPECT_TRUE(service.IsDisposed());
  // Resolving a disposed service must not settle the promise from before the reset; it is still
  // pending further down, when the second one is already fulfilled.
  service.Resolve();

  const auto second = service.Get();
  EXPECT_FALSE(service.IsDisposed());
  EXPECT_EQ(Trace(), "quiz+ quiz! ");
  EXPECT_TRUE(promise.IsPending());
  EXPECT_EQ(second.Get(), &service);
  EXPECT_TRUE(service.IsInitialized());
  service.Reject(std::runtime_error("too late"));
  EXPECT_EQ(service.GetState(), PromiseState::Resolved);
}

TEST_F(Services, ReportTheirFailure) {
  std::string reported;
  UnhandledRejection().Add([&](const std::string& name, const std::exception_ptr&) { reported += name; });
  auto& service = Assets::Make<Quiz>("quiz");
  service.Get();
  service.Reject(std::runtime_error("broken"));
  Frames(1);
  EXPECT_EQ(reported, "quiz");
  // After a failure the service reads as Pending again, not as Rejected.
  EXPECT_EQ(service.GetState(), PromiseState::Pending);
  EXPECT_FALSE(service.IsInitialized());
}

TEST_F(Services, WaitForThoseTheyNeed) {
  auto& first = Assets::Make<Quiz>("first");
  auto& second = Assets::Make<Quiz>("second");
  second.hasDependency = true;
  // A dependency without a target is an error at once. The reset and the cleared trace then give
  // the second attempt a fresh start.
  EXPECT_THROW(second.Get(), std::runtime_error);
  second.ResetAndDispose();
  second.dependency = first;
  second.isConfigured = true;
  trace.clear();
  second.Get();
  // Only the second service was asked for and it is already configured, yet it has not begun: it
  // first starts what it needs and waits for that.
  EXPECT_EQ(Trace(), "first+ ");
  first.isConfigured = true;
  EXPECT_EQ(Trace(4), "first! second+ second! ");
  second.ResetAndDispose();
  // Resetting the second takes the first along, and the first is disposed before it.
  EXPECT_EQ(Trace(), "first- second- ");
}

// In place of the game's data: one source for each list.
void ListServices(const std::vector<std::vector<std::string>>& lists) {
  const auto assets = Folders::Data() / "assets";
  for (size_t i = 0; i < lists.size(); ++i)
    Files::Write(assets / "data" / fmt::format("Services{}.json", i),
                 JsonText({{"type", "ServicesSource"}, {"services", lists[i]}}));
  Folders::UseAssets(assets);
}

TEST_F(Services, AreFoundByTheirType) {
  ListServices({{"plain"}, {"daily"}});
  auto& plain = Assets::Make<Quiz>("plain");
  auto& daily = Assets::Make<DailyQuiz>("daily");
  // Both services are an AbstractService; the one from the first list is returned.
  EXPECT_EQ(ServicesSource::GetService<AbstractService>(), &plain);
  EXPECT_EQ(ServicesSource::GetService<DailyQuiz>(), &daily);
}

TEST_F(Services, GiveAValueWhenReady) {
  auto& service = Assets::Make<Quiz>("quiz");
  // Without a function there is nothing to wait for, so the promise is rejected even before the
  // service is ready.
  EXPECT_TRUE(ReturnWhenReady<int>(service, nullptr).IsRejected());
  const auto answer = ReturnWhenReady<int>(service, [] { return 7; });
  // The exception ends up in the promise and does not reach whoever resolves the service.
  const auto failure = ReturnWhenReady<int>(service, []() -> int { throw std::runtime_error("no"); });
  service.Resolve();
  EXPECT_EQ(answer.Get(), 7);
  EXPECT_TRUE(failure.IsRejected());
}

TEST_F(Services, ComeAndGoWithThePlayer) {
  // "one" stands in both lists on purpose: it must still be set up once, as the single one+ after
  // the login shows.
  ListServices({{"one", "two"}, {"one"}});
  auto owned = std::make_unique<Player>();
  Player& account = *owned;
  Seam<Account>::Fill(std::move(owned));
  auto& one = Assets::Make<Quiz>("one");
  auto& two = Assets::Make<DailyQuiz>("two");
  Scenes::Add("Start", {{"objects", {{{"name", "Services"}, {"ServicesLoader", Json::object()}}}}});
  Scenes::Load("Start");
  Frames(2);
  struct Listener : Owner {
    void OnReady(const ServicesWarmUpCompleteMessage&) { trace += "ready "; }
  } listener;
  Broadcaster::Subscribe<ServicesWarmUpCompleteMessage>().Do({&listener, &Listener::OnReady});

  account.login();
  // "two" starts while "one" is still waiting, so services that do not depend on each other do not
  // hold each other up.
  EXPECT_EQ(Trace(), "one+ two+ ");
  one.isConfigured = true;
  EXPECT_EQ(Trace(), "one! ");
  account.login();
  EXPECT_EQ(Trace(), "one- one+ one! ") << "only what is ready starts over";
  two.isConfigured = true;
  EXPECT_EQ(Trace(), "two! ready ");
  Scenes::Load("Start");
  Frames(2);
  EXPECT_EQ(Trace(), "") << "the second loader ends itself and leaves the services alone";
  account.logout();
  EXPECT_EQ(Trace(), "one- two- ");
  account.login();
  // Both flags are still set from before, so neither service has to wait and each finishes before
  // the next begins.
  EXPECT_EQ(Trace(3), "one+ one! two+ two! ");
}

}  // namespace

const Register<Quiz, DailyQuiz> registered;

}  // namespace vexmo::services
