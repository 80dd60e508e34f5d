/*
 * Checks the queue that carries requests to the server: their order, the pauses after failures,
 * what is stored over a restart and what a login or logout changes. A scripted connection notes
 * each request and answers from a list, and with a default answer once the list is used up. Time
 * is a manual clock that Step moves frame by frame; a request needs one frame to be sent and a
 * second to get its outcome. Restart makes a new queue over the same files, while the connection
 * and its notes live on.
 */
#include <gmock/gmock.h>

#include "connector/FilePersistence.h"
#include "connector/QueueExecutor.h"
#include "engine/core/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Gzip.h"
#include "tests/support/FileSizeLimit.h"
#include "tests/support/Pass.h"
#include "tests/support/ScriptedHttp.h"

namespace vexmo::connector {
namespace {

using support::ScriptedHttp;
using testing::ElementsAre;

struct Counted : Response {
  // An answer without a count leaves this as it is, so the outcome "-1" means answered, but with
  // nothing in it.
  int count = -1;
  SingleOrArray<int> list;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("count", &Counted::count), Field("list", &Counted::list));
  }
};

// The plain case: it needs a login, isn't stored and goes into the default queue. The requests
// derived from it inherit the name and hide Attribute with their own.
struct RequestCount : Request<Counted> {
  std::string name;

  explicit RequestCount(std::string name = "") : name(std::move(name)) {}

  static constexpr APIAttribute Attribute{.uri = "test/common/count"};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("name", &RequestCount::name)); }
};
struct RequestRename : RequestCount {
  using RequestCount::RequestCount;
  static constexpr APIAttribute Attribute{.uri = "test/rename", .persisted = true};
};
struct RequestRefresh : RequestCount {
  using RequestCount::RequestCount;
  // The queue of its own lets it go out beside the default one. An equal request that is still
  // waiting is joined instead of being sent twice.
  static constexpr APIAttribute Attribute{.uri = "test/refresh", .queueId = "multiplayer", .allowDuplicate = false};
};
struct RequestMove : RequestCount {
  using RequestCount::RequestCount;
  static constexpr APIAttribute Attribute{.uri = "test/move", .persisted = true, .queueId = "multiplayer"};
};
struct RequestSignIn : RequestCount {
  using RequestCount::RequestCount;
  // May be sent before there is a session, as the login itself has to be.
  static constexpr APIAttribute Attribute{.uri = "user/signIn", .requiresLogin = false};
};

class QueueExecutorTest : public testing::Test {
 protected:
  QueueExecutorTest() {
    // The clock is set before the first queue is made, so that no queue starts on the real time.
    Clock::Use(&_clock);
    Restart();
  }

  // A new run of the game over the same files.
  void Restart() {
    // Ends the old queue before the new one opens the store. The assignment alone would make the
    // new one first, and both would be at the files.
    _queue.reset();
    _queue = std::make_unique<QueueExecutor>("http://127.0.0.1/api/", "vexmo",
                                             std::make_shared<FilePersistence>(StoreFolder()), _http);
    _queue->Version = "1.2.3";
  }
  void LogIn(int64_t userId = 42) {
    // Player and session have to be set before the two calls below, because stored requests are
    // kept by player and the waiting ones go out as whoever is logged in.
    _queue->UserId = userId;
    _queue->Session = "s" + std::to_string(userId);
    _queue->QueuePersistedRequests();
    _queue->QueueWaitingForLogin();
  }
  // Each frame moves the manual clock, lets Clock take over the new time and then updates the
  // queue, in this order.
  void Step(int frames = 1, double seconds = 1) {
    for (; frames > 0; --frames) {
      _clock.Advance(seconds);
      Clock::Advance();
      _queue->Update();
    }
  }
  static std::filesystem::path StoreFolder() { return Folders::Data() / "vantor"; }
  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    // Requests without a name are listed as "presence".
    for (const auto& each : _http->sent) names.push_back(each.json.value("name", "presence"));
    return names;
  }
  // What the caller of a request hears: its answer, or the text of the error.
  static std::function<std::string()> OutcomeOf(const Promise<Counted>& promise) {
    // Shared by both callbacks and the returned function, so it lives as long as any of them. It
    // reads "nothing" until the promise is settled.
    const auto heard = std::make_shared<std::string>("nothing");
    promise.Then([heard](const Counted& answer) { *heard = std::to_string(answer.count); })
        .Catch([heard](const std::exception& error) { *heard = error.what(); });
    return [heard] { return *heard; };
  }

  ManualClock _clock;
  std::shared_ptr<ScriptedHttp> _http = std::make_shared<ScriptedHttp>();
  std::unique_ptr<QueueExecutor> _queue;
};

TEST_F(QueueExecutorTest, SendsOneRequestAfterTheOther) {
  LogIn();
  std::vector<int> answers;
  for (const char* name : {"a", "b"})
    _queue->QueueRequest(RequestCount(name)).Then([&](const Counted& answer) { answers.push_back(answer.count); });
  _http->replies = {{.json = R"({"count":1})"}, {.json = R"({"count":2,"list":7})"}};
  Step();
  EXPECT_EQ(_http->sent.size(), 1);
  // The second frame delivers the first answer and sends nothing yet; "b" goes out in the third.
  Step();
  EXPECT_THAT(answers, ElementsAre(1));
  EXPECT_EQ(_http->sent.size(), 1);
  Step(2);
  EXPECT_THAT(answers, ElementsAre(1, 2));

  const auto& [url, headers, body, json] = _http->sent.front();
  EXPECT_EQ(url, "http://127.0.0.1/api/test/common/count");
  EXPECT_EQ(json.at("userId"), 42);
  EXPECT_EQ(json.at("session"), "s42");
  EXPECT_EQ(json.at("applicationActivityStatus").at("activityId"), 0);
  // The third header differs from request to request, as the requestId does.
  EXPECT_NE(headers.at(2).second, _http->sent.back().headers.at(2).second);
  EXPECT_NE(json.at("requestId"), _http->sent.back().json.at("requestId"));
}

TEST_F(QueueExecutorTest, PausesLongerAfterEachLostConnection) {
  LogIn();
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestCount("a")));
  // A status of 0 stands for a connection that was lost without an answer.
  _http->replies = {{0}, {0}, {0}, {.status = 500}, {0}, {404}};
  std::vector<int> seconds;
  size_t seen = 0;
  // Sent at second 1 and lost at 2, the request goes again at 8, when 5 seconds have passed; lost
  // at 9, it goes at 20, and lost at 21, at 42. The 500 at 43 ends it. "b" is queued after second
  // 45 and sent at 46, lost at 47 and sent again at 53.
  for (int second = 1; second < 60; ++second) {
    Step();
    if (_http->sent.size() > seen) seconds.push_back(second), seen = _http->sent.size();
    if (second == 45) _queue->QueueRequest(RequestCount("b"));
  }
  // Two frames for an attempt and its outcome, then a pause of 5, 10 and 20 seconds; the 500 sets it back to 5.
  EXPECT_THAT(seconds, ElementsAre(1, 8, 20, 42, 46, 53));
  EXPECT_THAT(outcome(), testing::HasSubstr("internal error"));
  // A retry keeps its requestId, but its ticket is made anew.
  EXPECT_EQ(_http->sent[0].json.at("requestId"), _http->sent[3].json.at("requestId"));
  EXPECT_NE(_http->sent[0].json.at("ticket"), _http->sent[3].json.at("ticket"));
}

TEST_F(QueueExecutorTest, GivesUpAfterTheRetryLimit) {
  LogIn();
  // The limit counts retries, not attempts: with 1 the request is sent twice, and the third reply
  // isn't used.
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestCount("a"), 1));
  _http->replies = {{0}, {0}, {0}};
  Step(30);
  EXPECT_EQ(_http->sent.size(), 2);
  EXPECT_THAT(outcome(), testing::HasSubstr("retries reached"));
}

TEST_F(QueueExecutorTest, EveryAnswerEndsInOneOutcome) {
  LogIn();
  struct Case {
    ScriptedHttp::Reply reply;
    std::string outcome;
  };
  const std::string unknownError = R"(Server returned an error "internal error" with description )"
                                   R"("Unknown server error; could not deserialize response body.")";
  // The cases share one queue and get two frames each, so none may leave a retry or a pause to the
  // next. "Force Upgrade" in capitals is an ordinary error here, as the cases after it are still
  // sent; in lower case the message stops the queue.
  const Case cases[] = {
      {{}, "-1"},
      {{.json = "null"}, "-1"},
      {{.json = R"({"other":1})"}, "-1"},
      {{.json = R"({"count":3,"list":{"a":1}})"}, "Failed to deserialize response body."},
      {{.json = R"([{"count":3}])"}, "Failed to deserialize response body."},
      {{.json = R"({"count":[3]})"}, "Failed to deserialize response body."},
      {{.json = R"({"count":3,"list":7})"}, "3"},
      {{.json = R"({"count":3})", .isCompressed = false}, "Failed to deserialize response body."},
      {{.json = Gzip::Compress(R"({"count":3})").substr(0, 20), .isCompressed = false},
       "Failed to deserialize response body."},
      {{.json = "<html>"}, "Failed to deserialize response body."},
      {{.rawBody = "neither enciphered nor gzip"}, "Failed to deserialize response body."},
      {{.status = 404}, "invalid status code (404"},
      {{.status = 500, .json = R"({"message":"wrong password","description":"no"})"},
       R"(Server returned an error "wrong password" with description "no")"},
      {{.status = 500, .json = R"({"message":"Force Upgrade"})"},
       R"(Server returned an error "Force Upgrade" with description "")"},
      {{.status = 500, .rawBody = "?"}, unknownError},
      {{.status = 500, .json = "null"}, unknownError},
  };
  for (const Case& each : cases) {
    const auto outcome = OutcomeOf(_queue->QueueRequest(RequestCount()));
    _http->replies = {each.reply};
    Step(2);
    EXPECT_EQ(outcome(), each.outcome);
  }
}

TEST_F(QueueExecutorTest, ALoginReleasesWhatWaitedForIt) {
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestCount("later")));
  _queue->QueueRequest(RequestSignIn("now"));
  Step(4);
  EXPECT_THAT(Names(), ElementsAre("now"));
  // The request goes out without a session, since there is none yet.
  EXPECT_TRUE(_http->sent[0].json.at("session").is_null());
  LogIn();
  Step(2);
  EXPECT_THAT(Names(), ElementsAre("now", "later"));
  EXPECT_EQ(outcome(), "-1");
}

TEST_F(QueueExecutorTest, WhatWaitsForALoginIsSentAsWhoeverLogsIn) {
  // A user id without a session is no login. The request isn't tied to this player, so it isn't
  // refused when another one logs in.
  _queue->UserId = 42;  // the last run's player
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestCount("happenings")));
  LogIn(7);
  Step(2);
  EXPECT_EQ(outcome(), "-1");
}

TEST_F(QueueExecutorTest, StoredRequestsGoOutInTheirOrderAfterARestart) {
  LogIn();
  for (const char* name : {"a", "b", "c"}) _queue->QueueRequest(RequestRename(name));
  _queue->QueueRequest(RequestCount("lost"));
  // The default queue sends "a" and "b" within the four frames. The loss of "b" leaves it stored,
  // as does "c", which wasn't sent at all; "lost" is of a class that isn't stored.
  _http->replies = {{.json = "{}"}, {0}};
  Step(4);  // a is answered, b on its way when the game ends
  // A copy, because the next line empties the list.
  const Json b = _http->sent[1].json;
  _http->sent.clear();

  Restart();
  _queue->QueueRequest(RequestCount("new"));
  LogIn(7);
  Step(10);
  EXPECT_THAT(Names(), ElementsAre("new"));  // they are another player's
  _queue->Logout(true, true);
  LogIn();
  LogIn();  // a second time sends nothing twice
  Step(10);
  EXPECT_THAT(Names(), ElementsAre("new", "b", "c"));
  // The id survives the restart, so it is recognisably the same request and not a new one.
  EXPECT_EQ(_http->sent[1].json.at("requestId"), b.at("requestId"));

  Restart();
  LogIn();
  Step(10);
  // What was answered is no longer stored: the count stays at "new", "b" and "c".
  EXPECT_EQ(_http->sent.size(), 3);
}

TEST_F(QueueExecutorTest, WhatAFullDiskDidntTakeIsStoredWithTheNextOne) {
  LogIn();
  _queue->QueueRequest(RequestRename("a"));
  // While the limit holds, "b" can't be written and is kept in memory. Storing "c" later writes
  // both.
  std::optional<support::FileSizeLimit> limit(100);
  _queue->QueueRequest(RequestRename("b"));
  limit.reset();
  _queue->QueueRequest(RequestRename("c"));
  ResetProcess();
  // ResetProcess drops what memory holds, so "b" has to come from a file. The manual clock must be
  // set again after it.
  Clock::Use(&_clock);
  Restart();
  LogIn();
  Step(6);
  EXPECT_THAT(Names(), ElementsAre("a", "b", "c"));
}

TEST_F(QueueExecutorTest, ASpoiltStoredRequestHoldsUpNoOther) {
  LogIn();
  for (const char* name : {"spoilt", "sound"}) _queue->QueueRequest(RequestRename(name));
  // The test counts on the first file listed being that of the first request. Cut short, it can't
  // be read and is skipped, and "sound" goes out all the same.
  const auto file = Files::List(StoreFolder()).front();
  Files::Write(file, Files::Read(file).substr(0, 160));
  Restart();
  LogIn();
  Step(4);
  EXPECT_THAT(Names(), ElementsAre("sound"));
}

TEST_F(QueueExecutorTest, TheListOfAnEarlierVersionGoesOutOnce) {
  // In this form one entry holds the requests of a player as a list, under a name that ends in the
  // player's id.
  Json list = {{"Requests", Json::array()}};
  for (const char* name : {"a", "b"}) {
    RawRequest request = Corvel::CreateRawRequest(RequestRename(name));
    request.data.Set("requestId", name);
    list["Requests"].push_back(ToJson(request));
  }
  FilePersistence(StoreFolder()).Put("persisted_requests2_42", list);
  // The first run takes the list over without sending, the second sends both requests in its four
  // frames, and the third finds nothing left.
  for (int start = 0; start < 3; ++start) {
    Restart();
    LogIn();
    if (start > 0) Step(4);  // the first run ends before it has sent them
  }
  EXPECT_THAT(Names(), ElementsAre("a", "b"));
}

TEST_F(QueueExecutorTest, NobodySendsWhatAnotherPlayerAskedFor) {
  LogIn();
  _queue->QueueRequest(RequestRename("a"));
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestCount("b")));
  // The player changes while both requests wait. The stored "a" is held back until player 42
  // returns, but "b" couldn't outlive this and is refused.
  LogIn(7);  // without a logout
  Step(4);
  EXPECT_TRUE(_http->sent.empty());
  EXPECT_THAT(outcome(), testing::HasSubstr("another player"));
  LogIn();
  Step(2);
  EXPECT_THAT(Names(), ElementsAre("a"));
}

TEST_F(QueueExecutorTest, WhatWaitsForTheNextLoginWasNeverCalledRefused) {
  int ends = 0;
  _queue->SessionEndedEvent.Add([&] { ++ends; });
  // The same message can mean that the session has ended or that this one request isn't allowed,
  // and the queue has to find out which.
  const ScriptedHttp::Reply wrongUser{.status = 500, .json = R"({"message":"wrong user"})"};
  LogIn();
  const auto stored = OutcomeOf(_queue->QueueRequest(RequestRename("a")));
  const auto fleeting = OutcomeOf(_queue->QueueRequest(RequestCount("b")));
  _http->replies = {wrongUser, wrongUser, wrongUser};
  // After "a" is refused, a request without a name asks whether the login still holds. That is
  // refused too, so the session has ended: "a" is kept for the next login, while "b" gets its
  // error. Three refusals raise the event once.
  Step(6);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(stored(), "nothing");
  EXPECT_THAT(fleeting(), testing::HasSubstr("wrong user"));
  _queue->Logout(true, false);
  LogIn();
  Step(2);
  EXPECT_THAT(Names(), ElementsAre("a", "presence", "b", "a"));

  const auto forbidden = OutcomeOf(_queue->QueueRequest(RequestRename("c")));  // the login still holds
  // "c" is refused, and the question after it fails with 502, which leaves the matter open. When
  // it is asked again and answered well, the login holds, so the refusal was meant for "c". It is
  // given up and no longer stored.
  _http->replies = {wrongUser, {.status = 502}, {}};
  Step(4);
  EXPECT_EQ(forbidden(), "nothing") << "a server that fails doesn't say which it was";
  support::Pass(_clock, 6, 1);
  Step(4);
  EXPECT_EQ(ends, 1);
  EXPECT_THAT(forbidden(), testing::HasSubstr("wrong user"));
  Restart();
  LogIn();
  Step(2);
  EXPECT_EQ(std::ranges::count(Names(), "c"), 1);
}

TEST_F(QueueExecutorTest, AStoredRequestOutlastsTheFaultsOfTheServer) {
  LogIn();
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestRename("a")));
  // For a request that isn't stored the first 500 would be the end. This one is tried again after
  // both faults and gets the third answer.
  _http->replies = {{.status = 500, .rawBody = "?"}, {.status = 502}, {.json = R"({"count":5})"}};
  Step(30);
  EXPECT_EQ(outcome(), "5");
  EXPECT_THAT(Names(), ElementsAre("a", "a", "a"));

  _http->replies.assign(20, {.status = 502});
  const auto patient = OutcomeOf(_queue->QueueRequest(RequestRename("b")));
  // Leaves time for twenty failures with the pauses between them and for the answer that follows.
  Step(2500);
  EXPECT_EQ(patient(), "-1");
}

TEST_F(QueueExecutorTest, AStoredRequestIsGivenUpWhenTheServerTakesOthersAllTheTime) {
  LogIn();
  const auto hopeless = OutcomeOf(_queue->QueueRequest(RequestRename("a")));
  // "a" fails in each round while "other" succeeds, which shows that the server works and the
  // fault lies with "a". After four failures it is still open; the fifth ends it and takes it out
  // of the store.
  for (int tries = 0; tries < 5; ++tries) {
    EXPECT_EQ(hopeless(), "nothing");
    _http->replies = {{.status = 502}};
    // Cuts the pause short, so that "a" is tried in each round.
    _queue->RetryNow();
    // Has a queue of its own and so isn't stuck behind "a".
    _queue->QueueRequest(RequestMove("other"));
    Step(2);
  }
  EXPECT_THAT(hopeless(), testing::HasSubstr("502"));
  Restart();
  LogIn();
  Step(2);
  EXPECT_EQ(std::ranges::count(Names(), "a"), 5);
}

TEST_F(QueueExecutorTest, WhoeverAsksAnewDoesntWaitForThePause) {
  LogIn();
  _http->replies = {{0}, {0}, {0}, {0}};
  _queue->QueueRequest(RequestCount("a"));
  // The four replies are used up at second 43, and the next pause still runs at 60. The new
  // request ends it, and four frames are enough to send and answer both.
  Step(60);
  const size_t before = _http->sent.size();
  _queue->QueueRequest(RequestCount("b"));
  Step(4);
  EXPECT_EQ(_http->sent.size(), before + 2);
}

TEST_F(QueueExecutorTest, WorksWithoutAStore) {
  // Without a store a persisted request is sent like any other; it just wouldn't survive a
  // restart.
  _queue = std::make_unique<QueueExecutor>("", "", nullptr, _http);
  LogIn();
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestRename("a")));
  Step(2);
  EXPECT_EQ(outcome(), "-1");
}

TEST_F(QueueExecutorTest, ARequestThatCantBeSentSaysSoAndStaysStored) {
  // The last argument is no usable key, so the request fails before it is sent and the promise is
  // rejected in the same frame. It stays stored, and the queue that Restart makes can send it.
  _queue = std::make_unique<QueueExecutor>("", "", std::make_shared<FilePersistence>(StoreFolder()), _http, "no key");
  LogIn();
  const auto promise = _queue->QueueRequest(RequestRename("a"));
  Step();
  ASSERT_TRUE(promise.IsRejected());
  EXPECT_THROW(promise.Get(), ConnectorError);
  Restart();
  LogIn();
  Step();
  EXPECT_THAT(Names(), ElementsAre("a"));
}

TEST_F(QueueExecutorTest, AnUrgentRequestPassesThoseThatWait) {
  LogIn();
  for (const char* name : {"a", "b"}) _queue->QueueRequest(RequestCount(name));
  // "a" is under way after this frame, so the urgent request can overtake "b" but not "a".
  Step();
  _queue->QueueRequestFirst(RequestCount("urgent"));
  Step(5);
  EXPECT_THAT(Names(), ElementsAre("a", "urgent", "b"));
}

TEST_F(QueueExecutorTest, LoggedBodiesShowNothingThatLogsAPlayerIn) {
  const auto log = std::make_shared<std::string>();
  Log::SetHandler([log](LogLevel, std::string_view line) { *log += line; });
  _queue->LogHTTPBodies = true;
  _queue->DeviceId = "secret device";
  _queue->UserId = 42;
  _queue->Session = "secret session";
  _queue->QueueRequest(RequestCount("asked"));
  // Every value that must not show contains the word "secret", also inside a nested object, so one
  // search finds them all. The rest of the body must stay readable.
  _http->replies = {{.json = R"({"count":77,"user":{"deviceId":"secret device","password":"secret word"}})"}};
  Step(2);
  EXPECT_THAT(*log, testing::HasSubstr("Request(default)(http://127.0.0.1/api/test/common/count):{"));
  EXPECT_THAT(*log, testing::AllOf(testing::HasSubstr("asked"), testing::HasSubstr(R"("count":77)")));
  EXPECT_THAT(*log, testing::Not(testing::HasSubstr("secret")));
}

TEST_F(QueueExecutorTest, APersistedRequestIsStoredOnceItsPlayerIsKnown) {
  // There is no player yet under whom it could be stored. The login stores it, and the restart
  // before any frame proves that it comes from the file.
  _queue->QueueRequest(RequestRename("early"));
  LogIn();
  Restart();
  LogIn();
  Step(2);
  EXPECT_THAT(Names(), ElementsAre("early"));
}

TEST_F(QueueExecutorTest, ADuplicateSharesTheAnswerOfItsTwin) {
  LogIn();
  // The lost connection puts "rooms" back to waiting, so the second one joins it and both hear the
  // 5 of the retry. "invites" has another name, goes out by itself and gets the default answer.
  _http->replies = {{0}, {.json = R"({"count":5})"}};
  const auto first = OutcomeOf(_queue->QueueRequest(RequestRefresh("rooms")));
  Step(2);  // sent once already, it waits for its next attempt
  const auto second = OutcomeOf(_queue->QueueRequest(RequestRefresh("rooms")));
  const auto other = OutcomeOf(_queue->QueueRequest(RequestRefresh("invites")));
  Step(9);
  EXPECT_THAT(Names(), ElementsAre("rooms", "rooms", "invites"));
  EXPECT_EQ(first() + second() + other(), "55-1");

  _queue->QueueRequest(RequestRefresh("rooms"));
  Step();
  // Here the twin is already sent and not waiting, so a request of its own is made, the fifth in
  // all.
  _queue->QueueRequest(RequestRefresh("rooms"));  // the one under way may have been answered without it
  Step(4);
  EXPECT_EQ(_http->sent.size(), 5);
}

TEST_F(QueueExecutorTest, AForcedUpgradeStopsEverything) {
  LogIn();
  int upgrades = 0;
  _queue->ForceUpgradeReceivedEvent.Add([&] { ++upgrades; });
  _http->replies = {{.status = 500, .json = R"({"message":"force upgrade"})"}};
  const auto outcome = OutcomeOf(_queue->QueueRequest(RequestRename("a")));
  _queue->QueueRequest(RequestRefresh("rooms"));
  _queue->QueueRequest(RequestCount("b"));
  Step(10);
  EXPECT_EQ(upgrades, 1);
  EXPECT_THAT(outcome(), testing::HasSubstr("force upgrade"));
  // The request in the other queue may go out in the same frame as the one that is refused.
  // Nothing is sent after that.
  EXPECT_LE(_http->sent.size(), 2);

  _http->sent.clear();
  Restart();
  // The stored request takes the version of the queue that sends it, not the one it was made
  // under.
  _queue->Version = "1.3.0";
  LogIn();
  Step(2);
  EXPECT_THAT(Names(), ElementsAre("a"));
  EXPECT_EQ(_http->sent[0].json.at("version"), "1.3.0");  // else it would be refused for ever
}

TEST_F(QueueExecutorTest, ListenersHearAnswersAfterTheSender) {
  LogIn();
  std::vector<std::string> heard;
  // Kept in a variable because the same action has to be named again to unsubscribe.
  const Action<const Counted&> listener = [&](const Counted&) { heard.push_back("listener"); };
  _queue->ListenToRequests<RequestCount>([](const Counted&) { throw std::runtime_error("of a listener"); });
  _queue->ListenToRequests<RequestCount>(listener);
  _queue->QueueRequest(RequestCount()).Then([&](const Counted&) { heard.push_back("sender"); });
  // Listeners go by the exact class: this request derives from RequestCount, yet nobody hears its
  // answer.
  _queue->QueueRequest(RequestRename());
  Step(4);
  EXPECT_THAT(heard, ElementsAre("sender", "listener"));
  _queue->UnsubscribeFromRequests<RequestCount>(listener);
  _queue->QueueRequest(RequestCount());
  Step(2);
  EXPECT_EQ(heard.size(), 2);
}

TEST_F(QueueExecutorTest, AReceiverMayLogOut) {
  LogIn();
  // The logout comes from within the delivery of an answer. It drops "b" before it is sent and
  // ignores the answer to "rooms", which the other queue had already sent. Neither promise is
  // settled, and no request is counted as out.
  _queue->QueueRequest(RequestCount("a")).Then([&](const Counted&) { _queue->Logout(true, true); });
  const auto dropped = OutcomeOf(_queue->QueueRequest(RequestCount("b")));
  const auto underWay = OutcomeOf(_queue->QueueRequest(RequestRefresh("rooms")));
  Step(5);
  EXPECT_THAT(Names(), ElementsAre("a", "rooms"));
  EXPECT_EQ(dropped() + underWay(), "nothingnothing");
  EXPECT_EQ(_queue->GetRequestsOut(), 0);
}

TEST_F(QueueExecutorTest, WithoutANetworkRequestsWait) {
  LogIn();
  bool hasNetwork = false;
  _queue->HasNetwork = [&] { return hasNetwork; };
  _queue->QueueRequest(RequestCount());
  Step(10);
  EXPECT_TRUE(_http->sent.empty());
  hasNetwork = true;
  // Waiting for the network is no failed attempt and leaves no pause behind, so the next frame
  // sends.
  Step();
  EXPECT_EQ(_http->sent.size(), 1);
}

}  // namespace
}  // namespace vexmo::connector
