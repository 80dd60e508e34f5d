/*
 * Tests how documents of a player's state are merged between the device and the server. There are
 * two kinds: documents that decide for themselves in UpdateFromServerData, and typed modules that
 * merge two values through overridden methods. Both keep the higher score, so the direction of
 * each transfer can be read from the numbers. The assets have to be made before the game client,
 * which finds its modules by name. Most tests then log in, wait until device and database agree,
 * and log out to drop the local copy.
 */
#include <gmock/gmock.h>

#include "backend/spare/TypedUserStateMethods.h"
#include "backend/userstate/UserStateMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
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
    // A document that isn't there yet is created and counts as 0, so the server's copy wins on a
    // new device.
    const int known = GetOrCreateNew()->best;
    // On a tie the server's copy is taken, which spares a needless write. With 7 here and 5 there,
    // or with nothing on the server, the local state is sent instead.
    if (serverData && serverData->best >= known) {
      Set(*serverData);
      return ServerAction::None;
    }
    return ServerAction::WriteLocalState;
  }
};

using ScoreData = VantorPersistedData<Score>;

Score Better(const Score& local, const Score& server) { return {std::max(local.best, server.best)}; }

// Takes two pairs of document and value type, and needs a merge only for the private and the
// public state that the client may write.
class TwoTypes : public typed::UserStateMethods<ScoreData, Score, ScoreData, Score> {
 protected:
  Score MergePrivateClientReadWriteData(const Score& a, const Score& b) override { return Better(a, b); }
  Score MergePublicClientReadWriteData(const Score& a, const Score& b) override { return Better(a, b); }
};

// With a single pair of types, the merges for the kinds of state overridden here all work on the
// same Score.
class TypedMethods : public typed::UserStateMethods<ScoreData, Score> {
 protected:
  Score MergePrivateClientReadWriteData(const Score& a, const Score& b) override { return Better(a, b); }
  Score MergePrivateClientOnlyReadWriteData(const Score& a, const Score& b) override { return Better(a, b); }
  Score MergePublicClientReadData(const Score& a, const Score& b) override { return Better(a, b); }
  Score MergePublicClientReadWriteData(const Score& a, const Score& b) override { return Better(a, b); }
};

class UserStateTest : public testing::Test {
 protected:
  UserStateTest() {
    const std::string type = "public_client_read_write_type";
    Assets::Make<ScoreDocument>("open", {{"fileName", "open"}, {"stateType", type}});
    // Both documents have the same state type, so the namespace is what keeps them apart on the
    // server.
    Assets::Make<ScoreDocument>("progress", {{"fileName", "progress"}, {"stateType", type}, {"namespace", "progress"}});
    Assets::Make<UserStateMethods>("states", {{"persistedDatas", {"open", "progress"}}});
  }
  // Until it is so, both here and in what the server keeps.
  template <class Condition>
  bool LogIn(support::GameClient& game, const Condition& isSo) {
    game.hub.Get<IUserMethods>()->LoginOrRegister();
    // The condition is checked again as the game runs, each time with the freshly read rows joined
    // by commas. Without rows the query gives null, which becomes an empty text.
    return game.RunUntil([&] {
      return isSo(_server.WithDatabase([](server::Database& database) {
        return database.Value<std::string>("select group_concat(data) from user_states where user = 1").value_or("");
      }));
    });
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
};

TEST_F(UserStateTest, ADocumentMergesWithItsCopyOnTheServer) {
  support::GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"states"}}});
  auto &open = Assets::Named<ScoreDocument>("open"), &progress = Assets::Named<ScoreDocument>("progress");
  open.Set(Score{3});
  progress.Set(Score{5});
  ASSERT_TRUE(LogIn(game, [](const auto& stored) { return stored == R"({"best":3},{"best":5})"; }));

  game.hub.Logout({});  // as on a new device
  EXPECT_FALSE(open.IsSet());
  // Now each document goes its own way: "open" is missing here and takes the 3 from the server,
  // while the local 7 beats the stored 5 and is written.
  progress.Set(Score{7});
  ASSERT_TRUE(LogIn(game, [](const auto& stored) { return stored == R"({"best":3},{"best":7})"; }));
  EXPECT_EQ(open.Get()->best, 3);

  game.hub.Logout({});
  // Nothing is set locally this time, so both values can only have come from the server.
  ASSERT_TRUE(LogIn(game, [&](const auto&) { return open.IsSet() && progress.IsSet(); }));
  EXPECT_EQ(open.Get()->best, 3);
  EXPECT_EQ(progress.Get()->best, 7);
}

TEST_F(UserStateTest, OthersAreReadButNotMerged) {
  support::GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"states"}}});
  ASSERT_TRUE(game.LogIn());
  auto& states = Assets::Named<UserStateMethods>("states");
  const auto other = states.RequestReadUserStatesBatched({{999, UserStateType::PublicClientReadWrite, "progress"}});
  ASSERT_TRUE(game.RunUntil([&] { return !other.IsPending(); }));
  EXPECT_EQ(other.Get().at(0).RequestedUserId, 999);
  // A user without such a state still gets an entry in the answer, with no data in it.
  EXPECT_EQ(other.Get().at(0).DataStr, std::nullopt);
  EXPECT_THROW(states.RequestReadUserStatesBatched({}), std::invalid_argument);
  // Two documents have this class, and the first in the module's list is returned.
  EXPECT_EQ(states.GetPersistedData<ScoreDocument>(), &Assets::Named<ScoreDocument>("open"));
}

TEST_F(UserStateTest, AModuleCanMergeOneDocumentOfAType) {
  Assets::Make<ScoreData>("score", {{"fileName", "score"}});
  auto& states = Assets::Make<TypedMethods>("typed", {{"privateClientReadWriteTypeData", "score"}});
  support::GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"typed"}}});
  auto& score = Assets::Named<ScoreData>("score");
  int writes = 0;
  states.HasWrittenData.Add([&] { ++writes; });
  score.Set(Score{3});
  ASSERT_TRUE(LogIn(game, [&](const auto&) { return writes == 1; }));
  game.hub.Logout({});
  // The logout dropped the local score, so this login merges with the stored 3. The result is
  // written again although the score is the same.
  ASSERT_TRUE(LogIn(game, [&](const auto&) { return writes == 2; }));
  EXPECT_EQ(score.Get()->best, 3);
  EXPECT_THROW(states.RequestWriteUserState(UserStateType::PublicClientRead).Get(), std::invalid_argument);
}

TEST_F(UserStateTest, AGivenDocumentIsWrittenWithoutBeingStored) {
  Assets::Make<ScoreData>("score", {{"fileName", "score"}});
  auto& states = Assets::Make<TwoTypes>("typed", {{"publicClientReadWriteTypeData", "score"}});
  support::GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"typed"}}});
  int writes = 0;
  states.HasWrittenData.Add([&] { ++writes; });
  // This write has to be over first, or the count of 2 below could be reached without the given
  // document.
  ASSERT_TRUE(game.RunUntil([&] { return writes == 1; }));  // the login's own

  states.RequestWriteUserState(UserStateType::PublicClientReadWrite, Score{9});
  ASSERT_TRUE(game.RunUntil([&] { return writes == 2; }));
  ScoreData& score = *states.PublicClientReadWriteTypeData();
  // The 9 went to the server only, so the local document still holds its default.
  EXPECT_EQ(score.Get()->best, 0);
  // Reading brings the 9 back, and the merge of 0 and 9 then stores it locally.
  states.RequestReadUserStates(false);
  EXPECT_TRUE(game.RunUntil([&] { return score.Get()->best == 9; }));
}

}  // namespace
}  // namespace vexmo::backend
