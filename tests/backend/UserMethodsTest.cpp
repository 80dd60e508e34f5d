/*
 * Tests the account's way through registration, renaming, logout and login against a real server,
 * and then how the player's data takes over an answer. The fixture starts a client without a
 * player name, so the game first asks whether to register. Each test answers that question, lets
 * the game run until the server has replied, and compares the stored data. Login errors are
 * counted throughout, so an unexpected one shows up as well.
 */
#include <gmock/gmock.h>

#include "backend/spare/account/UserMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

class UserMethodsTest : public testing::Test {
 protected:
  UserMethodsTest() {
    _users.OnLoginError.Add([this](const std::exception&) { ++_errors; });
  }
  bool IsAskedToRegister() {
    bool isAsked = false;
    const Action<> listener = [&] { isAsked = true; };
    _users.AddOnRegistrationRequired(listener);
    const bool isSo = _game.RunUntil([&] { return isAsked; });
    // The listener refers to a local variable, so it has to be removed before this method returns,
    // even when the wait failed.
    _users.RemoveOnRegistrationRequired(listener);
    return isSo;
  }
  void LogOut() {
    // Keeps the local data, so the next login can use what is stored. A logout with default
    // options clears it.
    _game.hub.Logout({.clearPersistence = false});
    ASSERT_TRUE(_game.RunUntil([&] { return !_game.hub.IsLoggedIn(); }));
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
  support::GameClient _game{_server.ApiUrl(), "", {{"userMethods", "UserMethods"}}};
  UserMethods& _users = Assets::Named<UserMethods>("UserMethods");
  int _errors = 0;
};

TEST_F(UserMethodsTest, ANewPlayerRegistersAndIsKnownFromThenOn) {
  ASSERT_TRUE(IsAskedToRegister());
  EXPECT_FALSE(_users.HasLocalUserData());
  _users.RequestAutoRegister(true);
  ASSERT_TRUE(_game.LogIn());
  const int64_t userId = _users.GetUserId();
  EXPECT_NE(userId, 0);

  const auto renamed = _users.RequestUpdateUsername("Ada");
  ASSERT_TRUE(_game.RunUntil([&] { return renamed.IsResolved(); }));
  LogOut();
  _users.LoginOrRegister();
  ASSERT_TRUE(_game.LogIn());

  _game.hub.Logout({});
  EXPECT_FALSE(_users.HasLocalUserData());
  _users.LoginOrRegister();  // the device is enough
  ASSERT_TRUE(_game.LogIn());
  EXPECT_EQ(_users.GetUserId(), userId);
  EXPECT_EQ(_users.CorePlayerData().Get()->Username, "Ada");
  EXPECT_EQ(_errors, 0);
}

TEST_F(UserMethodsTest, ARefusedLoginEndsWithTheQuestionToRegister) {
  ASSERT_TRUE(IsAskedToRegister());
  const auto login = _users.RequestLogin("nobody", "secret");
  // The password must not be stored while the server hasn't accepted it.
  EXPECT_NE(_users.CorePlayerData().Get()->Password, "secret");
  // Nothing is called in between: the refusal alone brings the question back. The error reaches
  // both the promise and the event, the latter once.
  ASSERT_TRUE(IsAskedToRegister());
  EXPECT_THROW(login.Get(), connector::ServerError);
  EXPECT_EQ(_errors, 1);
  EXPECT_FALSE(_users.CorePlayerData().Get()->Username);
}

TEST(CorePlayerDataTest, AnAnswerReplacesAllButThePassword) {
  CorePlayerData data;
  // The name holds line breaks, which the stripped form leaves out, and the empty tag is shown as
  // "#0000".
  data.Set(FromText<connector::SessionUser>(
      R"({"userId":5,"username":"a\r\nb\r","password":"p","blockedUsers":[1],"applications":[2],"userNameDigitTag":""})"));
  EXPECT_EQ(data.GetUserNameStripped(), "ab");
  EXPECT_EQ(data.GetTag(), "#0000");
  // An empty answer resets the user id and the blocked users, but the password and the list of
  // applications stay.
  data.Set(connector::SessionUser());
  EXPECT_EQ(data.Password, "p");
  EXPECT_TRUE(data.BlockedUsers.empty());
  EXPECT_EQ(data.ApplicationIds.size(), 1);
  EXPECT_EQ(data.UserId, 0);

  // A name like "AUTO12" doesn't count as chosen by the player. A name for the tag is enough by
  // itself, even beside such a name or an empty one.
  for (const auto& [name, tagName, has] : {std::tuple("AUTO12", "", false),
                                           {"AUTO12", "Ada", true},
                                           {"Ada", "", true},
                                           {"", "Ada", true},
                                           {"", "", false}}) {
    data.Username = name;
    data.UsernameForTag = tagName;
    EXPECT_EQ(data.HasUsername(), has) << name << "/" << tagName;
  }
  EXPECT_FALSE(Assets::Named<CorePlayerPersistedData>("CorePlayerData").SetLocale("sv_SE"));
}

}  // namespace
}  // namespace vexmo::backend
