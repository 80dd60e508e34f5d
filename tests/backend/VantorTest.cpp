/*
 * Runs the game client against a server started for each test and checks how the hub drives its
 * modules from start to logout. Two Diary modules write every hook call into one list that the
 * whole process shares, and the client loads them by the names under which the fixture registers
 * them. That list is compared as a whole, so it has to be empty when a test begins. Frames advance
 * through RunUntil or RunFrame, and what is expected without them must happen within the call
 * itself.
 */
#include <gmock/gmock.h>

#include "backend/Vantor.h"
#include "backend/settings/CommonMethods.h"
#include "connector/records/CustomEvents.h"
#include "engine/Engine.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"
#include "tests/support/ServerProcess.h"

namespace vexmo::backend {
namespace {

using support::GameClient;
using testing::ElementsAre;

std::vector<std::string>& Hooks() { return ProcessWide<std::vector<std::string>>(); }

// Writes down which of its hooks is called.
template <char name>
class Diary : public VantorMethods {
 public:
  void Init(const VantorMethodsParams& params) override {
    VantorMethods::Init(params);
    Write("Init");
  }
  void Start() override { Write("Start"); }
  void OnLogin(const LoginResult&) override {
    Write("OnLogin");
    // The throw comes after the entry is written. That "b.OnLogin" still follows in the expected
    // list shows that a failing module doesn't keep the next one from its hook.
    if (name == 'a') throw std::runtime_error("of a module");
  }
  void OnLogout(bool) override { Write("OnLogout"); }
  void TryRefreshData() override { Write("TryRefreshData"); }
  Promise<> OnWillLogout() override {
    Write("OnWillLogout");
    return farewell;
  }

  // It is resolved from the start, so a logout has nothing to wait for unless a test puts an open
  // promise here.
  Promise<> farewell = Promise<>::Resolved();

 private:
  static void Write(const char* hook) { Hooks().push_back(std::string(1, name) + "." + hook); }
};

class VantorTest : public testing::Test {
 protected:
  VantorTest() {
    Assets::Make<Diary<'a'>>("first");
    Assets::Make<Diary<'b'>>("second");
  }
  // Counts in the data and the cache folder together, as the hub has a store in each.
  static size_t StoredFiles() {
    return Files::List(Folders::Data() / "Staging" / "vantor").size() +
           Files::List(Folders::Cache() / "Staging" / "vantor-cache").size();
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
  // The order of the names is the order in which the hooks are expected, a before b.
  Json _modules = {{"additionalMethods", {"first", "second"}}};
};

TEST_F(VantorTest, DrivesItsModulesInOrder) {
  GameClient game(_server.ApiUrl(), "Ada", _modules);
  EXPECT_FALSE(game.hub.IsLoggedIn());
  ASSERT_TRUE(game.LogIn());
  World::Get().Focus(false);
  World::Get().Focus(true);
  game.hub.Persistence().Put("kept", 1);
  game.hub.CachePersistence().Put("kept", 1);
  EXPECT_EQ(StoredFiles(), 4);  // and the ids of device and player

  bool isOut = false;
  // No frame runs between this call and the check, so the callback has to come from within Logout
  // when each farewell is already resolved.
  game.hub.Logout({}, [&] { isOut = true; });
  ASSERT_TRUE(isOut);  // nobody had anything left to do
  EXPECT_FALSE(game.hub.IsLoggedIn());
  EXPECT_EQ(StoredFiles(), 0);
  EXPECT_THAT(Hooks(),
              ElementsAre("a.Init", "b.Init", "a.Start", "b.Start", "a.OnLogin", "b.OnLogin", "a.TryRefreshData",
                          "b.TryRefreshData", "a.OnWillLogout", "b.OnWillLogout", "a.OnLogout", "b.OnLogout"));

  // A module is found by its class, by an interface it implements, or not at all: 'c' belongs to
  // no registered module and gives null.
  EXPECT_EQ(game.hub.Get<Diary<'b'>>(), &Assets::Named<VantorMethods>("second"));
  EXPECT_EQ(game.hub.GetInterface<IUserMethods>(),
            dynamic_cast<IUserMethods*>(&Assets::Named<VantorMethods>("TestAccount")));
  EXPECT_EQ(game.hub.Get<Diary<'c'>>(), nullptr);
}

TEST_F(VantorTest, ALogoutWaitsForAModuleButNotForEver) {
  GameClient game(_server.ApiUrl(), "Ada", _modules);
  ASSERT_TRUE(game.LogIn());
  auto& module = Assets::Named<Diary<'b'>>("second");
  // A fresh promise is open, so the second module now holds up the logout.
  module.farewell = Promise<>();
  // A counter rather than a flag, since the late farewell below must not bring a second call.
  int logouts = 0;
  game.hub.Logout({}, [&] { ++logouts; });
  EXPECT_EQ(logouts, 0);
  const double start = Clock::SinceStart();
  ASSERT_TRUE(game.RunUntil([&] { return logouts > 0; }));
  // The hub stops waiting after about 5 seconds and logs out without the module. The time is
  // measured on the running clock, hence the tolerance.
  EXPECT_NEAR(Clock::SinceStart() - start, 5, 0.3);
  module.farewell.Resolve();
  EXPECT_EQ(logouts, 1);
}

TEST_F(VantorTest, ReceivesThePushesOfItsPlayer) {
  GameClient game(_server.ApiUrl());
  ASSERT_TRUE(game.LogIn());
  std::vector<std::string> paths;
  // Keeps the last part of a path: "multiplayer/room/r1" is noted as "r1".
  const Action<const connector::ObservablePath&> listener = [&](const connector::ObservablePath& path) {
    paths.push_back(path.Path.back());
  };
  game.hub.ClientPushHandler().RegisterListener(listener);
  platform::PushMessaging::Get().Connect(_server.ApiUrl());
  auto* account = game.hub.Get<IUserMethods>();
  // The token arrives some frames after Connect, and the notifications wait until it is there.
  ASSERT_TRUE(game.RunUntil([&] { return !account->GetPushToken().empty(); }));

  _server.Notify(account->GetUserId(), "multiplayer/room/r1");
  // Goes to another user id. Were it delivered, "r2" would stand second in the list and the
  // comparison would fail.
  _server.Notify(account->GetUserId() + 1, "multiplayer/room/r2");
  _server.Notify(account->GetUserId(), "multiplayer/room/r3");
  ASSERT_TRUE(game.RunUntil([&] { return paths.size() == 2; }));
  EXPECT_THAT(paths, ElementsAre("r1", "r3"));
  bool isOut = false;
  game.hub.Logout({}, [&] { isOut = true; });
  ASSERT_TRUE(game.RunUntil([&] { return isOut; }));
  EXPECT_EQ(account->GetPushToken(), "");
}

TEST_F(VantorTest, ThePlayerGetsInThoughFilesStandWhereItsFoldersShouldBe) {
  // In the data folder the file blocks the parent "Staging", in the cache folder the store's own
  // folder inside it. The server keeps its files in "server" and isn't affected.
  Files::Write(Folders::Data() / "Staging", "in the way");
  Files::Write(Folders::Cache() / "Staging" / "vantor-cache", "in the way");
  GameClient game(_server.ApiUrl(), "Ada", {{"commonMethods", "CommonMethods"}});
  ASSERT_TRUE(game.LogIn());
  auto& common = *game.hub.Get<CommonMethods>();
  ASSERT_TRUE(game.RunUntil([&] { return common.SettingsAge().has_value(); }));
  EXPECT_TRUE(common.SettingsData().HasProperties());
  // A request must still be answered although the folder for stored data can't be created.
  const auto stored = game.hub.QueueExecutor().QueueRequest(connector::RequestRegisterBatchedCustomEvent());
  EXPECT_TRUE(game.RunUntil([&] { return stored.IsResolved(); }));
}

TEST_F(VantorTest, WithTwoModulesOfOneClassItStaysOff) {
  // The same name twice gives two modules of class Diary<'a'>. The empty list shows that not even
  // Init is called.
  GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"first", "first"}}});
  RunFrame();
  EXPECT_THAT(Hooks(), testing::IsEmpty());
}

TEST_F(VantorTest, ASecondOneEndsItself) {
  GameClient game(_server.ApiUrl());
  GameObject& second = Instantiate(Templates::Named("Vantor"));
  // The second object is gone as soon as Instantiate returns, and the first remains the instance
  // until it is destroyed itself.
  EXPECT_FALSE(second.IsAlive());
  EXPECT_EQ(Vantor::Instance(), &game.hub);
  game.hub.Object().DestroyAtOnce();
  EXPECT_EQ(Vantor::Instance(), nullptr);
}

}  // namespace
}  // namespace vexmo::backend
