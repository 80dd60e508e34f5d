/*
 * Checks the server's rules for chats between two players: who may read and write, how long a
 * message may be, when old messages move away, what counts as read and what a block does. The
 * fixture opens a thread between Anna and Ben, while Cleo stands outside. About and Message build
 * requests for whatever thread _thread names at that moment. RefusalOf gives the server's reason,
 * or an empty text if the request went through.
 */
#include <gmock/gmock.h>

#include "connector/records/AccountUpdates.h"
#include "connector/records/Chat.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Refusal.h"

namespace vexmo::server {
namespace {

using namespace connector;
using support::Player;
using support::RefusalOf;

RequestStartNewChatThread StartWith(int64_t recipient) {
  RequestStartNewChatThread request;
  request.recipientUserIds = {recipient};
  return request;
}

class ChatsTest : public testing::Test {
 protected:
  ChatsTest() {
    Clock::Use(&_clock);
    _thread = _anna.Ask(StartWith(2)).chatThreadId;
  }

  template <class R>
  R About() const {
    R request;
    request.chatThreadId = _thread;
    return request;
  }
  RequestSendMessageToThread Message(const std::string& text, bool isSystem = false) const {
    auto request = About<RequestSendMessageToThread>();
    request.message = text;
    request.system = isSystem;
    return request;
  }

  // The start time is read before the constructor body puts this clock into use.
  ManualClock _clock{Clock::UtcNow()};
  Server _server{{.folder = Folders::Data() / "server"}};
  Player _anna{_clock, _server.ApiUrl(), 1}, _ben{_clock, _server.ApiUrl(), 2}, _cleo{_clock, _server.ApiUrl(), 3};
  int64_t _thread = 0;
};

TEST_F(ChatsTest, AThreadIsForItsMembersAndForSoundMessages) {
  EXPECT_EQ(RefusalOf(_cleo, About<RequestGetChatThread>()), "entity not found");
  EXPECT_EQ(RefusalOf(_cleo, About<RequestMarkThreadAsRead>()), "entity not found");
  EXPECT_EQ(RefusalOf(_cleo, Message("psst")), "entity not found");
  EXPECT_EQ(RefusalOf(_anna, StartWith(99)), "user_not_found");
  EXPECT_EQ(RefusalOf(_anna, StartWith(1)), "invalid request");
  RequestStartNewChatThread withBoth = StartWith(2);
  withBoth.recipientUserIds.push_back(3);
  EXPECT_EQ(RefusalOf(_anna, withBoth), "invalid request");
  EXPECT_EQ(RefusalOf(_anna, Message("")), "invalid request");
  EXPECT_EQ(RefusalOf(_anna, Message(std::string(251, 'a'))), "invalid request");
  // The limit is 250 characters, not bytes: 249 letters and one "ä" make 251 bytes in UTF-8 and
  // still pass, while 251 letters were refused above.
  EXPECT_EQ(_anna.Ask(Message(std::string(249, 'a') + "ä")).messages->size(), 1);
}

TEST_F(ChatsTest, OnlyWhatBothHaveSeenMovesIntoAThreadThatNobodyWritesIn) {
  for (int count = 0; count < 80; ++count) _anna.Ask(Message("hello?"));
  EXPECT_EQ(_ben.Ask(About<RequestGetChatThread>()).messages->size(), 80);
  // All 80 stay as long as Ben hasn't seen them. Once he writes, 50 have moved to a page of their
  // own, which leaves 80 + 1 - 50 = 31.
  EXPECT_EQ(_ben.Ask(Message("here")).messages->size(), 31);

  const ChatThreadStripped page = _anna.Ask(RequestAllMyChatThreads()).chatThreadsStripped->back();
  EXPECT_EQ(page.type, "read-only");
  // From here on About and Message speak of the page, which its members can read but no longer
  // write in.
  _thread = page.chatThreadId;
  EXPECT_EQ(_ben.Ask(About<RequestGetChatThread>()).messages->size(), 50);
  EXPECT_EQ(RefusalOf(_ben, Message("late")), "invalid request");
  EXPECT_EQ(RefusalOf(_cleo, About<RequestGetChatThread>()), "entity not found");
}

TEST_F(ChatsTest, OnlyWhatWasSeenCountsAsRead) {
  _anna.Ask(Message("hello?"));
  auto read = About<RequestMarkThreadAsRead>();
  read.lastTimestamp = _ben.Ask(About<RequestGetChatThread>()).messages->back().timestamp;
  // Sets the two messages apart in time. The mark names the first one's timestamp, taken before
  // the second was written but sent after it.
  _server.ShiftClock(1000);
  const int64_t before = _anna.Ask(Message("are you there?")).lastUpdate;
  _ben.Ask(read);
  const auto thread = _ben.Ask(About<RequestGetChatThread>());
  EXPECT_TRUE(thread.messages->at(0).seenByRequestingUser);
  EXPECT_FALSE(thread.messages->at(1).seenByRequestingUser);
  EXPECT_GT(thread.lastUpdate, before) << "a device of his that is off learns of it from the overview";
}

TEST_F(ChatsTest, ABlockSilencesBothUntilItIsLifted) {
  RequestBlockUser block;
  block.user.userId = 1;
  _ben.Ask(block);
  EXPECT_EQ(RefusalOf(_anna, Message("hello?")), "blocked");
  EXPECT_EQ(RefusalOf(_ben, Message("so there")), "blocked");
  EXPECT_EQ(RefusalOf(_anna, StartWith(2)), "blocked");
  // The block is between Anna and Ben only, so she can still write to Cleo.
  EXPECT_EQ(RefusalOf(_anna, StartWith(3)), "");

  RequestUnblockUser unblock;
  unblock.user.userId = 1;
  _ben.Ask(unblock);
  // A single message: the refused ones weren't kept.
  EXPECT_EQ(_anna.Ask(Message("hello")).messages->size(), 1);
}

TEST_F(ChatsTest, WhoHasSwitchedTheChatOffIsSentNothing) {
  _ben.Ask(RequestWriteUserState2("public_client_read_write_type", Json{{"chatEnabled", false}}));
  EXPECT_EQ(RefusalOf(_anna, Message("hello?")), "blocked");
  // Unlike a block this works in one direction, so Ben himself can still write.
  EXPECT_EQ(RefusalOf(_ben, Message("still here")), "");
}

TEST_F(ChatsTest, ASystemMessageIsNewsOnlyToTheOthers) {
  // The thread is new, so the message at 0 is the system message in both answers: seen for its
  // sender, unseen for Ben.
  EXPECT_TRUE(_anna.Ask(Message("a duel began", true)).messages->at(0).seenByRequestingUser);
  EXPECT_FALSE(_ben.Ask(About<RequestGetChatThread>()).messages->at(0).seenByRequestingUser);
}

}  // namespace
}  // namespace vexmo::server
