/*
 * Lets two clan modules, Ada's in the game's hub and Ben's assembled beside it, work on the same
 * clans through one server and one clock. The fixture's RunUntil drives both, and tests hand the
 * fixture to Await so that requests of either player get answered. The server tests follow a clan
 * from founding to deletion, a request to join, and a refresh answered from the cache. The last
 * two need no server and check how dictionaries are read and how actions are written as text.
 */
#include <gmock/gmock.h>

#include "backend/spare/clans/ClanMethods.h"
#include "connector/FilePersistence.h"
#include "connector/ObservableHandler.h"
#include "engine/data/Folders.h"
#include "platform/PushMessaging.h"
#include "server/core/Server.h"
#include "tests/support/Await.h"
#include "tests/support/GameClient.h"
#include "tests/support/Player.h"

namespace vexmo::backend {
namespace {

using namespace connector;
using testing::ElementsAre;
using testing::SizeIs;

constexpr int64_t Ben = 7;

// A process has one hub, so the second player's module is put together by hand.
struct SecondClient : support::TestAccount {
  SecondClient(ManualClock& clock, const std::string& apiUrl) : player(clock, apiUrl, Ben) {
    // Holds pointers to the queue, the cache, the push handler and this account, so it is put
    // together in the constructor's body, when all members exist, and they have to outlive the
    // clan module.
    const VantorMethodsParams shared{&player.queue, store, &cache, &pushes, this};
    Init(shared);
    clans.Init(shared);
  }
  int64_t GetUserId() const override { return Ben; }

  support::Player player;
  // Has to stay above the cache, which is built from it. The folder is Ben's own, so his files
  // don't mix with Ada's.
  std::shared_ptr<IPersistence> store = std::make_shared<FilePersistence>(Folders::Cache() / "ben");
  connector::CorvelCache cache{store};
  connector::ClientPushHandler pushes;
  ClanMethods clans;
};

class ClanMethodsTest : public testing::Test {
 protected:
  ClanMethodsTest() {
    EXPECT_TRUE(RunUntil([this] { return !_ada.GetClanTemplates().empty(); }));  // they come with the login
  }

  int64_t Ada() { return _game.hub.QueueExecutor().UserId; }
  // Both modules get the template from Ada's list, the one that the constructor has waited for. An
  // index outside the list throws.
  void UseTemplate(size_t index) {
    for (ClanMethods* each : {&_ada, &_ben}) each->SetCurrentTemplate(_ada.GetClanTemplates().at(index));
  }

 public:
  // Public because Await is given the fixture in place of the game. The game doesn't know Ben's
  // queue, so it is updated here on each check; otherwise his requests would get no turn while a
  // test waits.
  bool RunUntil(const std::function<bool()>& isSo) {
    return _game.RunUntil([&] {
      _second.player.queue.Update();
      return isSo();
    });
  }

 protected:
  server::Server _server{{.folder = Folders::Data() / "server"}};
  // Made before the game, whose settings refer to the module by this name. The members below also
  // depend on their order: Ben's client needs the game's clock and the server's address.
  ClanMethods& _ada = Assets::Make<ClanMethods>("clans");
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"additionalMethods", {"clans"}}}};
  SecondClient _second{_game.clock, _server.ApiUrl()};
  ClanMethods& _ben = _second.clans;
};

TEST_F(ClanMethodsTest, AnOpenClanIsFoundedFoundJoinedAndDeleted) {
  // No template has been chosen and Ada has no clan, so neither call can succeed yet.
  EXPECT_THROW(support::Await(*this, _ada.CreateClan("Owls")), std::logic_error);
  EXPECT_THROW(support::Await(*this, _ada.RefreshClan()), std::logic_error);
  EXPECT_THAT(*support::Await(*this, _ada.ListClanActions()).AvailableActionsList, SizeIs(19));
  UseTemplate(0);
  // The updates apply in order: the first sets language and a level of 9, the additive one
  // replaces only the level, with 5, and keeps the language. The searches below rely on that 5.
  support::Await(*this,
                 _ada.CreateClan("Night Owls", {PublicDictionaryUpdate({{"language", "en"}, {"requiredLevel", 9}}),
                                                PublicDictionaryUpdateAdditive({{"requiredLevel", 5}})}));
  EXPECT_TRUE(_ada.IsClanLeader());
  EXPECT_EQ(_ada.GetPublicDictionary().GetValue("language"), "en");

  using enum SearchOperator;
  // With a level of 5, LESS_THAN 6 and GREATER_THAN 4.5 match, while GREATER_THAN 5 doesn't
  // because the comparison is strict. A number compared with text matches nothing and is no error.
  const std::pair<ClanMethods::Conditions, size_t> searches[] = {
      {{{"language", EQUALS, "en"}, {"requiredLevel", LESS_THAN, 6}}, 1},
      {{{"language", EQUALS, "de"}, {"requiredLevel", LESS_THAN, 6}}, 0},
      {{{"requiredLevel", GREATER_THAN, 4.5}}, 1},
      {{{"requiredLevel", GREATER_THAN, 5}}, 0},
      {{{"requiredLevel", LESS_THAN, "many"}}, 0}};
  for (const auto& [conditions, count] : searches)
    EXPECT_THAT(*support::Await(*this, _ben.Search(10, conditions)).SearchResult, SizeIs(count));
  // An unknown field or operator throws from the call itself, so there is no promise to await.
  EXPECT_THROW(_ben.Search(10, {{"colour", EQUALS, "red"}}), std::invalid_argument);
  EXPECT_THROW(_ben.Search(10, {{"language", SearchOperator(7), "en"}}), std::invalid_argument);
  EXPECT_TRUE(support::Await(*this, _ben.Search("larks", 10, {})).SearchResult->empty());
  // Part of the name is enough and case doesn't matter: "owl" finds "Night Owls".
  const Clan owls = support::Await(*this, _ben.Search("owl", 10, {})).SearchResult->at(0);

  support::Await(*this, _ben.Join(owls, {ChatMessageSend("hello")}));
  EXPECT_TRUE(_ben.IsMyClan(owls));
  // Joining the clan one is already in resolves at once, without a turn of the game. The same goes
  // for reading the members a second time below.
  EXPECT_TRUE(_ben.Join(*_ben.GetClan()).IsResolved());
  EXPECT_EQ(support::Await(*this, _ada.RefreshClan()).clan->Chat->Messages->at(0).Message, "hello");
  support::Await(*this, _ada.ReadClanMembers(true));
  EXPECT_TRUE(_ada.GetUserInClan(Ben));
  EXPECT_TRUE(_ada.ReadClanMembers(true).IsResolved());

  // A member can't kick out the leader, and the leader can't delete the clan while Ben is still in
  // it. She hands it over before she leaves, so that Ben, alone and in charge, can delete it.
  EXPECT_THROW(support::Await(*this, _ben.Execute({MembershipKickout(Ada())})), VantorRequestException);
  EXPECT_THROW(support::Await(*this, _ada.Delete()), VantorRequestException);
  support::Await(*this, _ada.Execute({LeadershipHandover(Ben)}));
  support::Await(*this, _ada.Leave());
  EXPECT_FALSE(_ada.GetClan());
  support::Await(*this, _ben.Delete());
  EXPECT_THROW(support::Await(*this, _ada.ReadClan({owls.Id})), VantorRequestException);
  // The name is free again after the deletion, and Ben, who has no clan now, can use it.
  support::Await(*this, _ben.CreateClan("Night Owls"));
}

TEST_F(ClanMethodsTest, TheLeaderHearsOfARequestAndApprovesIt) {
  platform::PushMessaging::Get().Connect(_server.ApiUrl());
  ASSERT_TRUE(RunUntil([&] { return !_game.hub.Get<IUserMethods>()->GetPushToken().empty(); }));
  UseTemplate(1);
  const Clan team = *support::Await(*this, _ada.CreateClan("Owls")).clan;
  bool isTold = false;
  ObservableHandler observer(_game.hub.ClientPushHandler(), ClanRefreshObservablePath(team.Id));
  observer.NotfiyListeners.Add([&](const ObservablePath&) { isTold = true; });
  // Clears the flag as it reads it, so every call waits for news of its own and one push can't
  // satisfy two of them.
  const auto adaHears = [&] { return RunUntil([&] { return std::exchange(isTold, false); }); };

  // Kept as the server wrote it, because cancelling takes the text of the request. Text that isn't
  // an object, such as "[]", is refused before anything is sent.
  const std::string request = support::Await(*this, _ben.JoinRequest(team)).clan->NonMemberActionList->at(0);
  ASSERT_TRUE(adaHears());
  EXPECT_THROW(_ben.CancelJoinRequest({team.Id}, "[]"), JsonError);
  EXPECT_TRUE(support::Await(*this, _ben.CancelJoinRequest({team.Id}, request)).clan->NonMemberActionList->empty());
  ASSERT_TRUE(adaHears());
  // Under this template a request alone doesn't make Ben a member; that takes the approval below.
  support::Await(*this, _ben.JoinRequest(team));
  EXPECT_FALSE(_ben.GetClan());
  ASSERT_TRUE(adaHears());

  EXPECT_THROW(_ada.UpdateRequests({NonClanMemberRequest::Parse(R"({"requestee":1.5})")}), JsonError);
  support::Await(*this, _ada.RefreshClan());
  // The users behind the requests are not there as soon as the refresh is, so they get a wait of
  // their own.
  ASSERT_TRUE(RunUntil([&] { return !_ada.GetMembershipRequestUsers().empty(); }));
  EXPECT_EQ(_ada.GetMembershipRequestUsers().at(0).userId, Ben);
  support::Await(*this, _ada.Execute({MembershipRequestApprove(_ada.GetRequests().at(0))}));
  EXPECT_TRUE(_ada.IsUserInMyClan(Ben));
  EXPECT_TRUE(RunUntil([&] { return _ada.GetRequests().empty() && _ada.GetMembershipRequestUsers().empty(); }));
}

TEST_F(ClanMethodsTest, AnUnchangedClanComesFromTheCache) {
  UseTemplate(0);
  const Clan owls = *support::Await(*this, _ada.CreateClan("Owls")).clan;
  std::vector<std::string> statuses, raised;
  // Hears only the answers in Ada's queue. What Ben asks directly further down goes through his
  // and isn't listed.
  _game.hub.QueueExecutor().ListenToRequests<RefreshClan>(
      [&](const ClanResult& answer) { statuses.push_back(answer.status); });
  _ada.OnClanRefreshedEvent.Add([&](const ClanResult& result) { raised.push_back(*result.clan->Name); });

  // Id 0 makes the module forget the clan; the next call brings it back from the cache without
  // awaiting the server.
  _ada.SetClanId({0});
  EXPECT_FALSE(_ada.GetClan());
  _ada.LoadClanFromCache({owls.Id});
  EXPECT_TRUE(_ada.IsMyClan(owls));
  EXPECT_EQ(support::Await(*this, _ada.RefreshClan()).clan->MemberCount, 1);
  support::Await(*this, _ben.Join(owls, {ClanDictionaryUpdateAdditive({{"plan", "win"}})}));
  const ClanResult fresh = support::Await(*this, _ada.RefreshClan());
  EXPECT_EQ(_ada.GetClanDictionary().GetValue("plan"), "win");
  // Ben sends the key and time of Ada's copy, yet he is answered OK and not CACHE_OK.
  EXPECT_EQ(_second.player.Ask(RefreshClan({owls.Id}, fresh.cacheKey, fresh.cacheTimestamp)).status, "OK");

  // The request goes out while the copy exists, so the server answers CACHE_OK, but by then the
  // cache is empty and there is nothing to show. The refresh fails and raises no event: three
  // statuses, two names.
  const auto lost = _ada.RefreshClan();
  _game.hub.CorvelCache().Clear();
  EXPECT_THROW(support::Await(*this, lost), std::runtime_error);
  EXPECT_THAT(statuses, ElementsAre("CACHE_OK", "OK", "CACHE_OK"));
  EXPECT_THAT(raised, ElementsAre("Owls", "Owls"));
}

TEST(ClanDictionaryTest, WhatIsNoObjectCountsAsEmpty) {
  ClanDictionary dictionary;
  dictionary.UpdateDictionary(R"({"motto":"Think"})");
  // A missing value leaves the dictionary as it was, while text that can't be parsed empties it.
  dictionary.UpdateDictionary(std::nullopt);
  EXPECT_TRUE(dictionary.ContainsKey("motto"));
  dictionary.UpdateDictionary("no JSON");
  EXPECT_FALSE(dictionary.ContainsKey("motto"));
}

TEST(ClanActions, CarryTheirArgumentsAsText) {
  const NonClanMemberRequest request{{{"requestee", 7}, {"note", "hi"}}};
  // The argument is JSON packed into a string, hence the escaped quotes. An action without one
  // carries "", which differs from the "{}" of an empty update; an absent emoji is written as
  // null, not left out.
  const std::pair<ClanApiInvocation, std::string> cases[] = {
      {MembershipRequest(), R"({"action":{"actionId":"MembershipRequest"},"argument":""})"},
      {MembershipRequestDeny(request),
       R"({"action":{"actionId":"MembershipRequestDeny"},"argument":"{\"requestee\":7,\"note\":\"hi\"}"})"},
      {ModeratorPromote(7), R"({"action":{"actionId":"ModeratorPromote"},"argument":"{\"id\":7}"})"},
      {ChatMessageReaction(5, 7, std::nullopt),
       R"({"action":{"actionId":"ChatMessageReaction"},"argument":"{\"messageTimeStamp\":5,\"senderUserId\":7,\"emojiId\":null}"})"},
      {ClanDictionaryUpdate(Json::object()), R"({"action":{"actionId":"ClanDictionaryUpdate"},"argument":"{}"})"},
  };
  for (const auto& [action, text] : cases) EXPECT_EQ(ToText(action), text);
}

}  // namespace
}  // namespace vexmo::backend
