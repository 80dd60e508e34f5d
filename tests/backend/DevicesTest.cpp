/*
 * Runs the game in forked processes, each with the folders of a named device, against a server in
 * a process of its own. The same name used again finds what its earlier run stored, which is how a
 * phone and a tablet can take turns with one account. Failures inside a run reach the test through
 * its exit status, checked when the Device is destroyed. Two players on two devices meet through
 * files before they chat, and the last test logs out and looks at which files are left.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "backend/chat/ChatMethods.h"
#include "backend/commerce/CommerceMethods.h"
#include "backend/happenings/HappeningsMethods.h"
#include "backend/invites/ShareTheLoveMethods.h"
#include "backend/spare/FriendMethods.h"
#include "backend/spare/account/UserMethods.h"
#include "backend/userstate/UserStateMethods.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/support/GameClient.h"
#include "tests/support/ServerProcess.h"

namespace vexmo::backend {
namespace {

using support::GameClient;
using testing::ElementsAre;

// A run of the game in a process of its own, over the folders of the device that it is named after.
class Device {
 public:
  // Output is flushed before the fork, or the child would print a copy of whatever was still
  // buffered. The parent returns right away; the child plays and leaves through _exit, so it never
  // gets back into the test body or destroys its copies of the fixture and the server. As _exit
  // doesn't flush either, that is done by hand.
  Device(const std::string& name, const std::function<void()>& play) : _process((std::fflush(nullptr), fork())) {
    if (_process != 0) return;
    // Ends the child if the parent dies, so that no game is left running on its own.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    Folders::UseData(Folders::Data() / name);
    Folders::UseCache(Folders::Cache() / name);
    // An exception that got out would unwind into the child's copy of the test.
    EXPECT_NO_THROW(play());
    std::fflush(nullptr);
    _exit(testing::Test::HasFailure());
  }
  // Blocks until the run is over. An unnamed Device therefore finishes within its own statement,
  // while named ones run side by side until the end of the scope. The status starts at -1 so that
  // a failed wait counts as a failure too.
  ~Device() {
    int status = -1;
    waitpid(_process, &status, 0);
    EXPECT_EQ(status, 0);
  }

 private:
  pid_t _process;
};

struct Album {
  std::set<std::string> stickers;

  static constexpr auto Fields() { return FieldTable(Field("stickers", &Album::stickers)); }
};

class AlbumDocument : public UserStatePersistedData<Album> {
  // Joins both sets, so no device loses a sticker, and always writes the result back to the
  // server. Without server data the local album is sent as it is.
  ServerAction UpdateFromServerData(const Album* serverData) override {
    if (serverData)
      UpdateData(
          [&](Album& album) { album.stickers.insert(serverData->stickers.begin(), serverData->stickers.end()); });
    return ServerAction::WriteLocalState;
  }
};

class DevicesTest : public testing::Test {
 protected:
  DevicesTest() {
    // Made before the fork, so each child has its own copy, and the album comes first because the
    // other module refers to it by name.
    Assets::Make<AlbumDocument>("album", {{"fileName", "album"}});
    Assets::Make<UserStateMethods>("states", {{"persistedDatas", {"album"}}});
  }

  // The player's stickers after a login with a new one.
  std::set<std::string> Collect(const std::string& sticker) {
    GameClient game(_server.ApiUrl(), "Ada", {{"additionalMethods", {"states"}}});
    auto& album = Assets::Named<AlbumDocument>("album");
    // Added before the game has run, so the new sticker takes part in the merge with the server's
    // data.
    album.UpdateData([&](Album& data) { data.stickers.insert(sticker); });
    bool isWritten = false;
    game.hub.QueueExecutor().ListenToRequests<connector::RequestWriteUserStateBatched>(
        [&](const connector::UserStateBatchResponse&) { isWritten = true; });
    // Waiting for the answer to the write makes sure that the next device finds these stickers on
    // the server.
    EXPECT_TRUE(game.RunUntil([&] { return isWritten; }));
    return album.Get()->stickers;
  }

  // Gives the other player's id as soon as pushes reach both, and nothing else will bring news.
  int64_t Meet(GameClient& game, const std::string& player, const std::string& other) {
    platform::PushMessaging::Get().Connect(_server.ApiUrl());
    const IUserMethods& account = *game.hub.Get<IUserMethods>();
    EXPECT_TRUE(game.RunUntil([&] {
      return !account.GetPushToken().empty() && game.hub.Get<ChatMethods>()->GetCachedOverviewChatThreads();
    }));
    // Announces this player by a file with the id, then waits for the other's file. Both have
    // their token and overview by then, so neither starts to chat before the other can hear it.
    Files::Write(_meetingPlace / player, std::to_string(account.GetUserId()));
    EXPECT_TRUE(game.RunUntil([&] { return Files::Exists(_meetingPlace / other); }));
    return std::stoll(Files::Read(_meetingPlace / other));
  }

  support::ServerProcess _server;
  // Worked out before the fork, while the data folder is still the shared one; inside a Device it
  // would be a different folder for each player.
  std::filesystem::path _meetingPlace = Folders::Data() / "players";
};

TEST_F(DevicesTest, WhatAPlayerDoesOnTwoOfThemIsMerged) {
  // Unnamed, so each run ends before the next begins. The third one still has "ant" on the phone
  // and gets "bee" from the server.
  Device("phone", [&] { EXPECT_THAT(Collect("ant"), ElementsAre("ant")); });
  Device("tablet", [&] { EXPECT_THAT(Collect("bee"), ElementsAre("ant", "bee")); });
  Device("phone", [&] { EXPECT_THAT(Collect("cat"), ElementsAre("ant", "bee", "cat")); });
}

TEST_F(DevicesTest, TwoPlayersChatThroughPushes) {
  const Json modules = {{"additionalMethods", {"ChatMethods"}}};
  // Has a name so that it keeps running while Ben's device starts; both are awaited at the end of
  // the test.
  const Device ada("ada", [&] {
    GameClient game(_server.ApiUrl(), "Ada", modules);
    const int64_t ben = Meet(game, "Ada", "Ben");
    const auto thread = game.hub.Get<ChatMethods>()->StartNewChatThread({.Recipients = {ben}, .FirstMessage = "hello"});
    ASSERT_TRUE(game.RunUntil([&] { return thread->GetUnreadMessages() == 1; }));
    EXPECT_EQ(thread->Messages().back().Message, "hello yourself");
    EXPECT_EQ(thread->Messages().back().SenderUserId, ben);
  });
  const Device ben("ben", [&] {
    GameClient game(_server.ApiUrl(), "Ben", modules);
    auto& chats = *game.hub.Get<ChatMethods>();
    const int64_t ada = Meet(game, "Ben", "Ada");
    ASSERT_TRUE(game.RunUntil([&] { return chats.GetUnreadMessages() == 1; }));
    const auto thread = chats.GetChatThreadsWithUser(ada).at(0);
    // Builds the reply from the message he received, so "hello yourself" on Ada's side shows that
    // her text got through.
    const Promise<> sent = thread->SendMessage(thread->Messages().at(0).Message + " yourself");
    EXPECT_TRUE(game.RunUntil([&] { return sent.IsResolved(); }));
  });
}

TEST_F(DevicesTest, ALogoutLeavesOnlyWhatTheServerHasntAnswered) {
  GameClient game(
      _server.ApiUrl(), "",
      {{"userMethods", "UserMethods"},
       {"commonMethods", "CommonMethods"},
       {"commerceMethods", "CommerceMethods"},
       {"eventMethods", "EventMethods"},
       {"additionalMethods", {"states", "HappeningsMethods", "ShareTheLoveMethods", "ChatMethods", "FriendMethods"}}});
  auto& users = *game.hub.Get<UserMethods>();
  // Nobody is registered on this client yet, so the login can come only after the registration is
  // asked for.
  ASSERT_TRUE(game.RunUntil([&] { return users.RegistrationRequired; }));
  users.RequestAutoRegister(true);
  ASSERT_TRUE(game.LogIn());
  Assets::Named<AlbumDocument>("album").Set(Album{{"ant"}});
  auto& commerce = *game.hub.Get<CommerceMethods>();
  ASSERT_TRUE(game.RunUntil([&] { return commerce.CommerceData().HasProducts(); }));
  // Dropping the values gives all four promises one type, so they fit into one vector and can be
  // awaited together.
  const std::vector loaded{commerce.RequestGetPurchaseHistory().WithoutValue(),
                           game.hub.Get<ShareTheLoveMethods>()->RequestInstallCount().WithoutValue(),
                           game.hub.Get<ChatMethods>()->RefreshAll(),
                           game.hub.Get<FriendMethods>()->GetFriendshipList().WithoutValue()};
  ASSERT_TRUE(game.RunUntil([all = AllOf(loaded)] { return all.IsResolved(); }));
  // Not awaited, so the logout finds this purchase without an answer, and it has to survive.
  commerce.RequestPurchaseProduct2({.Product = *commerce.CommerceData().GetProduct("reward_glint")}, true);  // stored
  World::Get().Focus(false);  // so are the events

  const auto data = Folders::Data() / "Staging", cache = Folders::Cache() / "Staging";
  // Makes sure that there is plenty to delete, or the checks after the logout would prove nothing.
  EXPECT_GE(Files::List(data, "*", true).size(), 16);
  EXPECT_GE(Files::List(cache, "*", true).size(), 2);
  // Read before the logout, while the id still belongs to this player.
  const std::string player = fmt::format("player-{}", users.GetUserId());
  game.hub.Logout({});
  ASSERT_TRUE(game.Settle());
  std::set<std::string> left;
  // Compares names without their extension, so several files of that one name count as one.
  for (const auto& file : Files::List(data, "*", true)) left.insert(file.stem());
  EXPECT_THAT(left, testing::ElementsAre(player));
  EXPECT_THAT(Files::List(cache, "*", true), testing::IsEmpty());
}

}  // namespace
}  // namespace vexmo::backend
