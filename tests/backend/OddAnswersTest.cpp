/*
 * Feeds the backend modules scripted replies and checks both the requests they send and the state
 * they are left in. A fixture builds the queue, store and cache by hand, without a server, and
 * hands them to each module a test asks for. A test queues its replies first, then starts a
 * request and runs frames until the promise settles. The replies include single objects in place
 * of lists, missing parts, unknown names and refusals. What was stored before should mostly
 * survive them.
 */
#include <gmock/gmock.h>

#include "backend/chat/ChatMethods.h"
#include "backend/commerce/CommerceMethods.h"
#include "backend/happenings/HappeningsMethods.h"
#include "backend/spare/FriendMethods.h"
#include "backend/spare/account/UserMethods.h"
#include "backend/statistics/StatisticMethods.h"
#include "backend/userstate/UserStateMethods.h"
#include "connector/FilePersistence.h"
#include "engine/Engine.h"
#include "engine/data/Folders.h"
#include "tests/support/Await.h"
#include "tests/support/ScriptedHttp.h"
#include "tests/support/Until.h"

namespace vexmo::backend {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// What the modules send, and what they make of answers that our own server doesn't give.
class OddAnswersTest : public testing::Test {
 protected:
  OddAnswersTest() {
    Clock::Use(&_clock);
    Log::SetLowestLevel(LogLevel::Information);
    // The handler keeps a pointer to this fixture, so the destructor has to remove it before the
    // lines it writes to are gone.
    Log::SetHandler([this](LogLevel, std::string_view line) { _log.emplace_back(line); });
    _queue.UserId = 5;
    _queue.Session = "s";
  }
  ~OddAnswersTest() override { Log::SetHandler({}); }

  template <class M>
  M& Module(const std::string& name) {
    // The asset is looked up by name and then wired to this fixture's parts. Init has to run
    // before a request is made, since it supplies the queue that sends it.
    auto& module = Assets::Named<M>(name);
    module.Init({&_queue, _store, &_cache, &_pushes, &Assets::Named<UserMethods>("UserMethods")});
    return module;
  }
  // Replies are queued ahead of the requests that take them, so a test has to script them in the
  // order in which the module will ask.
  void Answer(std::string json) { _http->replies.push_back({200, std::move(json)}); }
  void Refuse(std::string_view message) { _http->replies.push_back({500, JsonText({{"message", message}})}); }
  // Needs at least one request to have been sent, as it takes the last of the list.
  const Json& LastSent() const { return _http->sent.back().json; }

 public:
  template <class Condition>
  bool RunUntil(const Condition& isSo) {
    // Each turn runs an engine frame and then the queue, so promises settle only while a test
    // waits.
    return support::RunUntil(_clock, isSo, [this] {
      RunFrame();
      _queue.Update();
    });
  }

 protected:
  ManualClock _clock{DateTime(2026, 3, 10, 12)};
  std::vector<std::string> _log;
  std::shared_ptr<support::ScriptedHttp> _http = std::make_shared<support::ScriptedHttp>();
  // Declared before the queue and the cache, whose initialisers take it. The same holds for the
  // scripted HTTP, which the queue takes.
  std::shared_ptr<connector::IPersistence> _store =
      std::make_shared<connector::FilePersistence>(Folders::Data() / "store");
  connector::QueueExecutor _queue{"http://127.0.0.1/api/", "vexmo", _store, _http};
  connector::CorvelCache _cache{_store};
  connector::ClientPushHandler _pushes;
};

TEST_F(OddAnswersTest, EveryRefusedLoginTriesTheDeviceOnce) {
  auto& users = Module<UserMethods>("UserMethods");
  // The second round shows that the first leaves nothing behind that would keep the device from
  // being tried again.
  for (int i = 0; i < 2; ++i) {
    Refuse(connector::ServerError::WrongPassword);
    // The device is known as ada with another password, so the module logs in once more with that
    // one. It is refused as well, which ends the attempt after three requests.
    Answer(R"({"users":{"user":{"userId":5,"username":"ada","password":"old"}}})");
    Refuse(connector::ServerError::WrongPassword);
    EXPECT_THROW(support::Await(*this, users.RequestLogin("ada", "guessed")), connector::ServerError);
    // Reading the flag also resets it, so that the second round has to raise it anew.
    ASSERT_TRUE(RunUntil([&] { return std::exchange(users.RegistrationRequired, false); }));
    EXPECT_THAT(_http->Paths(), ElementsAre("login", "identify", "login"));
    EXPECT_FALSE(users.HasLocalUserData());
    _http->sent.clear();
  }
}

TEST_F(OddAnswersTest, ThePlayerChoosesAmongSeveralAccounts) {
  auto& users = Module<UserMethods>("UserMethods");
  size_t offered = 0;
  users.OnUserSelectionRequired.Add(
      [&](const std::vector<connector::SessionUserAndWallet>& all) { offered = all.size(); });
  // Two users on one device: the module offers both and stores neither. With no request left out,
  // it waits for the player's choice.
  Answer(R"({"users":[{"user":{"userId":5}},{"user":{"userId":6}}]})");
  users.LoginOrRegister();
  ASSERT_TRUE(RunUntil([&] { return offered == 2; }));
  EXPECT_FALSE(users.HasLocalUserData());
  EXPECT_EQ(_queue.GetRequestsOut(), 0);
}

TEST_F(OddAnswersTest, PlayersWhoAreOnlineComeWithTheirStatistics) {
  auto& users = Module<UserMethods>("UserMethods");
  const StatisticName won{"Won", "7"};
  const auto find = [&] {
    return support::Await(
        *this, users.RequestFindUsersOnline("en_GB", 1000, {{{won}, StatisticAggregationPeriod::AllTime}, {}}, 3));
  };
  // No reply is scripted for this first search, and it counts as nobody found. It serves to show
  // the request below.
  EXPECT_TRUE(find().empty());
  // A name and its group are joined by a colon. The second group was left empty, and still goes
  // out with an empty list and the daily period.
  EXPECT_EQ(JsonText(LastSent().at("statisticsRequests")),
            R"([{"statisticNames":["Won:7"],"aggregation":"all_time"},{"statisticNames":[],"aggregation":"daily"}])");

  // Users and entries come as single objects and are read as lists of one. The value is 2^32 + 3,
  // of which the low 32 bits remain, hence the 3 expected below.
  Answer(R"({"users":{"user":{"userId":7},"statisticEntries":{"name":"Won:7","value":4294967299,"updates":9}}})");
  const UserWithStatEntries found = find().at(0);
  EXPECT_EQ(found.User.userId, 7);
  ASSERT_TRUE(found.EntryForName(won));
  EXPECT_EQ(found.EntryForName(won)->Value, 3);
  // The group is part of the name, so the same prefix with another group finds nothing.
  EXPECT_FALSE(found.EntryForName({"Won", "8"}));
}

TEST_F(OddAnswersTest, APurchaseNamesTheWalletsThatItChangesAndItsOffer) {
  auto& commerce = Module<CommerceMethods>("CommerceMethods");
  Answer(R"({"products":[
      {"name":"pack","prices":[{"currency":1,"amount":10},{"currency":3,"amount":1}],"walletAmount":{"currency":9,"amount":5}},
      {"name":"gift","prices":{"currency":1,"amount":0},"walletAmount":{"currency":9,"amount":5}},
      {"name":"bundle","type":7,"walletAmount":{"currency":2,"amount":1},
       "bundleConfig":{"bundleEntries":[{"productName":"gone"},{"productName":"pack"},{"productName":"gift"}]}}],
      "offers":{"campaignKey":"spring:1","productNames":"gift"}})");
  const CommerceData catalogue = support::Await(*this, commerce.RequestGetProducts());
  // Paying with Coin, currency 1, the pack touches 1 for its price and 9 for what it gives; its
  // price in currency 3 plays no part. The gift costs 0, which leaves 9. The bundle has no price,
  // skips the product that is gone and names 9 once, though two of its entries give it. Its own
  // currency 2 isn't named.
  for (const auto& [name, currencies, campaign] :
       {std::tuple("pack", "[1,9]", "null"), {"gift", "[9]", R"("spring:1")"}, {"bundle", "[9]", "null"}}) {
    support::Await(*this, commerce.RequestPurchaseProduct2(
                              {.Product = *catalogue.GetProduct(name), .CurrencyId = CurrencyId::Coin}, true));
    EXPECT_EQ(JsonText(LastSent().at("currencies")), currencies) << name;
    // The campaign goes with the product that the offer names, not with a bundle that contains it.
    EXPECT_EQ(JsonText(LastSent().at("campaignKey")), campaign) << name;
  }
}

TEST_F(OddAnswersTest, WhatAnAnswerLeavesOutOrAddsSpoilsNoBelongings) {
  auto& commerce = Module<CommerceMethods>("CommerceMethods");
  // An unknown currency is logged and left out, and the wallet that follows it is still set.
  Answer(R"({"wallet":[{"currency":77,"amount":1},{"currency":1,"amount":250}]})");
  EXPECT_THAT(support::Await(*this, commerce.RequestGetAllBalancesBatch()),
              ElementsAre(testing::Field(&WalletData::Amount, 250)));
  EXPECT_THAT(_log, Contains("[Commerce] Wallet for currency 77 not found!"));
  EXPECT_THAT(_log, Contains("[Commerce] Setting wallet: Coin(1) with amount: 250"));

  ProductData hat, wig;
  hat.Name = "hat";
  wig.Name = "wig";
  commerce.InventoryData().AddOne({"hat", 1});
  // The failed products come as a bare string instead of a list. What isn't named there counts as
  // consumed, so the wig succeeds though the inventory holds no wig, while the hat stays.
  Answer(R"({"newInventory":null,"unsuccessfulCommerceRequests":"hat"})");
  const auto results = support::Await(*this, commerce.RequestConsumeProductBatch({{hat, 1}, {wig, 1}}));
  EXPECT_FALSE(results.at(0).Success);
  EXPECT_TRUE(results.at(1).Success);
  EXPECT_EQ(commerce.InventoryData().GetItems().size(), 1);
  // Without a refusal the one hat is taken away locally, which empties the inventory.
  support::Await(*this, commerce.RequestConsumeProduct(hat, 1, 0));
  EXPECT_TRUE(commerce.InventoryData().GetItems().empty());

  // A history is stored beforehand, because a refused request falls back on it instead of failing.
  commerce.PurchaseHistoryData()->Set(PurchaseHistoryData{true, {{"hat", 2}}});
  Refuse(connector::ServerError::InternalError);
  EXPECT_TRUE(support::Await(*this, commerce.RequestGetPurchaseHistory()).HasHistoricPurchases());
}

TEST_F(OddAnswersTest, ACopyThatIsGoneFailsItsRequestAndChangesNothing) {
  auto& chats = Module<ChatMethods>("ChatMethods");
  Answer(R"({"chatThreadId":3,"members":[5,7],"messages":{"message":"hello"}})");
  const auto thread = support::Await(*this, chats.GetChatThread({3}));
  // CACHE_OK brings no content: it stands for the copy kept from an earlier answer. Here that copy
  // is the thread fetched just above.
  Answer(R"({"status":"CACHE_OK","chatThreadId":3})");
  support::Await(*this, thread->Refresh());

  // With the copies gone the same answer stands for nothing, so the request has to fail rather
  // than pass on an empty thread.
  _cache.Clear();
  Answer(R"({"status":"CACHE_OK","chatThreadId":3})");
  EXPECT_THROW(support::Await(*this, thread->Refresh()), std::runtime_error);
  Answer(R"({"status":"CACHE_OK"})");
  EXPECT_THROW(support::Await(*this, chats.RefreshAll()), std::runtime_error);
  EXPECT_THAT(chats.GetAllChatThreads(), ElementsAre(thread));
  // The one message is still unread, so the failed refreshes left the thread's contents alone.
  EXPECT_EQ(thread->GetUnreadMessages(), 1);
  EXPECT_FALSE(chats.IsAutomaticRefreshEnabled());  // nobody has logged in

  Answer(R"({"status":"CACHE_OK"})");
  EXPECT_THROW(support::Await(*this, Module<FriendMethods>("FriendMethods").GetFriendshipList()), std::runtime_error);
}

TEST_F(OddAnswersTest, AnEmptyOrSpoiltCalendarLeavesTheStoredOne) {
  auto& happenings = Module<HappeningsMethods>("HappeningsMethods");
  const auto fetch = [&](std::string json) {
    Answer(std::move(json));
    return support::Await(*this,
                          happenings.RequestListHappenings(Clock::LocalNow().Date(), TimeSpan::FromDays(2), true));
  };
  fetch(R"({"instances":{"name":"first","baseType":"message"}})");
  // Two days are sent as 172800 seconds.
  EXPECT_EQ(LastSent().at("searchDurationSeconds"), 48 * 3600);
  // The start is midnight by the player's own clock, written as if that were UTC, so it divides
  // evenly into days.
  EXPECT_EQ(LastSent().at("searchStartEpochSecondsClientTimeZone").get<int64_t>() % (24 * 3600), 0);
  EXPECT_TRUE(fetch("{}").empty());
  // One unknown base type fails the whole answer, including the valid happening before it.
  EXPECT_THROW(fetch(R"({"instances":[{"baseType":"message"},{"baseType":"GameEvent"}]})"),
               InvalidHappeningBaseTypeException);
  // Neither the empty answer nor the failed one replaced the list from the first fetch.
  EXPECT_THAT(*happenings.PersistedData().Get(), ElementsAre(testing::Field(&HappeningData::Name, "first")));
}

struct Note {
  std::string text;

  static constexpr auto Fields() { return FieldTable(Field("text", &Note::text)); }
};
// Takes the server's text as it is and keeps its own when there is none. Returning None tells the
// module that nothing needs to be sent back.
class NoteDocument : public UserStatePersistedData<Note> {
  ServerAction UpdateFromServerData(const Note* serverData) override {
    if (serverData) Set(*serverData);
    return ServerAction::None;
  }
};

TEST_F(OddAnswersTest, OnlyThePlayersOwnKnownDocumentsAreMerged) {
  auto& note = Assets::Make<NoteDocument>("note", {{"fileName", "note"}});
  Assets::Make<UserStateMethods>("states", {{"persistedDatas", {"note"}}});
  auto& states = Module<UserStateMethods>("states");
  // The state itself travels as text inside the JSON, and a null namespace is the plain document
  // that the note stands for.
  const auto element = [](int64_t user, const char* text, Json nameSpace = nullptr,
                          const char* type = "private_client_read_write_type") {
    return Json{{"requestedUserId", user},
                {"userStateType", type},
                {"userStateNamespace", nameSpace},
                {"userStateData", ToText(Note{text})}};
  };
  const int64_t player = states.GetPlayerUserId();

  // The valid document comes first, and still isn't set when the second has an unknown type. An
  // answer that can't be read in full changes nothing.
  Answer(JsonText({{"batchedResponse", {element(player, "mine"), element(player, "odd", nullptr, "odd_type")}}}));
  EXPECT_THROW(support::Await(*this, states.RequestReadAllPlayerUserStatesBatched()), std::out_of_range);
  EXPECT_FALSE(note.IsSet());

  // Of the three, the first has a namespace without a local document and is logged, the second is
  // merged, and the third belongs to another player and is passed over.
  Answer(JsonText(
      {{"batchedResponse", {element(player, "new", "later"), element(player, "mine"), element(player + 1, "other")}}}));
  EXPECT_THROW(support::Await(*this, states.RequestReadAllPlayerUserStatesBatched()),
               std::invalid_argument);  // nothing to write
  EXPECT_EQ(note.Get()->text, "mine");
  // Two reads and no write, since the note asked for none.
  EXPECT_EQ(_http->sent.size(), 2);
  EXPECT_THAT(_log,
              Contains("[UserState] Didn't find local data for type: PrivateClientReadWrite with namespace: later"));
}

struct Games : Stats {
  StatisticEntry Won;

  // With a prefix and no group the statistic is asked for as Won:default, the name in the log and
  // in the last answer below.
  static StatEntries<Games> Statistics() { return {{{.Prefix = "Won"}, &Games::Won}}; }
};

TEST_F(OddAnswersTest, AMissingStatisticIsEmptyButAnAnswerThatDoesNotFitFails) {
  auto& statistics = Module<StatisticMethods>("StatisticMethods");
  const auto read = [&](std::string json) {
    Answer(std::move(json));
    return support::Await(*this, statistics.GetUserStatistics<Games>(GetUserStatsParameters()));
  };
  // The right period with no entry means the player has no such value yet: Won is marked Null and
  // the gap is logged, but the request succeeds.
  EXPECT_TRUE(read(R"({"entries":{"request":{"aggregation":"all_time"},"result":{"entries":[]}}})").at(0).Won.Null);
  EXPECT_THAT(_log, Contains(HasSubstr("could not get statistic Won:default")));
  // These fail because they don't match what was asked: no answer at all, another period, a result
  // without its list, and two entries for the one statistic requested.
  for (
      const char* json :
      {"{}", R"({"entries":{"request":{"aggregation":"daily"},"result":{"entries":[]}}})",
       R"({"entries":{"request":{"aggregation":"all_time"},"result":{}}})",
       R"({"entries":{"request":{"aggregation":"all_time"},"result":{"entries":[{"name":"Won"},{"name":"Won:default"}]}}})"})
    EXPECT_THROW(read(json), std::exception) << json;
}

}  // namespace
}  // namespace vexmo::backend
