#include <gmock/gmock.h>

#include "backend/userstate/UserStateMethods.h"
#include "engine/data/Folders.h"
#include "server/Server.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

struct Score {
  int best = 0;

  static constexpr auto Fields() { return FieldTable(Field("best", &Score::best)); }
};

// The better score wins.
class ScoreDocument : public UserStatePersistedData<Score> {
 protected:
  ServerAction UpdateFromServerData(const Score* serverData) override {
    const int known = GetOrCreateNew()->best;
    if (serverData && serverData->best >= known) {
      Set(*serverData);
      return ServerAction::None;
    }
    return ServerAction::WriteLocalState;
  }
};

class UserStateTest : public testing::Test {
 protected:
  UserStateTest() {
    const std::string type = "public_client_read_write_type";
    Assets::Make<ScoreDocument>("open", {{"fileName", "open"}, {"stateType", type}});
    Assets::Make<ScoreDocument>("progress", {{"fileName", "progress"}, {"stateType", type}, {"namespace", "progress"}});
    Assets::Make<UserStateMethods>("states", {{"persistedDatas", {"open", "progress"}}});
  }
  bool LogIn(support::GameClient& game) {
    game.hub.Get<IUserMethods>()->LoginOrRegister();
    return game.LogIn() && game.RunUntil([&] { return game.hub.QueueExecutor().GetRequestsOut() == 0; });
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
};

TEST_F(UserStateTest, ADocumentMergesWithItsCopyOnTheServer) {
  support::GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"states"}}});
  auto &open = Assets::Named<ScoreDocument>("open"), &progress = Assets::Named<ScoreDocument>("progress");
  open.Set({3});
  progress.Set({5});
  ASSERT_TRUE(LogIn(game));

  game.hub.Logout({});  // as on a new device
  EXPECT_FALSE(open.IsSet());
  progress.Set({7});
  ASSERT_TRUE(LogIn(game));
  EXPECT_EQ(open.Get()->best, 3);

  game.hub.Logout({});
  ASSERT_TRUE(LogIn(game));
  EXPECT_EQ(progress.Get()->best, 7);
  EXPECT_EQ(open.Get()->best, 3);
}

TEST_F(UserStateTest, OthersAreReadButNotMerged) {
  support::GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"states"}}});
  ASSERT_TRUE(LogIn(game));
  auto& states = Assets::Named<UserStateMethods>("states");
  const auto other = states.RequestReadUserStatesBatched({{999, UserStateType::PublicClientReadWrite, "progress"}});
  ASSERT_TRUE(game.RunUntil([&] { return !other.IsPending(); }));
  EXPECT_EQ(other.Get().at(0).RequestedUserId, 999);
  EXPECT_EQ(other.Get().at(0).DataStr, std::nullopt);
  EXPECT_THROW(states.RequestReadUserStatesBatched({}), std::invalid_argument);
  EXPECT_EQ(states.GetPersistedData<ScoreDocument>(), &Assets::Named<ScoreDocument>("open"));
}

}  // namespace
}  // namespace vexmo::backend
