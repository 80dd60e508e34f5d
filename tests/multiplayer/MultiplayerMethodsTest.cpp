/*
 * Drives the client for multiplayer rooms with scripted HTTP replies and a clock moved by hand. A
 * move made through _client shows in Current() at once and puts a request into _queue; updating
 * the queue takes the replies from _http in order, and an answer is merged into the shown rooms.
 * The cache keeps rooms in files, on which Restart builds a new cache and client. The tests follow
 * rooms through these stages: before an answer, after an answer or a refusal, and after a restart.
 */
#include <gmock/gmock.h>

#include "connector/FilePersistence.h"
#include "engine/core/Encoding.h"
#include "engine/data/Folders.h"
#include "engine/objects/GameObject.h"
#include "events/model/EventRoom.h"
#include "multiplayer/backends/HappeningsBackend.h"
#include "multiplayer/client/RebasedSaves.h"
#include "multiplayer/client/UnansweredMoves.h"
#include "multiplayer/engine/JsonMultiplayerGameState.h"
#include "multiplayer/spare/CorvelMultiplayerBehaviour.h"
#include "multiplayer/spare/LeagueRules.h"
#include "multiplayer/spare/MultiplayerEventBackend.h"
#include "party/model/PartyModeRoom.h"
#include "services/seams/Seam.h"
#include "tests/multiplayer/SampleRooms.h"
#include "tests/support/ScriptedHttp.h"
#include "tests/support/Until.h"

namespace vexmo::multiplayer {
namespace {

using namespace samples;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Notes the name of each file before it is written, so a test can tell a rewrite from a room left
// alone on disc.
class WatchedFiles : public connector::FilePersistence {
 public:
  using FilePersistence::FilePersistence;
  bool PutRaw(const std::string& name, std::string_view text) override {
    written.push_back(name);
    return FilePersistence::PutRaw(name, text);
  }

  std::vector<std::string> written;
};

struct ScoreRoom : HappeningsRoom<LeagueScoreReport, ScoreRoom, Json> {
  using MultiplayerEventRoom::MultiplayerEventRoom;
};

class MultiplayerMethodsTest : public testing::Test {
 protected:
  MultiplayerMethodsTest() {
    Clock::Use(&_clock);
    RegisterGameRules();
    // No login runs here, so user and session are set by hand; player 7 is the own player in the
    // tests.
    _queue.UserId = 7;
    _queue.Session = "s";
    Restart();
  }

  void Restart() {
    _files = std::make_shared<WatchedFiles>(Folders::Cache() / "rooms");
    // The argument is evaluated first, so the new client is built on the new cache. The queue is
    // not replaced and keeps its user and session.
    _client.emplace(_queue, _cache.emplace(_files));
  }

  // Notes how the call ended.
  template <class T = RoomPtr>
  ResultCallback<T> Outcome(T* value = nullptr) {
    // Set at once, so a callback that is never called can't pass for success, which leaves an
    // empty text.
    _error = "no outcome";
    return [this, value](const CorvelResult<T>& result) {
      _error = result.Error();
      // Result throws on a result that nobody checked; HasError has to be asked before it.
      if (!result.HasError() && value) *value = result.Result();
    };
  }
  // Expects the request to be waiting already: it adds one reply and updates the queue until
  // nothing is open. A status of 500 plays a refusal.
  void Answer(const Json& answer, int status = 200) {
    _http->replies.push_back({status, JsonText(answer)});
    ASSERT_TRUE(support::RunUntil(
        _clock, [&] { return _queue.IsIdle(); }, [&] { _queue.Update(); }));
  }
  void Refresh(const Json& answer) {
    _client->Refresh(Outcome<RefreshResultPtr>());
    Answer(answer);
  }

  RefreshResultPtr Current() const { return _client->CurrentRefreshResult(); }
  std::vector<std::string> RoomIds() const {
    std::vector<std::string> ids;
    for (const RoomPtr& room : Current()->Rooms) ids.push_back(room->Id);
    return ids;
  }
  static std::vector<std::string> History(const RoomPtr& room) {
    std::vector<std::string> commands;
    for (const auto& each : room->GameState()->CommandInvocationStack().GetAllAvailableInvocations())
      commands.push_back(each.Command);
    return commands;
  }
  const Json& LastSent() const { return _http->sent.back().json; }

  ManualClock _clock;
  std::shared_ptr<support::ScriptedHttp> _http = std::make_shared<support::ScriptedHttp>();
  // Has no store, so tests about requests that outlive a restart build a queue of their own. _http
  // stands above, since it has to exist when the queue is made.
  connector::QueueExecutor _queue{"http://127.0.0.1/api/", "vexmo", nullptr, _http};
  std::shared_ptr<WatchedFiles> _files;
  std::optional<connector::CorvelCache> _cache;
  std::optional<MultiplayerMethods> _client;
  std::string _error;
};

TEST_F(MultiplayerMethodsTest, ADeltaIsCompletedFromWhatWasKeptOverARestart) {
  const Json kept = {{"userId", 7}, {"byteState", "YQ=="}}, added = {{"userId", 10}, {"byteState", "Yg=="}};
  Refresh(Rooms({Room("r1", State({Invocation("first", 1000)}, {{"rounds", 6}}, {kept}), {7, 8, 9}), Room("r2")}));
  Restart();
  EXPECT_THAT(RoomIds(), ElementsAre("r1", "r2"));

  // "again" has the same time as the latest kept command, 1000, and is dropped; "second" at 1001
  // is appended. The empty dictionary doesn't wipe the kept rounds, and the state of player 10
  // joins that of 7.
  Json delta = Room("r1", State({Invocation("again", 1000), Invocation("second", 1001)}, {}, {added}), {10});
  // Player 9 comes back in the history and so leaves the participants: 7, 8, 9 and the new 10
  // become 10, 7, 8.
  delta["participantHistory"] = {Participant(9)};
  Refresh(Rooms({delta}));
  const Json& claimed = LastSent()["roomCacheEntries"][0];
  EXPECT_EQ(claimed["cachedParticipants"][1], (Json{{"userId", 8}, {"timestamp", 80}}));
  EXPECT_EQ(claimed["gameDataCacheTimestamps"]["latestCommandInvocationTimestamp"], 1000);

  _client->OnLogout();  // forgets what is parsed: the next room comes from its text
  Restart();
  ASSERT_THAT(RoomIds(), ElementsAre("r1"));
  EXPECT_FALSE(_files->Contains("cache_MultiplayerRoom_r2"));
  const RoomPtr room = Current()->Rooms[0];
  EXPECT_THAT(History(room), ElementsAre("first", "second"));
  EXPECT_EQ(ToText(room->GameState()->GenericState()), R"({"rounds":6})");
  EXPECT_EQ(room->GameState()->ParticipantStates().GetParticipantState(7)->State.GetByteArray(), "a");
  EXPECT_EQ(room->GameState()->ParticipantStates().GetParticipantState(10)->State.GetByteArray(), "b");
  const auto hasId = [](int64_t id) { return testing::Field(&RoomParticipant::UserId, id); };
  EXPECT_THAT(room->Participants, ElementsAre(hasId(10), hasId(7), hasId(8)));
}

TEST_F(MultiplayerMethodsTest, AMoveWhoseAnswerNeverCameStillShowsAfterARestart) {
  Refresh({{"rooms", {Room("r1"), Room("r2"), Room("left")}},
           {"receivedInvites", {{{"room", Room("declined")}, {"inviter", Participant(8)}}}}});
  const auto store = std::make_shared<connector::FilePersistence>(Folders::Data() / "requests");
  // This queue is never updated, so its three requests stay in the store as if the game had ended
  // before their answers.
  connector::QueueExecutor lastQueue("http://127.0.0.1/api/", "vexmo", store, _http);
  lastQueue.UserId = 7;
  lastQueue.Session = "s";
  const CommonEngineCommandRequest move{"move", DictionaryGenericPayload({{"round", 2}}), ByteArrayPayload("bytes")};
  MultiplayerMethods lastClient(lastQueue, *_cache);
  lastClient.InvokeEngineCommands({"r1", {{move}}});
  lastClient.LeaveRoom({"left"});
  lastClient.DeclineInviteToRoom({"declined", 8});

  Restart();
  // Reads the waiting requests and plays them on the new client: r1 shows the move, the left room
  // and the declined invitation are gone.
  ShowUnansweredMoves(*_client, *store);
  EXPECT_THAT(RoomIds(), ElementsAre("r1", "r2"));
  EXPECT_THAT(Current()->ReceivedInvites, IsEmpty());
  EXPECT_THAT(History(Current()->Rooms[1]), IsEmpty());
  ASSERT_THAT(History(Current()->Rooms[0]), ElementsAre("move"));
  const auto& shown = *Current()->Rooms[0]->GameState()->CommandInvocationStack().GetLastInvocation();
  EXPECT_EQ(ToText(shown.GenericPayload) + shown.Payload.GetByteArray(), R"({"round":2}bytes)");
  EXPECT_EQ(shown.InvokerUserId, 7);
  // The server's r1 has no command, and the move vanishes again: it was shown on top and not
  // merged with what is kept.
  Refresh(Rooms({Room("r1"), Unchanged("r2")}));
  EXPECT_THAT(History(Current()->Rooms[0]), IsEmpty());
}

TEST_F(MultiplayerMethodsTest, AScenesOwnClientBeginsWithTheStoredRooms) {
  Refresh(Rooms({Room("r1")}));
  EXPECT_FALSE(CorvelMultiplayerBehaviour::Instance());
  auto& first = GameObject::Make("First").AddComponent<CorvelMultiplayerBehaviour>();
  auto& second = GameObject::Make("Second").AddComponent<CorvelMultiplayerBehaviour>();
  // The first component stays the instance while a second exists; destroying it hands the place on
  // to the second.
  ASSERT_EQ(CorvelMultiplayerBehaviour::Instance(), &first);
  first.InitMultiplayer(_queue, *_cache);
  EXPECT_TRUE(first.Multiplayer()->CurrentRefreshResult()->GetRoom("r1"));

  first.Object().DestroyAtOnce();
  EXPECT_EQ(CorvelMultiplayerBehaviour::Instance(), &second);
}

TEST_F(MultiplayerMethodsTest, OnlyWhatChangedIsWritten) {
  Refresh(Rooms({Room("r1"), Room("r2")}));
  const GameStatePtr state = Current()->Rooms[0]->GameState();
  _files->written.clear();
  // Two ways to say that nothing is new: rooms marked unchanged one by one, and a status for the
  // lot.
  Refresh(Rooms({Unchanged("r1"), Unchanged("r2")}));
  Refresh({{"status", "CACHE_OK"}});
  EXPECT_THAT(_files->written, IsEmpty());
  Refresh(Rooms({Unchanged("r1"), Room("r2", State({Invocation("move", 5)}))}));
  EXPECT_THAT(_files->written, ElementsAre("cache_MultiplayerRoom_r2"));
  // Compares pointers: an unchanged room keeps its very state object, not an equal copy.
  EXPECT_EQ(Current()->Rooms[0]->GameState(), state);
}

TEST_F(MultiplayerMethodsTest, ABadRoomIsLeftOutAndFetchedWholeNextTime) {
  Refresh(Rooms({Room("known")}));
  Json known = Room("known"), fresh = Room("fresh"), stateless = Room("stateless");
  known["gameState"] = {{"json", "{"}, {"md5Hex", "1"}};
  fresh["gameState"] = {{"json", "[]"}, {"md5Hex", "2"}};
  stateless["gameState"] = nullptr;
  // Beside the two unreadable states come a null entry, an unchanged room that the client never
  // had, a room without a state and an invitation without its room. They are dropped one by one
  // and the refresh still succeeds; "../good" is valid despite its odd id.
  Refresh({{"rooms", {known, fresh, nullptr, Unchanged("lost"), Room("../good"), stateless}},
           {"receivedInvites", {{{"inviter", Participant(8)}}}}});
  EXPECT_EQ(_error, "");
  EXPECT_THAT(RoomIds(), ElementsAre("../good"));
  EXPECT_THAT(Current()->ReceivedInvites, IsEmpty());
  Refresh(Rooms({}));
  // known had a readable version before, but the request no longer claims it, so the server has to
  // send the whole room.
  EXPECT_THAT(JsonText(LastSent()["roomCacheEntries"]), testing::Not(HasSubstr("known")));
}

TEST_F(MultiplayerMethodsTest, WhatIsOutOfAllMeasureIsLeftOutAndTheRestStays) {
  Json huge = Room("huge"), faces = Room("faces");
  // 3 << 20 is 3,145,728 characters, once in a game state and once in the metadata of a player.
  huge["gameState"] = {{"json", JsonText(State({}, {{"text", std::string(3 << 20, 'x')}}))}, {"md5Hex", "1"}};
  faces["participants"][0]["metadata"] = {{{"key", "avatarCode"}, {"value", std::string(3 << 20, '1')}}};
  Json invites = Json::array();
  for (int i = 0; i < 300; ++i)
    invites.push_back({{"room", Room("invite" + std::to_string(i))}, {"inviter", Participant(i == 299 ? 9 : 8)}});
  Refresh({{"rooms", {huge, Room("own"), faces}}, {"receivedInvites", invites}});
  EXPECT_THAT(RoomIds(), ElementsAre("own"));
  // Of the 299 invitations from player 8 ten remain, and the one from player 9 is not crowded out:
  // 10 + 1 = 11.
  EXPECT_EQ(Current()->ReceivedInvites.size(), 11u);
  EXPECT_EQ(Current()->ReceivedInvites.back().Inviter.UserId, 9);
}

TEST_F(MultiplayerMethodsTest, CommandsShowAtOnceAndTheirAnswerIsMerged) {
  Refresh(Rooms({Room("r1", State({Invocation("first", 1000)}))}));
  const RefreshResultPtr before = Current();
  RoomPtr answered;
  _client->InvokeEngineCommands({"r1", {{{"second"}}}}, Outcome(&answered));
  EXPECT_THAT(History(Current()->Rooms[0]), ElementsAre("first", "second"));
  EXPECT_THAT(History(before->Rooms[0]), ElementsAre("first"));

  // The answer holds "second", which is already shown, and "outcome", but not "first": merging
  // keeps the known one and doesn't list the second twice.
  Answer({{"room", Room("r1", State({Invocation("second", 1001), Invocation("outcome", 1002)}))}});
  EXPECT_EQ(LastSent()["roomCacheEntry"]["roomId"], "r1");
  EXPECT_THAT(History(answered), ElementsAre("first", "second", "outcome"));
  Refresh(Rooms({Unchanged("r1")}));
  // The merged history has become the kept one, on which an unchanged room now builds.
  EXPECT_THAT(History(Current()->Rooms[0]), ElementsAre("first", "second", "outcome"));
}

TEST_F(MultiplayerMethodsTest, EveryCallerHearsAnOutcome) {
  Json room = Room("r1");
  // Without rules for the game type nothing is predicted, so the command isn't shown before the
  // answer.
  room["gameType"] = "without rules";
  Refresh(Rooms({room}));
  const auto response = std::make_shared<AsyncEngineCommandResponse>();
  _client->InvokeEngineCommands({"r1", {{{"move"}, response}}}, Outcome());
  EXPECT_THAT(History(Current()->Rooms[0]), IsEmpty());
  Answer({{"message", "internal error"}}, 500);
  EXPECT_THAT(_error, HasSubstr("internal error"));
  EXPECT_TRUE(response->Received && response->Rejected);
  EXPECT_EQ(response->RejectedReason, "connector error: " + _error);

  // An answer with status 200 fails too if it holds no room or one with another id.
  for (const Json& answer : {Json::object(), Json{{"room", Room("other")}}}) {
    _client->InvokeEngineCommands({"r1"}, Outcome());
    Answer(answer);
    EXPECT_THAT(_error, HasSubstr("the answer holds"));
  }
}

TEST_F(MultiplayerMethodsTest, InvitationsComeAndGoBeforeTheServerAnswers) {
  const auto invite = [](const char* id) { return Json{{"room", Room(id)}, {"inviter", Participant(8)}}; };
  Refresh({{"rooms", {Room("own"), Room("left")}}, {"receivedInvites", {invite("joined"), invite("declined")}}});
  RoomParticipant guest;
  guest.UserId = 9;
  _client->InviteToRoom({"own", {guest, guest, UserIdParticipant{10}}});
  _client->JoinRoom({"joined", {{{"join_game"}}}});
  // Player 9 didn't send this invitation, so it stays. The one left is "declined", as joining has
  // used up the other.
  _client->DeclineInviteToRoom({"declined", 9});
  EXPECT_EQ(Current()->ReceivedInvites.size(), 1u);
  _client->DeclineInviteToRoom({"declined", 8});
  _client->LeaveRoom({"left"});

  EXPECT_THAT(RoomIds(), ElementsAre("own", "joined"));
  EXPECT_THAT(History(Current()->Rooms[1]), ElementsAre("join_game"));
  EXPECT_THAT(Current()->ReceivedInvites, IsEmpty());
  ASSERT_EQ(Current()->SentInvites.size(), 1u);
  EXPECT_EQ(Current()->SentInvites[0].Room, Current()->Rooms[0]);
}

// Everything is asked for at once; what happens between the answers depends on their order alone.
TEST_F(MultiplayerMethodsTest, NoAnswerTakesBackWhatCameAfterItsRequest) {
  const Json sent = {{"room", Room("withdrawn")}, {"invitee", Participant(9)}};
  const Json received = {{"room", Room("joined")}, {"inviter", Participant(8)}};
  const Json before = {
      {"rooms", {Room("played"), Room("withdrawn")}}, {"sentInvites", {sent}}, {"receivedInvites", {received}}};
  Refresh(before);
  std::vector<std::string> seen;
  // Writes the number of invitations, then each room with the length of its history: "1 played3"
  // is one invitation and a room with three commands.
  const auto note = [&](const auto&) {
    std::string text = std::to_string(Current()->SentInvites.size() + Current()->ReceivedInvites.size());
    for (const RoomPtr& room : Current()->Rooms) text += " " + room->Id + std::to_string(History(room).size());
    seen.push_back(text);
  };
  _client->Refresh(note);
  _client->InvokeEngineCommands({"played", {{{"first"}}}}, note);
  _client->LeaveRoom({"withdrawn"}, note);
  _client->JoinRoom({"joined", {{{"join_game"}}}}, note);
  _client->InvokeEngineCommands({"played", {{{"second"}}}}, note);
  // Takes down the state before the first answer, with both commands, the join and the leave
  // already shown.
  note(nullptr);

  const Json first = Room("played", State({Invocation("first", 5), Invocation("outcome", 6)}));
  const Json refusal = {{"message", "internal error"}};
  // One answer for each request, in the order they were made. The old list doesn't bring back the
  // left room or the joined invitation; the answer to "first" adds an outcome, 2 + 1 = 3; the
  // refused join returns its invitation, and the refused "second" leaves 2.
  const std::vector<std::pair<int, Json>> answers = {
      {200, before}, {200, {{"room", first}}}, {200, {{"room", Room("withdrawn")}}}, {500, refusal}, {500, refusal}};
  for (const auto& [status, answer] : answers) _http->replies.push_back({status, JsonText(answer)});
  ASSERT_TRUE(support::RunUntil(
      _clock, [&] { return _queue.IsIdle(); }, [&] { _queue.Update(); }));
  EXPECT_THAT(seen, ElementsAre("0 played2 joined1", "0 played2 joined1", "0 played3 joined1", "0 played3 joined1",
                                "1 played3", "1 played2"));
}

TEST_F(MultiplayerMethodsTest, AHappeningIsJoinedPlayedAndRead) {
  HappeningsBackend<LeagueScoreReport, ScoreRoom, Json> happenings(*_client);
  // A caller may not bring a locale among the extra parameters, as the call passes it separately.
  EXPECT_THROW(happenings.JoinHappening("e7", "en_GB", "en_GB", {{"locale", "de_DE"}}), std::invalid_argument);

  const auto state = [](int64_t id, const char* text) { return Json{{"userId", id}, {"byteState", ToBase64(text)}}; };
  // Player 8 has a score, the state of 9 can't be read and 10 has none, so two players are listed
  // later: 7 with the score sent below, and 8.
  const Json joined = State({Invocation("end_event", 5, -1)}, {}, {state(8, R"({"score":4})"), state(9, "broken")});
  std::shared_ptr<ScoreRoom> room;
  happenings.JoinHappening("e7", "en_GB", "en_GB-l:gold", {{"league", "gold"}}, Outcome(&room));
  Answer({{"roomId", "r2"}, {"updatedRooms", {Room("r1"), Room("r2", joined, {7, 8, 9, 10})}}});
  EXPECT_EQ(LastSent()["matchmakerParameters"]["clientParameters"].size(), 4u);
  ASSERT_TRUE(room && room->Equals(*happenings.GetRoom("r2")));
  EXPECT_EQ(room->GetEventId(), "e7");
  EXPECT_EQ(room->GetStatus(), EventStatus::Ended);

  room->UpdateMyPlayerState({12}, Outcome<std::shared_ptr<ScoreRoom>>());
  Answer({{"message", "internal error"}}, 500);
  EXPECT_THAT(_error, HasSubstr("internal error"));
  const auto players = room->GetAllParticipants();
  ASSERT_EQ(players.size(), 2u);
  // The score of 12 stays in view although the server refused it, and comes before the 4 of player
  // 8.
  EXPECT_EQ(players[0].State.Score, 12);
  EXPECT_EQ(players[1].RoomParticipant.Username, "player8");
}

TEST_F(MultiplayerMethodsTest, ARefreshThatWasAskedForBeforeAScoreKeepsIt) {
  Refresh(Rooms({Room("r1")}));
  const HappeningsBackend<LeagueScoreReport, ScoreRoom, Json> happenings(*_client);
  std::vector<int> scores;
  // Reads the score at the moment the refresh is answered. That answer knows nothing of the 12 and
  // mustn't reset it.
  _client->Refresh(
      [&](const auto&) { scores.push_back(happenings.GetRoom("r1")->GetAllParticipants().at(0).State.Score); });
  happenings.GetRoom("r1")->UpdateMyPlayerState({12});
  Answer(Rooms({Unchanged("r1")}));
  EXPECT_THAT(scores, ElementsAre(12));
}

TEST_F(MultiplayerMethodsTest, TheAnswerToAnEarlierScoreKeepsTheLaterOne) {
  Refresh(Rooms({Room("r1")}));
  const auto room = HappeningsBackend<LeagueScoreReport, ScoreRoom, Json>(*_client).GetRoom("r1");
  const auto score = [room] { return room->GetAllParticipants().at(0).State.Score; };
  std::vector<int64_t> scores;
  room->UpdateMyPlayerState({12}, [&](const auto&) { scores.push_back(score()); });
  room->UpdateMyPlayerState({15}, [&](const auto&) { scores.push_back(score()); });
  // The first answer says 12 while 15 is still under way, so 15 stays; the second has nothing
  // after it, and the server's 16 replaces 15.
  for (const char* text : {R"({"score":12})", R"({"score":16})"}) {
    const Json state{{"userId", 7}, {"byteState", ToBase64(text)}};
    _http->replies.push_back({200, JsonText({{"room", Room("r1", State({}, {}, {state}))}})});
  }
  ASSERT_TRUE(support::RunUntil(
      _clock, [&] { return scores.size() == 2; }, [&] { _queue.Update(); }));
  EXPECT_THAT(scores, ElementsAre(15, 16));
}

// The phone ends a round without a connection and is restarted; meanwhile the tablet has played a better one.
TEST_F(MultiplayerMethodsTest, ARoundThatWaitedIsDoneOnTopOfWhatAnotherDeviceHasPlayed) {
  services::Seam<connector::Correction>::Fill(std::make_unique<RebasedSaves>());
  const party::PartyPlayerState known{.Score = 100, .CorrectRatio = 1, .TimeRatio = 0.5f, .Attempts = 1},
      tablets{.Score = 1100, .CorrectRatio = 0.75f, .TimeRatio = 0.5f, .Attempts = 2};
  const auto stateOf = [](const party::PartyPlayerState& state) {
    return Json{{"userId", 7}, {"byteState", ToBase64(ToText(state))}};
  };
  Refresh(Rooms({Room("r1", State({}, {}, {stateOf(known)}))}));
  const auto store = std::make_shared<connector::FilePersistence>(Folders::Data() / "requests");
  const auto connect = [&](connector::QueueExecutor& queue) {
    queue.UserId = 7;
    queue.Session = "s";
  };
  connector::QueueExecutor lastQueue("http://127.0.0.1/api/", "vexmo", store, _http);
  connect(lastQueue);
  MultiplayerMethods lastClient(lastQueue, *_cache);
  const auto view =
      std::make_shared<party::PartyModeRoom>(lastClient, lastClient.CurrentRefreshResult()->GetRoom("r1"));
  // From 100 to 150 the round brought 50 points in one attempt. Its own ratio of correct answers
  // follows from the averages: 0.75 * 2 - 1 * 1 = 0.5.
  view->UpdateMyPlayerState({.Score = 150, .CorrectRatio = 0.75f, .TimeRatio = 0.5f, .Attempts = 2});

  connector::QueueExecutor queue("http://127.0.0.1/api/", "vexmo", store, _http);
  connect(queue);
  const std::string held = ToBase64(ToText(tablets));
  // The refusal carries the state that the server holds as its description, which gives the
  // correction its base.
  _http->replies = {{500, JsonText({{"message", "outdated state"}, {"description", held}})}};
  queue.QueuePersistedRequests();
  ASSERT_TRUE(support::RunUntil(
      _clock, [&] { return queue.IsIdle(); }, [&] { queue.Update(); }));
  const Json& command = LastSent()["commands"][0];
  EXPECT_EQ(ParseJson(command["dictionaryPayload"].get<std::string>())["madeFrom"], held);
  const auto sent = FromText<party::PartyPlayerState>(FromBase64(command["bytePayload"].get<std::string>()));
  // 1100 + 50 = 1150 points in 2 + 1 attempts, and (0.75 * 2 + 0.5) / 3 = 2/3 for the correct
  // ratio.
  EXPECT_EQ(sent.Score, 1150);
  EXPECT_EQ(sent.Attempts, 3);
  EXPECT_FLOAT_EQ(sent.CorrectRatio, 2.f / 3);
}

TEST_F(MultiplayerMethodsTest, AMatchWithoutItsRoomIsAnErrorAndAPeekMayFindNone) {
  MultiplayerEventBackend<LeagueScoreReport, ScoreRoom, Json> events(*_client);
  std::shared_ptr<ScoreRoom> room;
  events.CustomJoinMultiplayerEventAndUpdateState("matchmaker", "e7", 20, {1}, Outcome(&room));
  // The match names r2 but the room isn't among the updated ones: that is an error with its id in
  // the text.
  Answer({{"roomId", "r2"}, {"updatedRooms", Json::array()}});
  EXPECT_THAT(_error, HasSubstr("r2"));
  EXPECT_EQ(LastSent()["matchmakerParameters"]["commands"][0]["bytePayload"], ToBase64(R"({"score":1})"));

  events.CustomPeekMultiplayerEvent("matchmaker", "e7", Outcome(&room));
  Answer(Json::object());
  // An empty text shows that the callback ran without an error; finding no room is a normal
  // outcome of a peek.
  EXPECT_EQ(_error, "");
  EXPECT_FALSE(room);
}

}  // namespace
}  // namespace vexmo::multiplayer
