/*
 * Runs one player's chat module against a server started by the fixture, while a second player,
 * Ben, talks to that server in plain requests. What the player does shows in the thread at once
 * and is confirmed later, so the tests look at the messages first, then run the game until the
 * promise or event has come, and look again. Ben's requests return their answer directly; the game
 * learns of them only through a push or a refresh.
 */
#include <gmock/gmock.h>

#include "backend/chat/ChatMethods.h"
#include "engine/data/Folders.h"
#include "platform/PushMessaging.h"
#include "server/core/Server.h"
#include "tests/support/Await.h"
#include "tests/support/GameClient.h"
#include "tests/support/Player.h"

namespace vexmo::backend {
namespace {

using testing::ElementsAre;

class ChatTest : public testing::Test {
 protected:
  // A failed login is only recorded and the test body still runs, since gtest's fatal assertions
  // can't be used in a constructor.
  ChatTest() { EXPECT_TRUE(_game.LogIn()); }

  static std::vector<std::string> Texts(const ChatMethods::Thread& thread) {
    std::vector<std::string> texts;
    for (const ChatMessage& message : thread->Messages()) texts.push_back(message.Message);
    return texts;
  }
  int64_t UserId() { return _game.hub.Get<IUserMethods>()->GetUserId(); }

  // Declared first because the game and Ben both take its address; Ben also shares the game's
  // clock, so he comes after the game.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"additionalMethods", {"ChatMethods"}}}};
  support::Player _ben{_game.clock, _server.ApiUrl(), 7};
  ChatMethods& _chats = Assets::Named<ChatMethods>("ChatMethods");
};

TEST_F(ChatTest, TwoPlayersWriteToEachOther) {
  // The token has to be there before Ben answers, because the test then waits for his message
  // without asking for a refresh.
  platform::PushMessaging::Get().Connect(_server.ApiUrl());
  ASSERT_TRUE(_game.RunUntil([&] { return !_game.hub.Get<IUserMethods>()->GetPushToken().empty(); }));

  const auto thread = _chats.StartNewChatThread({.Recipients = {7}, .FirstMessage = "hello"});
  // The thread has no id from the server yet, but it already takes a second message.
  EXPECT_FALSE(thread->Id());
  const Promise<> sent = thread->SendMessage("are you there?");
  EXPECT_THAT(Texts(thread), ElementsAre("hello", "are you there?"));
  ASSERT_TRUE(_game.RunUntil([&] { return sent.IsResolved(); }));
  // Once the server has confirmed them, the messages still appear once each, not as a local and a
  // server copy.
  EXPECT_THAT(Texts(thread), ElementsAre("hello", "are you there?"));
  EXPECT_EQ(_chats.GetAllChatThreads().size(), 1);

  connector::RequestSendMessageToThread answer;
  answer.chatThreadId = thread->Id()->LongId;
  answer.message = "yes";
  EXPECT_EQ(_ben.Ask(answer).messages->size(), 3);
  ASSERT_TRUE(_game.RunUntil([&] { return thread->Messages().size() == 3; }));
  EXPECT_EQ(_chats.GetUnreadMessages(), 1);

  const Promise<> read = thread->MarkAsRead();
  // The count drops before the server has answered, and the refresh below must not bring it back.
  EXPECT_EQ(_chats.GetUnreadMessages(), 0);
  ASSERT_TRUE(_game.RunUntil([&] { return read.IsResolved(); }));
  const Promise<> refreshed = thread->Refresh();
  ASSERT_TRUE(_game.RunUntil([&] { return refreshed.IsResolved(); }));
  EXPECT_EQ(_chats.GetUnreadMessages(), 0);
}

TEST_F(ChatTest, WhatComesWhileThePlayerReadsOrWritesIsUnread) {
  const auto thread = _chats.StartNewChatThread({.Recipients = {7}, .FirstMessage = "hello"});
  ASSERT_TRUE(_game.RunUntil([&] { return thread->Id().has_value(); }));
  connector::RequestSendMessageToThread answer;
  answer.chatThreadId = thread->Id()->LongId;
  answer.message = "yes";
  _ben.Ask(answer);
  support::Await(_game, thread->Refresh());

  _server.ShiftClock(1000);
  _ben.Ask(answer);
  // Ben's second "yes" is on the server but not yet in the game when the thread is marked as read.
  // Only what the player could see counts as read, so one message stays unread. Neither promise is
  // awaited by itself: both must be settled by the time the later refresh is.
  const Promise<> read = thread->MarkAsRead(), written = thread->SendMessage("bye");
  support::Await(_game, thread->Refresh());
  EXPECT_TRUE(read.IsResolved() && written.IsResolved());
  EXPECT_THAT(Texts(thread), ElementsAre("hello", "yes", "yes", "bye"));
  EXPECT_EQ(_chats.GetUnreadMessages(), 1);
}

TEST_F(ChatTest, AnOverviewFetchesTheThreadsThatHaveChanged) {
  // Without this wait the overview of the login could arrive later and be counted among the
  // refreshes below.
  ASSERT_TRUE(_game.RunUntil([&] { return _chats.GetCachedOverviewChatThreads() != nullptr; }));  // that of the login
  connector::RequestStartNewChatThread start;
  start.recipientUserIds = {UserId()};
  start.message = "hello";
  const int64_t id = _ben.Ask(start).chatThreadId;

  int refreshes = 0;
  _chats.OnOverviewRefresh.Add([&] { ++refreshes; });
  const auto refresh = [&] {
    const Promise<> done = _chats.RefreshAll();
    EXPECT_TRUE(_game.RunUntil([&] { return done.IsResolved(); }));
  };
  refresh();
  ASSERT_TRUE(_game.RunUntil([&] { return refreshes > 0; }));
  EXPECT_THAT(Texts(_chats.GetChatThreadsWithUser(7).at(0)), ElementsAre("hello"));
  // Nothing has changed since the first refresh, so the promise resolves but the event isn't
  // raised again.
  refresh();
  EXPECT_EQ(refreshes, 1);

  // Takes the members out behind the game's back; a thread missing from the next overview has to
  // vanish from the list.
  _server.WithDatabase(
      [&](server::Database& database) { database.Run("delete from chat_members where thread = ?", id); });
  refresh();
  EXPECT_TRUE(_chats.GetAllChatThreads().empty());
}

TEST_F(ChatTest, WhatIsWrittenBeforeTheOverviewIsHereHidesNoAnswer) {
  connector::RequestStartNewChatThread start;
  start.recipientUserIds = {UserId()};
  start.message = "hello";
  connector::RequestSendMessageToThread answer;
  answer.chatThreadId = _ben.Ask(start).chatThreadId;
  answer.message = "at last";

  int refreshes = 0;
  _chats.OnOverviewRefresh.Add([&] { ++refreshes; });
  // Not awaited on purpose: the chat below starts while the overview is still on its way, and "hi"
  // has to end up in the thread that Ben began.
  _chats.RefreshAll();
  const auto thread =
      _chats.StartNewChatThread({.Recipients = {7}, .FirstMessage = "hi", .TryFindExistingChatThread = true});
  // The exchange sets the flag before Ben answers and returns its old value, so he answers the
  // first update only.
  thread->OnUpdate.Add([&, isAnswered = false](const ChatThread&) mutable {
    if (!std::exchange(isAnswered, true)) _ben.Ask(answer);
  });
  ASSERT_TRUE(_game.RunUntil([&] { return refreshes > 0; }));
  EXPECT_THAT(Texts(_chats.GetChatThreadsWithUser(7).at(0)), ElementsAre("hello", "hi", "at last"));
}

TEST_F(ChatTest, WhatMovesToAThreadOfOldMessagesIsStillThere) {
  platform::PushMessaging::Get().Connect(_server.ApiUrl());
  ASSERT_TRUE(_game.RunUntil([&] { return !_game.hub.Get<IUserMethods>()->GetPushToken().empty(); }));
  const auto thread = _chats.StartNewChatThread({.Recipients = {7}, .FirstMessage = "hello"});
  ASSERT_TRUE(_game.RunUntil([&] { return thread->Id().has_value(); }));
  connector::RequestSendMessageToThread answer;
  answer.chatThreadId = thread->Id()->LongId;
  answer.message = "and so on";
  // With "hello" these make 74 messages, and "at last" is the 75th. The server then moves 50 to a
  // thread of old messages, which leaves 25 in this one.
  for (int i = 0; i < 73; ++i) _ben.Ask(answer);

  const Promise<> sent = thread->SendMessage("at last");
  ASSERT_TRUE(_game.RunUntil([&] { return sent.IsResolved(); }));
  EXPECT_EQ(thread->Messages().size(), 25);
  // The thread of old messages isn't covered by the promise of the sent message, so it gets a wait
  // of its own.
  EXPECT_TRUE(_game.RunUntil([&] { return _chats.GetChatThreadsWithUser(7).size() == 2; }));
  EXPECT_EQ(_chats.GetChatThreadsWithUser(7).back()->Messages().size(), 50);
}

TEST_F(ChatTest, AChatThatCantBeStartedFailsItsMessages) {
  // The only recipient is the player, which the server refuses. The message waits for a thread
  // that never comes to be, so its promise fails with the same server error and its text leaves
  // the list again.
  const auto thread = _chats.StartNewChatThread({.Recipients = {UserId()}});
  const Promise<> sent = thread->SendMessage("is anybody there?");
  ASSERT_TRUE(_game.RunUntil([&] { return !sent.IsPending(); }));
  EXPECT_THROW(sent.Get(), connector::ServerError);
  EXPECT_TRUE(thread->Messages().empty());
}

}  // namespace
}  // namespace vexmo::backend
