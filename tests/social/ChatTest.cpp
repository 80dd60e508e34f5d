/*
 * Plays the chat between two players through the whole game with its server, and checks both what
 * the client lists and what the server has stored. A message goes from a thread manager through
 * the request queue to the server; the client lists it at once and the answer comes later. Tests
 * therefore settle the queue before they read the database, and leave that out where the time
 * before the answer is the point. The saved states of both players and the local block list decide
 * together whether the chat is open. The last tests cover the chat of a room and the replies of
 * the cast.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "duel/chat/ChatButton.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/room/ClassicGameStatus.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "social/chat/ChatViewControllerV2.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/chat/VexmoChatWrapper.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/spare/roomchat/VexmoChatRequests.h"
#include "tests/support/Await.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/Refusal.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

namespace {

using Status = duel::ClassicGameStatusEnum;
using support::Await;
using testing::ElementsAre;
using testing::IsEmpty;

// Ada, whose level has unlocked the chat, and Grete of the cast.
class Chat : public testing::Test {
 protected:
  Chat() {
    _game.Do("do begin-at-home-as Ada");
    // The feature is set by hand, since the chat stays closed to a local player without it.
    MyState().Progress().unlockedFeatures = {"chat"};
    MyState().Save(true);
    _grete = *Await(_game, VexmoFriendMethods::Instance().FindUser("Grete"));
    Settle();
  }

  // Gives the shared asset itself, so a change counts at once for checks in the client. Tests in
  // which the server has to act on a change save it as well.
  static account::VexmoPersistedPublicUserState& MyState() {
    return Assets::Named<account::VexmoPersistedPublicUserState>("PublicState");
  }
  // Passes a second and then runs until the request queue is idle. A failed assertion leaves just
  // this function, so the calling test goes on with its own checks.
  void Settle() {
    _game.Pass(1);
    ASSERT_TRUE(_game.RunUntil([] { return backend::Vantor::Instance()->QueueExecutor().IsIdle(); }));
  }
  // Reads the server's table in the order of its numbers, so it shows what was accepted and not
  // what the client lists.
  std::vector<std::string> WrittenBy(int64_t sender) {
    return _game.server.WithDatabase([&](server::Database& database) {
      std::vector<std::string> texts;
      for (auto& [text] :
           database.Rows<std::string>("select text from chat_messages where sender = ? order by number", sender))
        texts.push_back(text);
      return texts;
    });
  }
  // Makes a new object with a manager of its own at each call, as if the screen were opened again.
  // The thread does not belong to the manager: two of them for the same pair write into one.
  ChatThreadManager& Manager() {
    auto& manager = GameObject::Make("Chat").AddComponent<ChatThreadManager>();
    manager.Initialize(_game.UserId(), _grete.userId);
    return manager;
  }
  // Leaves a begun duel: Ada invites, Grete joins on the server, and the refresh tells the client
  // of it before the id is used.
  std::string StartDuel() {
    const auto room = Await(_game, duel::ClassicGameUtilities::Invite(_grete.userId, "invite_friend"));
    _game.Do("server do join Grete");
    support::RefreshRooms(_game);
    return room->Id;
  }

  support::WholeGame _game;
  VexmoUser _grete;
};

TEST_F(Chat, IsOpenOnlyInABegunDuelBetweenTwoWhoBothWantIt) {
  // Goes through the enumerators by name, so a status added later is expected to be closed until
  // it is listed here.
  for (const auto& [name, status] : Enumerators(Status()))
    EXPECT_EQ(VexmoChatWrapper::ChatIsEnabled(status, _grete),
              name == "OnGoing" || name == "Finished" || name == "GiveUp" || name == "TimedOut")
        << name;

  // Without a state the opponent has no publicUserState at all, which leaves the chat open; a
  // state that is there can close it. User 7 stands for somebody who is not blocked.
  const auto isOpenWith = [](int64_t userId, std::optional<std::string> state) {
    VexmoUser user;
    user.userId = userId;
    if (state) user.publicUserState.emplace(state, std::nullopt);
    return VexmoChatWrapper::ChatIsEnabled(Status::OnGoing, user);
  };
  EXPECT_FALSE(VexmoChatWrapper::ChatIsEnabled(Status::OnGoing, std::nullopt));
  EXPECT_FALSE(isOpenWith(-1, {}));
  EXPECT_TRUE(isOpenWith(7, {}));
  EXPECT_FALSE(isOpenWith(7, R"({"chatEnabled": false})"));
  // The opponent's level can stand in for the feature: with none unlocked, level 1 is closed and
  // level 2 is open.
  EXPECT_FALSE(isOpenWith(7, R"({"Progress": {"level": 1, "unlockedFeatures": []}})"));
  EXPECT_TRUE(isOpenWith(7, R"({"Progress": {"level": 2, "unlockedFeatures": []}})"));

  // From here on the local side closes the chat, first for Grete by the block, then for user 7 by
  // the switch and by the missing feature. The changes are not saved, so the check reads the state
  // in memory.
  Await(_game, VexmoFriendMethods::Instance().BlockUser(_grete));
  EXPECT_FALSE(isOpenWith(_grete.userId, {}));
  MyState().ChatEnabled() = false;
  EXPECT_FALSE(isOpenWith(7, {}));
  MyState().ChatEnabled() = true;
  MyState().Progress().unlockedFeatures->clear();
  EXPECT_FALSE(isOpenWith(7, {}));
}

TEST_F(Chat, ShowsAllThatIsWrittenBeforeTheServerKnowsTheThread) {
  ChatThreadManager& manager = Manager();
  // All three are sent without a frame in between, so there is no thread id for them yet. The
  // client lists them already, while the id stays 0 until the queue has settled. The space after
  // "three" must survive the way to the server.
  for (const char* text : {"one", "two", "three "}) manager.SendChatMessage(text);
  EXPECT_EQ(manager.ThreadId(), 0);
  EXPECT_EQ(VexmoChatWrapper::ChatMethodsV2()->Messages(_grete.userId).size(), 3u);
  EXPECT_FALSE(VexmoChatWrapper::ChatMethodsV2()->FindMostRecentChatThread(_grete.userId));
  Settle();
  EXPECT_NE(manager.ThreadId(), 0);
  EXPECT_THAT(WrittenBy(_game.UserId()), ElementsAre("one", "two", "three "));
}

TEST_F(Chat, WithAThirdMemberIsNotTheOneBetweenTheTwo) {
  // Flight mode keeps the client from hearing of the thread while it is still between two. Eve is
  // added meanwhile, and the restart then loads it with three members.
  _game.Do(
      "flight-mode on\nas Eve multiplayer/refresh\nserver do say Grete Ada psst\nserver sql \"update chat_threads set "
      "updated = 1\"");
  _game.Do("server sql \"insert into chat_members select 1, id, 0 from accounts where name = 'Eve'\"");
  _game.Do("flight-mode off\nrestart\ndo arrive");
  Settle();
  // Shows that the thread did arrive, so the empty list below comes from the choice of thread and
  // not from a load that brought nothing.
  EXPECT_EQ(backend::FindModule<backend::ChatMethods>()->GetAllChatThreads().size(), 1u);
  EXPECT_THAT(VexmoChatWrapper::ChatMethodsV2()->Messages(_grete.userId), IsEmpty());
  EXPECT_FALSE(VexmoChatWrapper::ChatMethodsV2()->FindMostRecentChatThread(_grete.userId));
}

TEST_F(Chat, OfANewThreadGoesOnWhenTheScreenHasClosed) {
  ChatThreadManager& first = Manager();
  first.SendChatMessage("one");
  // Destroys the manager before its message has been answered. The second manager must join the
  // thread that is still being made; otherwise there would be two threads for one pair.
  first.Object().DestroyAtOnce();
  Manager().SendChatMessage("two");
  EXPECT_EQ(backend::FindModule<backend::ChatMethods>()->GetAllChatThreads().size(), 1u);
  Settle();
  EXPECT_THAT(WrittenBy(_game.UserId()), ElementsAre("one", "two"));
}

TEST_F(Chat, TakesBackWhatIsRefusedAndSendsWhatFollows) {
  ChatThreadManager& manager = Manager();
  const auto listed = [&] { return VexmoChatWrapper::ChatMethodsV2()->Messages(_grete.userId).size(); };
  // Two rounds, because the first refusal meets a thread that does not exist yet and the second
  // one that does. The list goes from 0 to 1 and back to 0, then to 1 with "one"; in the second
  // round from 1 to 2, back to 1, then to 2.
  for (const char* text : {"one", "two"}) {
    const size_t before = listed();
    Await(_game, VexmoFriendMethods::Instance().BlockUser(_grete));
    manager.SendChatMessage("refused");
    EXPECT_EQ(listed(), before + 1);
    // The notice on the screen is the sign that the refusal has come back, after which the listed
    // message must be gone.
    _game.Do("wait for \"You can't write to this player.\"");
    Settle();
    EXPECT_EQ(listed(), before);
    Await(_game, VexmoFriendMethods::Instance().UnblockUser(_grete));
    manager.SendChatMessage(text);
    Settle();
  }
  EXPECT_THAT(WrittenBy(_game.UserId()), ElementsAre("one", "two"));
}

TEST_F(Chat, CutsAFloodAtItsLimitInUtf16Units) {
  std::string flood;
  // One emoji is two UTF-16 units and four bytes of UTF-8. The 125 that remain make 250 units, and
  // since substr counts bytes, the expected text ends at byte 500, between two emojis.
  for (int i = 0; i < 5000; ++i) flood += "😄";
  _game.Do("open chat Grete\ntap Field/Box\ntype \"" + flood + "\"\npress enter");
  Settle();
  EXPECT_THAT(WrittenBy(_game.UserId()), ElementsAre(flood.substr(0, 125 * std::string("😄").size())));
}

TEST_F(Chat, LooksForNewMessagesOnlyAfterALongerAbsence) {
  // Writes into the tables directly, so that no push tells the client. The insert takes the old
  // value of updated as the message's time, and the thread is then marked as one newer.
  const auto writeWithoutPush = [this] {
    _game.Do("server sql \"insert into chat_messages (thread, sender, text, time) select id, " +
             std::to_string(_grete.userId) + ", 'psst', updated from chat_threads\"\n" +
             "server sql \"update chat_threads set updated = updated + 1\"");
  };
  Manager().SendChatMessage("hello");
  Settle();
  // This absence comes before the message is written and leaves nothing unread. Afterwards an
  // absence of 3 does not find the message and one of 11 does, so the limit lies between the two.
  _game.Do("background 11");
  Settle();
  writeWithoutPush();
  _game.Do("background 3");
  Settle();
  EXPECT_EQ(VexmoChatWrapper::GetUnreadMessagesCount(_grete.userId), 0);
  _game.Do("background 11");
  Settle();
  EXPECT_EQ(VexmoChatWrapper::GetUnreadMessagesCount(_grete.userId), 1);
}

TEST_F(Chat, ButtonCountsWhatIsUnreadUntilTheChatWasOpened) {
  auto& button = *Instantiate(Templates::Named("ChatButton"), &ui::UISystem::Instance()->GetCurrentView()->Object())
                      .GetComponent<duel::ChatButton>();
  const GameObject& badge = *button.Object().Find("Unread");
  button.Init(StartDuel());
  EXPECT_FALSE(badge.IsActive());
  EXPECT_EQ(VexmoChatWrapper::GetUnreadMessagesCount("no room"), 0);

  // Two messages and 148 more make 150 unread, but the badge stops at 99.
  _game.Do("server do say Grete Ada hi 2\nwait for \"2\"\nserver do say Grete Ada hi 148\nwait for \"99\"");
  // The newest message is sent before the chat is opened, and reading must clear the whole count,
  // in the badge as well as in the wrapper.
  _game.Do("server do say Grete Ada newest\ntap ChatButton/Open\nwait for \"newest\"\ntap Header/Back");
  Settle();
  EXPECT_FALSE(badge.IsActive());
  EXPECT_EQ(VexmoChatWrapper::GetUnreadMessagesCount(_grete.userId), 0);
}

TEST_F(Chat, ALongOneIsListedWholeThoughItsThreadStaysShort) {
  _game.Do("open chat Grete");
  std::vector<std::string> written;
  // The senders take turns, even numbers from Ada and odd ones from Grete, so any 40 in a row hold
  // 20 of hers.
  for (int number = 0; number < 140; ++number) {
    const bool isMine = number % 2 == 0;
    _game.server.Steer({"do", "say", isMine ? "Ada" : "Grete", isMine ? "Grete" : "Ada",
                        written.emplace_back(std::to_string(number))});
  }
  // Reads the texts from the scroller's model anew at each call, since the list may still be
  // filling while RunUntil asks.
  const auto listed = [] {
    std::vector<std::string> texts;
    for (const auto& each : World::Get().Find<ChatViewScrollerV2>()->GetModel()->ChatMessages)
      texts.push_back(each.Message);
    return texts;
  };
  EXPECT_TRUE(_game.RunUntil([&] { return listed() == written; }));
  EXPECT_EQ(VexmoChatWrapper::ChatMethodsV2()->FindMostRecentChatThread(_grete.userId)->Messages().size(), 40u);

  // The new login makes the client build the list again from the server. The unread count looks at
  // the short thread alone: half of its 40 messages are Grete's, hence 20.
  _game.Do("logout\nwait for \"Who's playing?\"\ntap \"Ada\"\ndo arrive\nopen chat Grete");
  EXPECT_TRUE(_game.RunUntil([&] { return listed() == written; }));
  EXPECT_EQ(backend::FindModule<backend::ChatMethods>()->GetUnreadMessages(), 20) << "of the 40 in the short one";
}

TEST_F(Chat, ARoomHasOneOfItsOwnForItsTwoPlayers) {
  const std::string room = StartDuel();
  roomchat::VexmoChatRequests chat(backend::Vantor::Instance()->QueueExecutor());
  Await(_game, chat.SendMessage(room, "one", "en_GB"));
  Await(_game, chat.SendMessage(room, "two", "en_GB"));
  const auto answer = Await(_game, chat.GetMessages(room, "en_GB"));
  ASSERT_EQ(answer.messages.Items().size(), 2u);
  EXPECT_EQ(answer.TryGetGameId(), room);
  const auto& last = answer.messages.Items().back();
  // The number in the id counts from zero within the room, so the second message has |1. The
  // receiver follows from the duel, as SendMessage is given just the room.
  EXPECT_EQ(std::tie(last.id, last.message, last.from, last.to),
            std::tuple(room + "|1", "two", _game.UserId(), _grete.userId));
  // Leaves ten minutes either way between the time of the message and the clock.
  EXPECT_LT(std::abs(last.GetElapsedTime().TotalSeconds()), 600);

  // Ada has no part in the duel of Bjarke and Grete, so its messages are refused as not found. An
  // empty text is refused as well, and so is a message to somebody who is blocked.
  _game.Do("server do invite Bjarke Grete");
  EXPECT_EQ(support::RefusalOf(_game, chat.GetMessages("r2", "en_GB")), "entity not found");
  EXPECT_EQ(support::RefusalOf(_game, chat.SendMessage(room, "", "en_GB")), "invalid request");
  Await(_game, VexmoFriendMethods::Instance().BlockUser(_grete));
  EXPECT_NE(support::RefusalOf(_game, chat.SendMessage(room, "three", "en_GB")), "");
}

TEST_F(Chat, TheCastGreetsOnceAndAnswersSeveralMessagesWithOne) {
  StartDuel();
  // The cast gets more than one turn to speak, and still a single greeting may be written.
  _game.Do("server hurry smallTalk/\nserver hurry opponents/\nserver hurry smallTalk/");
  EXPECT_EQ(WrittenBy(_grete.userId).size(), 1u);

  ChatThreadManager& manager = Manager();
  // Both messages reach the server before the cast has its turn, so they share an answer. The
  // greeting and that answer make 2, and the second turn adds nothing.
  for (const char* text : {"one", "two"}) manager.SendChatMessage(text);
  Settle();
  _game.Do("server hurry smallTalk/\nserver hurry smallTalk/");
  EXPECT_EQ(WrittenBy(_grete.userId).size(), 2u);
}

TEST_F(Chat, TheCastSaysSomethingElseEachTime) {
  // Each message is settled and answered before the next is sent; otherwise several would share an
  // answer and fewer than 12 would be written.
  for (int message = 0; message < 12; ++message) {
    Manager().SendChatMessage("Hello");
    Settle();
    _game.Do("server hurry smallTalk/");
  }
  const auto answers = WrittenBy(_grete.userId);
  EXPECT_EQ(answers.size(), 12u);
  // A set drops duplicates, so equal sizes mean that no answer came twice.
  EXPECT_EQ(std::set(answers.begin(), answers.end()).size(), answers.size());
}

TEST_F(Chat, TheCastIsSilentToWhoeverBlockedThemOrSwitchedTheChatOff) {
  ChatThreadManager& manager = Manager();
  manager.SendChatMessage("one");
  // In both halves the message goes out while the chat is open, and the obstacle follows before
  // the cast has its turn, so what counts is the state at the time of the answer. Switching the
  // chat on again must not bring a late answer to the first message.
  MyState().ChatEnabled() = false;
  MyState().Save(true);
  Settle();
  _game.Do("server hurry smallTalk/");

  MyState().ChatEnabled() = true;
  MyState().Save(true);
  manager.SendChatMessage("two");
  Settle();
  Await(_game, VexmoFriendMethods::Instance().BlockUser(_grete));
  _game.Do("server hurry smallTalk/");
  EXPECT_THAT(WrittenBy(_grete.userId), IsEmpty());
}

}  // namespace

}  // namespace vexmo::social
