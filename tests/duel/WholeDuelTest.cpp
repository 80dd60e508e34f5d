/*
 * Plays duels through the services below the screens, with a real server, real files and a
 * ClassicRoundManager that the tests steer as the screens would. A test gets a room by searching,
 * inviting or being invited, opens a manager for it and plays answers, then refreshes and compares
 * the client's state with the server's. The room's id and the manager are shared by all helpers,
 * so Open needs a room first. A restart drops the manager, and the test has to open it again.
 */
#include <gmock/gmock.h>

#include "account/LocalPlayer.h"
#include "connector/records/MultiplayerRequests.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/lists/QuickFriendStatus.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/ClassicPayloadReadyListener.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/turn/ClassicRoundManager.h"
#include "duel/turn/TurnStore.h"
#include "engine/data/Files.h"
#include "multiplayer/engine/JsonMultiplayerGameState.h"
#include "multiplayer/rooms/RoomFromCorvelConnector.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/WholeGame.h"

namespace vexmo::duel {
namespace {

using namespace multiplayer;
using services::Broadcaster;
using testing::ElementsAre;
using testing::IsEmpty;
using Flow = RoundFlowState;
using Lists = ClassicRefreshResultExtensions;
using Status = ClassicGameStatusEnum;
using View = RoundViewState;

// Ada's game against the real server, which plays for Ben. Cleo has a device of her own.
class WholeDuel : public testing::Test {
 protected:
  WholeDuel() {
    setenv("VEXMO_SECRETS", (_adasFolder / "secrets.json").c_str(), true);  // both devices have the server's
    Configure(false);
    _game.Do("do begin-at-home-as Ada\nas Ben multiplayer/refresh");
  }
  // The variable belongs to the whole process and Cleo's folder lies beside Ada's, so both would
  // outlast the test if they weren't removed here.
  ~WholeDuel() override {
    unsetenv("VEXMO_SECRETS");
    Files::Delete(_adasFolder.parent_path() / "cleo");
  }

  // Has to be called before the game that should see it starts or refreshes its settings; the
  // constructor does so with false.
  void Configure(bool submitsEveryRound) {
    const Json config = {{"SubmitAnswersEveryRoundEnabledLocales", {submitsEveryRound ? "en_GB" : ""}}};
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("replace into client_properties values ('ClassicGameConfig', ?)", JsonText(config));
    });
  }
  // Whatever wasn't on the disk is lost.
  void Restart(const std::string& device = "") {
    // The manager was built on the services of the running game, so it goes before they are
    // replaced.
    _manager.reset();
    _game.Do("restart " + device);
    // Goes on only when the new game has its framework and its UI. A failed ASSERT ends this
    // helper, but not the test that called it.
    ASSERT_TRUE(_game.RunUntil([] { return Framework() && ui::UISystem::InstanceExists(); }));
    Refresh();
  }

  static MultiplayerFramework* Framework() { return MultiplayerFrameworkProvider::Instance().GetService(); }
  static RefreshResultPtr Current() { return RefreshService::Instance().GetCurrentRefreshResult(); }
  RoomPtr Room() const { return RoomService::Instance().TryGetRoom(_roomId); }
  int64_t Number(const std::string& sql) {
    return _game.server.WithDatabase([&](server::Database& database) { return database.Value<int64_t>(sql).value(); });
  }
  int64_t Ben() { return Number("select id from accounts where name = 'Ben'"); }

  // Runs the game until no request is waiting or under way, so that whatever the client has sent
  // has been answered.
  void Settle() {
    ASSERT_TRUE(_game.RunUntil([] { return backend::Vantor::Instance()->QueueExecutor().IsIdle(); }));
  }
  // And checks that the rooms merged from deltas are those that a new device would get.
  void Refresh() {
    // Requests still in the queue would change the server's rooms between the two answers that are
    // compared below.
    Settle();
    support::RefreshRooms(_game);
    // This request is made without any earlier state, so the server answers with its rooms in
    // full.
    const auto whole = support::Await(
        _game, backend::Vantor::Instance()->QueueExecutor().QueueRequest(connector::RequestMultiplayerRefresh()));
    const auto text = [](const IMultiplayerGameState& state) { return JsonMultiplayerGameState(state).ToJson(); };
    ASSERT_EQ(Current()->Rooms.size(), whole.rooms->size());
    for (const auto& record : whole.GetAllRooms()) {
      const RoomPtr merged = Current()->FindRoom(record->id);
      ASSERT_TRUE(merged);
      // The server's record is read and written again by the same class as the merged state, so
      // that a mere difference in layout doesn't count.
      EXPECT_EQ(text(*merged->GameState()), text(*JsonMultiplayerGameState::FromJson(*record->gameState->json)));
      EXPECT_EQ(merged->AllParticipants(), RoomFromCorvelConnector(record).AllParticipants());
    }
    // An open manager doesn't follow the rooms by itself here; this lets it take over what the
    // refresh brought.
    if (_manager) _manager->UpdateBehaviour(true);
  }

  void Search() {
    _roomId = support::Await(_game, Framework()->MatchMakingModule.StartMatchmaking({{DuelRules::MatchmakerTemplate}}))
                  .RoomId;
  }
  void InviteBen() {
    _roomId = support::Await(_game, Framework()->InviteModule.InviteUser({{{DuelRules::RoomTemplate}}, Ben()}))->Id;
  }
  void BeInvited() {
    _game.Do("server do invite Ben");
    Refresh();
    _roomId = Current()->ReceivedInvites.at(0).Room->Id;
  }

  // These do what the screens do.
  void Open() {
    // Replaces a manager that is still open. The new one finds its place again from the room and
    // from the turns in the store, which is what the tests with a restart rely on.
    _manager.emplace(RoomService::Instance(), OpenTurnStore(),
                     std::make_shared<ClassicPayloadReadyListener>(*Framework(), _roomId), _roomId);
  }
  // Takes the second category on offer in the current round, so a reroll shows as a different id.
  std::string OfferedCategory() const {
    return Duel::GetQuestionsData(*Room()).rounds.at(_manager->RoundIndex()).categories.at(1).id;
  }
  // Plays as far as the answers reach. Fewer than three leave the round open in the middle, and
  // the next call goes on from there; a category is chosen only where the round still asks for
  // one.
  void Play(const std::vector<int>& answers) {
    _manager->StartTurn();
    if (_manager->RoundState().ViewState == View::CategoryView) _manager->SelectCategoryById(OfferedCategory());
    for (const int answer : answers) {
      ASSERT_EQ(_manager->RoundState().ViewState, View::QuestionView);
      _manager->PreAnswerCurrentQuestion(answer, 2, 0);
      _manager->AnswerCurrentQuestion(answer, 2);
    }
    // Back at the overview the round is complete, and the update moves the manager on to whatever
    // comes next.
    if (_manager->RoundState().ViewState == View::StatsView) _manager->UpdateBehaviour(true);
  }
  // Plays rounds with the same answers for as long as it is the player's turn, and returns the
  // flow that each began with. The limit of three keeps a turn that never passes on from looping
  // forever.
  std::vector<Flow> PlayTurn(const std::vector<int>& answers) {
    std::vector<Flow> flows;
    while (flows.size() < 3 && _manager->IsLocalUserTurn() && _manager->RoundState().ViewState == View::StatsView) {
      flows.push_back(_manager->RoundState().FlowState);
      Play(answers);
    }
    Settle();
    return flows;
  }
  Flow CurrentFlow() const { return _manager->RoundState().FlowState; }

  // Declared before the game, so it is set first and keeps pointing to Ada's folder when the game
  // restarts as Cleo.
  const std::filesystem::path _adasFolder = Folders::Data();
  support::WholeGame _game;
  std::string _roomId;
  // Declared last, so it is destroyed before the game it works on.
  std::optional<ClassicRoundManager> _manager;
};

class BothFlows : public WholeDuel, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(SubmitsEveryRound, BothFlows, testing::Bool());

TEST_P(BothFlows, TwoClientsPlayADuelToItsEnd) {
  // A turn in the middle has two rounds either way: the answer to the opponent's round and a new
  // one. Sent one by one they have separate flows, sent together they share one.
  const auto middleTurn = GetParam() ? std::vector{Flow::ClassicPlay, Flow::ClassicChoosePlay}
                                     : std::vector{Flow::ClassicPlayChoosePlay, Flow::ClassicPlayChoosePlay};
  Configure(GetParam());
  Search();
  Open();
  EXPECT_THAT(PlayTurn({0, 0, 9}), ElementsAre(Flow::ClassicChoosePlayFirst));

  const std::string adasRoom = _roomId;
  _manager.reset();
  _game.Do("restart cleo\ndo begin-at-home-as Cleo");
  Search();
  // Cleo's search has to find the room in which Ada is waiting, not open another.
  ASSERT_EQ(_roomId, adasRoom);
  // Odd turns are Cleo's and even ones Ada's. Each ends with a restart on the other's device, so
  // the next player knows only what the server and that device have kept.
  for (int turn = 1; turn <= 5; ++turn) {
    const bool isAda = turn % 2 == 0;
    Open();
    EXPECT_EQ(PlayTurn(isAda ? std::vector{0, 0, 9} : std::vector{1, 0, 3}), middleTurn) << turn;
    Restart(isAda ? "cleo" : "");
  }
  Open();
  EXPECT_THAT(PlayTurn({0, 0, 9}), ElementsAre(Flow::ClassicPlayFinal));
  EXPECT_EQ(_manager->RoundState().ViewState, View::MatchResult);

  Refresh();
  EXPECT_EQ(CurrentFlow(), Flow::ClassicFinished);
  // Ada plays 1 round, then 2 in each of two middle turns, then the last: 6 rounds with 2 right
  // answers make 12. Cleo plays 2 rounds in each of three turns with 1 right answer, which makes
  // 6.
  EXPECT_EQ(_manager->GetLocalUser()->score, 12);
  EXPECT_EQ(_manager->GetOpponentUser()->score, 6);
  EXPECT_TRUE(Duel::DidLocalUserWon(*Room()));
  EXPECT_EQ(Duel::GetRatingDiff(*Room()), 24);
  // Nothing may stay behind in the store once the server has all turns.
  EXPECT_THAT(OpenTurnStore()->Keys(), IsEmpty());
}

TEST_F(WholeDuel, AKilledGameGoesOnWhereItWas) {
  InviteBen();
  _game.Do("server do move Ben 3");
  Refresh();
  Open();
  Play({0, 1});
  Restart();
  Open();
  // Two answers were given before the restart, so the third question, index 2, is next.
  EXPECT_EQ(_manager->RoundQuestionIndex(), 2);
  Play({2});
  // The answer before this completed the first round, so this one already belongs to the second
  // and is the only one there when the game is killed.
  Play({3});
  Restart();
  Open();
  EXPECT_EQ(_manager->RoundIndex(), 1);
  Play({9, 0});

  Refresh();
  std::vector<int> answers;
  for (const PlayerTurnModel& turn : Duel::GetAllPlayedTurns(*Room()))
    for (const auto& answer : turn.Answers) answers.push_back(answer.index);
  // Ben's three zeros come first, then Ada's two rounds as 0, 1, 2 and 3, 9, 0. A lost or repeated
  // answer would show in this list.
  EXPECT_THAT(answers, ElementsAre(0, 0, 0, 0, 1, 2, 3, 9, 0));
}

TEST_F(WholeDuel, ATurnPlayedWhileTheServerIsAwayArrivesOnce) {
  Search();
  Open();
  // Read while the server still exists. The same folder and port let the new one take up the old
  // data where the client expects it.
  const server::ServerOptions options{.folder = _adasFolder / "server", .port = _game.server.Port()};
  // The server is a member of the game, so it is taken down and rebuilt in place. Until then it
  // mustn't be used, and the test mustn't leave early, or the game would destroy it a second time.
  std::destroy_at(&_game.server);
  Play({0, 0, 0});
  _game.Pass(5);
  // On the device the turn already counts, although no server has seen it.
  EXPECT_EQ(Duel::GetGameStatus(*Room()), Status::RandomWaiting);
  std::construct_at(&_game.server, options);

  Restart();
  // The same turn sent twice would leave more than three commands.
  EXPECT_EQ(Duel::GetCommandStack(*Room()).TotalInvocations(), 3);
  EXPECT_EQ(Duel::GetLocalPlayerScore(*Room()), 3);
}

TEST_F(WholeDuel, AnOpenDuelFollowsTheOpponentWithinARound) {
  InviteBen();
  Open();
  EXPECT_EQ(CurrentFlow(), Flow::ClassicPendingAcceptSentInvite);
  EXPECT_TRUE(Lists::HasSentInviteToUser(Current(), Ben()));
  // Ben's move accepts the invitation as well, so no step of its own is needed for that.
  _game.Do("server do move Ben 2");
  Refresh();
  EXPECT_TRUE(_manager->IsLocalUserTurn());

  Play({0});
  Refresh();
  // The refresh in the middle of a round mustn't throw the player back: one answer is given, so
  // the index stays 1.
  EXPECT_EQ(_manager->RoundQuestionIndex(), 1);
  EXPECT_EQ(_manager->RoundState().ViewState, View::QuestionView);
}

TEST_F(WholeDuel, AnInvitationIsAcceptedRerolledAndGivenUp) {
  BeInvited();
  EXPECT_TRUE(QuickFriendStatus(Lists::GetAllClassicRooms(Current()), Ben()).HasReceivedInviteFromUser());
  // The answer of the server isn't awaited, so the checks that follow see what the client has
  // changed on its own.
  Framework()->InviteModule.AcceptInvite(_roomId, Ben());
  Open();
  EXPECT_EQ(CurrentFlow(), Flow::ClassicChoosePlayFirst);

  const std::string firstOffer = OfferedCategory();
  // A single answer leaves the round open, so that the reroll hits a category already begun.
  Play({0});
  const Promise<> rerolled;  // as on another device
  Framework()->GameSessionModule.Reroll(_roomId, [&] { rerolled.Resolve(); });
  support::Await(_game, rerolled);
  EXPECT_NE(OfferedCategory(), firstOffer);
  Refresh();
  // The answer belonged to a category that is no longer offered, so the round starts again from
  // its first question.
  EXPECT_EQ(_manager->RoundQuestionIndex(), 0);
  EXPECT_EQ(CurrentFlow(), Flow::ClassicChoosePlayFirst);
  PlayTurn({0, 0, 0});
  Refresh();
  EXPECT_EQ(Duel::GetLocalPlayerScore(*Room()), 3);

  Framework()->GameSessionModule.GiveUp(_roomId);
  EXPECT_TRUE(Duel::DidLocalPlayerGiveUp(*Room()));
  Refresh();
  EXPECT_EQ(CurrentFlow(), Flow::ClassicInterrupted);
  EXPECT_LT(Duel::GetRatingDiff(*Room()).value(), 0);
  // An id without a room. The restart has to clear it away while the id of the duel just
  // dismissed, whose room still exists, is kept.
  account::PrivateState().ClassicDefault().DismissedRooms.Dismissed.insert("long gone");
  RoomService::Instance().DismissCompleted();
  Restart();
  EXPECT_TRUE(RoomService::Instance().HasDismissed(_roomId));
  EXPECT_FALSE(RoomService::Instance().HasDismissed("long gone"));
  // False because nothing is left to clear; the call below no longer finds a room for the
  // remaining id and clears that too.
  EXPECT_FALSE(RoomService::Instance().ClearUnusedDismissedRooms());
  EXPECT_TRUE(RoomService::Instance().ClearUnusedDismissedRooms({}));
  EXPECT_FALSE(RoomService::Instance().HasDismissed(_roomId));
}

TEST_F(WholeDuel, AnInvitationIsAcceptedWithItsFirstTurn) {
  BeInvited();
  const auto offered = Duel::GetQuestionsData(*Room()).rounds.at(0).categories.at(0);
  SelectCategoryPayload category;
  // The ids of categories have to be numeric text, since stoi throws on anything else.
  category.CategoryId = std::stoi(offered.id);
  SubmitAnswersPayload answers;
  for (const auto& question : offered.GetQuestions()) answers.Answers.push_back({0, int(question.id)});
  Framework()->GameSessionModule.AcceptInviteChoosePlay(_roomId, category, answers);
  // Checked before anything is sent off and answered: the client applies the turn at once and
  // moves the room out of the invitations.
  EXPECT_THAT(Current()->ReceivedInvites, IsEmpty());
  EXPECT_EQ(Duel::GetGameStatus(*Room()), Status::OnGoing);

  Refresh();
  EXPECT_EQ(Duel::GetLocalPlayerScore(*Room()), 3);
  EXPECT_FALSE(Duel::IsLocalUserTurn(*Room()));
}

TEST_F(WholeDuel, InvitationsAreDeclinedAndWithdrawn) {
  BeInvited();
  // An invitation that was received doesn't count as an active game, while one that Ada has sent
  // does, as the check further down shows.
  EXPECT_EQ(ActiveGamesLimiter::GetNumActiveRooms(), 0);
  Framework()->InviteModule.DeclineInvite(_roomId, Ben());
  EXPECT_THAT(Lists::GetAllClassicRooms(Current()), IsEmpty());
  // The refusal has to reach the server before a new invitation goes out between the same two
  // players.
  Settle();
  InviteBen();
  Refresh();
  EXPECT_EQ(ActiveGamesLimiter::GetNumActiveRooms(), 1);
  Framework()->InviteModule.RemoveSentInvite(_roomId);
  EXPECT_THAT(Lists::GetAllClassicRooms(Current()), IsEmpty());
  Settle();
  InviteBen();
  _game.Do("server do decline Ben");
  Refresh();
  // The declined room can still be found by its id, but is left out of the lists.
  EXPECT_EQ(Duel::GetGameStatus(*Room()), Status::DeclinedInvite);
  EXPECT_THAT(Lists::GetAllClassicRooms(Current()), IsEmpty());
}

TEST_F(WholeDuel, TheNinthDuelIsRefusedWithANotice) {
  // Nobody joins these searches, and rooms that are still waiting count too, so eight of them
  // reach the limit.
  for (int count = 0; count < 8; ++count) {
    ASSERT_TRUE(ActiveGamesLimiter::NewGameAllowed(true));
    Search();
  }
  EXPECT_FALSE(ActiveGamesLimiter::NewGameAllowed(true));
  _game.Do(R"(wait for "You already have 8 games going. Finish one to start the next!")");
}

TEST_F(WholeDuel, ATurnThatComesAfterTheTimeOutIsRefusedAndTakenBack) {
  BeInvited();
  Framework()->InviteModule.AcceptInvite(_roomId, Ben());
  Settle();
  Open();
  std::string refused;
  Broadcaster::Subscribe<EngineCommandError>().Do([&](const EngineCommandError& error) { refused = error.RoomId; });
  // Without refreshes the client doesn't learn that the time is up and still lets Ada play, so the
  // refusal has to come from the server.
  RefreshService::Instance().EnableRefresh(false);
  _game.Do("skip 49 hours");
  PlayTurn({0, 0, 0});
  EXPECT_EQ(refused, _roomId);

  RefreshService::Instance().EnableRefresh(true);
  Settle();
  EXPECT_EQ(Duel::GetGameStatus(*Room()), Status::TimedOut);
  // The turn that was applied on the device is undone, not merely marked as refused.
  EXPECT_FALSE(Duel::HasPlayedARound(*Room()));
}

TEST_F(WholeDuel, ARefreshWritesOnlyTheDuelThatChanged) {
  for (int count = 0; count < 3; ++count) Search();
  InviteBen();
  _game.Do("server do join Ben");
  Refresh();
  // Dates all cached files back by a day, refreshes, and returns the names of those that are newer
  // afterwards. This way even a write that leaves the content as it was is noticed.
  const auto writtenByRefresh = [&] {
    const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::hours(24);
    for (const auto& file : Files::List(Folders::Cache(), "*", true)) last_write_time(file, longAgo);
    Refresh();
    std::vector<std::string> written;
    for (const auto& file : Files::List(Folders::Cache(), "*", true))
      if (last_write_time(file) > longAgo) written.push_back(file.filename());
    return written;
  };
  EXPECT_THAT(writtenByRefresh(), IsEmpty());
  _game.Do("server do move Ben 2");
  EXPECT_THAT(writtenByRefresh(), ElementsAre("cache_MultiplayerRoom_" + _roomId));

  // The helper Restart isn't used, because its refresh would fetch Ben's move again and hide a gap
  // on the disk.
  _game.Do("restart");  // the list that wasn't written again still leads to the move
  ASSERT_TRUE(_game.RunUntil([] { return Current() != nullptr; }));
  // Three searches and one invitation make four rooms.
  EXPECT_EQ(Current()->Rooms.size(), 4u);
  EXPECT_EQ(Duel::GetScore(*Current()->GetRoom(_roomId), Ben()), 2);
}

TEST_F(WholeDuel, RefreshesKeepTheirWindowsAndComeByThemselves) {
  RefreshService& rooms = RefreshService::Instance();
  Refresh();
  // Counting starts after the first refresh, so the numbers below leave that one out.
  int started = 0;
  Broadcaster::Subscribe<RefreshRoomsStarted>().Do([&](const RefreshRoomsStarted&) { ++started; });
  // Just after a refresh an unforced one is resolved at once without asking the server. Once 30
  // seconds have passed the same call sends a request.
  EXPECT_TRUE(rooms.Refresh(false).IsResolved());
  EXPECT_FALSE(Framework()->RequestPending());
  _game.walk.Time.Advance(30);
  rooms.Refresh(false);
  EXPECT_TRUE(Framework()->RequestPending());
  // Only one refresh runs at a time. The call is refused, but not forgotten: when the first one
  // ends, another follows, which makes 2.
  EXPECT_EQ(MessageOf(rooms.Refresh(true).Error()), "Already refreshing");
  EXPECT_EQ(started, 1);
  Settle();
  EXPECT_EQ(started, 2);  // the first answer may have been older than the news

  rooms.Refresh(true);
  _game.walk.Time.Advance(61);  // what takes so long is asked for again
  Settle();
  // The forced refresh is the third and its repetition after 61 seconds the fourth.
  EXPECT_EQ(started, 4);
  _game.walk.Time.Advance(120);
  // Nobody asks for this one; it comes by itself after two minutes.
  EXPECT_TRUE(_game.RunUntil([&] { return started == 5; }));

  Settle();
  _game.Do("background 5");
  // A stay of 5 in the background is too short to matter, while 6 brings a refresh on return.
  EXPECT_EQ(started, 5);
  _game.Do("background 6");
  EXPECT_EQ(started, 6);

  Settle();
  // The last refresh now lies an hour in the future. The windows mustn't wait for the clock to
  // catch up with it.
  _game.walk.Time.Set(Clock::UtcNow().AddHours(-1));  // the device's clock was an hour fast
  rooms.Refresh(true);
  EXPECT_EQ(started, 7);

  // Waits longer than the two minutes between refreshes, so one that survived the logout would
  // have had its turn.
  _game.Do("logout\nwait for \"Who's playing?\"\nwait 125");
  EXPECT_FALSE(rooms.IsRefreshing());
}

}  // namespace
}  // namespace vexmo::duel
