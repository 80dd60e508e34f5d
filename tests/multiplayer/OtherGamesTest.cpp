/*
 * Two players, Ada and Ben, use the real client backends against a server started by the fixture,
 * on one manually driven clock. Client calls answer through callbacks, so Outcome starts a call,
 * lets Until update both players' queues until the answer is there, and returns the room or throws
 * the error. A player learns of the other's moves by refreshing, which is why the tests refresh
 * between turns. Several tests compare what a client shows before the answer with what it shows
 * afterwards.
 */
#include <gmock/gmock.h>

#include "connector/FilePersistence.h"
#include "engine/data/Folders.h"
#include "multiplayer/spare/LeagueBackend.h"
#include "multiplayer/spare/SpareGameRules.h"
#include "multiplayer/spare/roundbased/RoundBasedBackend.h"
#include "server/core/Server.h"
#include "tests/support/Player.h"

namespace vexmo::multiplayer {
namespace {

// Serves as the payload of a round, of a player and of a league entry alike, so a test can follow
// one number through each of them.
struct Dice {
  int eyes = 0;

  double GetScore() const { return eyes; }
  static constexpr auto Fields() { return FieldTable(Field("eyes", &Dice::eyes)); }
};

struct DiceRoom : RoundBasedRoom<Dice, Dice, DiceRoom> {
  using RoundBasedRoom::RoundBasedRoom;
};
struct DiceLeague : LeagueRoom<Dice, DiceLeague, Dice> {
  using LeagueRoom::LeagueRoom;
};

// Everything one player's device holds. The order of the members matters: client is built from the
// queue and the cache, and both backends are built from client.
struct Phone {
  Phone(ManualClock& clock, const server::Server& server, int64_t id)
      : player(clock, server.ApiUrl(), id),
        cache(std::make_shared<connector::FilePersistence>(Folders::Cache() / std::to_string(id))) {}

  support::Player player;
  connector::CorvelCache cache;
  connector::ClientPushHandler pushes;
  MultiplayerMethods client{player.queue, cache};
  RoundBasedBackend<Dice, Dice, DiceRoom> games{client, pushes};
  LeagueBackend<Dice, DiceLeague, Dice> leagues{client, "league_matchmaker"};
};

class OtherGamesTest : public testing::Test {
 protected:
  static constexpr int64_t Ada = 1, Ben = 2;

  // The rules are registered before the first refresh, and that refresh gives both backends an
  // answer to start from.
  OtherGamesTest() {
    RegisterSpareGameRules();
    Refresh();
  }

  // Both queues are updated whichever player is waiting. A failed wait records a failure but
  // leaves just this function; Outcome then throws because its result is still empty.
  void Until(const std::function<bool()>& isSo) {
    ASSERT_TRUE(support::RunUntil(_clock, isSo, [this] {
      _ada.player.queue.Update();
      _ben.player.queue.Update();
    }));
  }
  // What the call hands to its callback; throws its error.
  template <class Room = DiceRoom>
  std::shared_ptr<Room> Outcome(
      const std::type_identity_t<std::function<void(ResultCallback<std::shared_ptr<Room>>)>>& call) {
    std::optional<CorvelResult<std::shared_ptr<Room>>> result;
    call([&](const auto& answer) { result = answer; });
    Until([&] { return result.has_value(); });
    return result.value().ThrowExceptionIfError("test").Result();
  }
  void Refresh() {
    for (Phone* phone : {&_ada, &_ben}) {
      bool isAnswered = false;
      Owner listener;
      // The listener is added before the request so that even an immediate answer is noticed.
      phone->games.OnRefresh.Add({&listener, [&] { isAnswered = true; }});
      phone->games.Refresh();
      Until([&] { return isAnswered; });
    }
  }
  // Hands back the id rather than the room, because each player has a room object of their own to
  // look up.
  std::string Invite() {
    const auto room = Outcome([&](auto done) {
      _ada.games.CreateNewRoomAndInviteFriend({"round_based_template"}, {1}, {UserIdParticipant{Ben}}, {}, done);
    });
    // Without this Ben would not yet know of the invitation.
    Refresh();
    return room->Id();
  }

  // The server comes before the phones because they ask it for its address while being built.
  ManualClock _clock{Clock::UtcNow()};
  server::Server _server{{.folder = Folders::Data() / "server"}};
  Phone _ada{_clock, _server, Ada}, _ben{_clock, _server, Ben};
};

TEST_F(OtherGamesTest, ThePredictionOfEveryRoundIsWhatTheServerAnswers) {
  const std::string id = Invite();
  ASSERT_EQ(_ben.games.GetAllReceivedInvites().size(), 1);
  EXPECT_TRUE(_ben.games.GetAllCurrentRooms().empty());
  EXPECT_EQ(_ada.games.GetAllCurrentRooms().size(), 1);
  Outcome([&](auto done) { _ben.games.GetRoom(id)->AcceptInvite({2}, done); });

  using enum RoundStatus;
  // Each entry holds who plays, then the status and round index that player should see. The second
  // player to finish a round moves the index on, except in the last round, where it stays at 2.
  // Ben and Ada each play twice in a row because whoever completes a round may start the next.
  const std::tuple<Phone*, RoundStatus, int> moves[] = {{&_ada, WaitingForOpponent, 0}, {&_ben, NextRoundPlayable, 1},
                                                        {&_ben, WaitingForOpponent, 1}, {&_ada, NextRoundPlayable, 2},
                                                        {&_ada, WaitingForOpponent, 2}, {&_ben, Finished, 2}};
  std::shared_ptr<DiceRoom> room;
  for (int eyes = 0; const auto& [phone, status, round] : moves) {
    Refresh();
    room = phone->games.GetRoom(id);
    std::pair<RoundStatus, int> predicted;
    Outcome([&](auto done) {
      room->PlayRound({++eyes}, done);
      // Read before the queues are updated, so this is the client's own guess. The check after
      // Outcome compares it with the room as it stands once the server has answered.
      predicted = {room->GetStatus(), room->GetCurrentRoundIndex()};
    });
    EXPECT_EQ(predicted, std::pair(status, round)) << eyes;
    EXPECT_EQ(std::pair(room->GetStatus(), room->GetCurrentRoundIndex()), predicted) << eyes;
  }
  // Ada threw 1, 4 and 5 in moves one, four and five, so her second round holds 4. The payload
  // below is the 1 she gave with the invitation.
  EXPECT_EQ(room->GetOpponentRounds().at(1).RoundPayload.eyes, 4);
  EXPECT_EQ(room->GetOpponentPlayerPayload()->eyes, 1);
  EXPECT_THROW(room->PlayRound({6}), std::logic_error);
  Outcome([&](auto done) { room->LeaveRoom(done); });
  EXPECT_EQ(_ben.games.GetRoom(id), nullptr);
}

TEST_F(OtherGamesTest, ADeclinedGameIsListedForNobody) {
  const std::string id = Invite();
  const auto room = _ben.games.GetRoom(id);
  // An invitation has to be declined; leaving is refused at once, without a request.
  EXPECT_THROW(room->LeaveRoom(), std::logic_error);
  Outcome([&](auto done) { room->DeclineInvite(done); });
  EXPECT_EQ(room->GetStatus(), RoundStatus::Declined);
  EXPECT_EQ(Outcome([&](auto done) { room->DeclineInvite(done); }), room) << "a second request would be refused";
  Refresh();
  EXPECT_TRUE(_ada.games.GetAllCurrentRooms().empty());
  EXPECT_EQ(_ben.games.GetRoom(id), nullptr);
}

TEST_F(OtherGamesTest, StrangersMeetAndOneResigns) {
  const auto match = [&](Phone& phone, const char* matchmaker) {
    return Outcome(
        [&](auto done) { phone.games.StartSimpleTwoPlayerMatchmaking({matchmaker}, "dice", {1}, {}, done); });
  };
  // The callable must throw inside the matcher, so the match is wrapped in a lambda rather than
  // run beforehand.
  EXPECT_THAT([&] { match(_ada, "unknown"); },
              testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("request for matchmaking failed")));
  // Nobody is waiting yet, so Ada gets a new room without an opponent, and Ben's request then
  // finds it.
  EXPECT_EQ(match(_ada, "round_based_matchmaker")->GetOpponentPlayerStatus(), PlayerStatus::None);
  const auto room = match(_ben, "round_based_matchmaker");
  EXPECT_EQ(room->GetOpponent()->UserId, Ada);
  Outcome([&](auto done) {
    room->Resign(done);
    EXPECT_EQ(room->GetStatus(), RoundStatus::Finished) << "at once";
  });
  room->SetMyEndState({{"seen", "yes"}});
  // No callback is passed for the end state, so the test refreshes on each check until it has
  // reached Ada.
  Until([&] { return Refresh(), !_ada.games.GetRoom(room->Id())->GetPlayerEndState(Ben).empty(); });
  EXPECT_EQ(_ada.games.GetRoom(room->Id())->GetOpponentPlayerStatus(), PlayerStatus::Resigned);
}

TEST_F(OtherGamesTest, ARecordingKeepsNobodyWaiting) {
  const auto room = Outcome([&](auto done) {
    _ada.games.FindRoundBasedRecording({{"a"}, {"b"}}, "dice", {5, 2}, done);
  });
  EXPECT_EQ(room->GetClientParameter("roomTemplateNames"), "a,b");
  EXPECT_EQ(room->GetClientParameter("quality"), R"({"desiredQuality":5,"maxQualityDeviation":2})");
  // There is no opponent, so the player's own three rounds move the game on and the third ends it.
  // The status is checked before the server answers and once more after the loop.
  for (const auto status : {RoundStatus::NextRoundPlayable, RoundStatus::NextRoundPlayable, RoundStatus::Finished})
    Outcome([&](auto done) {
      room->PlayRoundAndSubmitFinalGameQuality({3}, 7, true, done);
      EXPECT_EQ(room->GetStatus(), status);
    });
  EXPECT_EQ(room->GetStatus(), RoundStatus::Finished);
}

TEST_F(OtherGamesTest, ALeagueRanksThoseWhoHaveReportedAScore) {
  const auto league = [&](Phone& phone) {
    return Outcome<DiceLeague>([&](auto done) { phone.leagues.GetOngoingLeague("spring", 10, done); });
  };
  const auto adas = league(_ada), bens = league(_ben);
  EXPECT_EQ(adas->GetRoomId(), bens->GetRoomId());
  Outcome<DiceLeague>([&](auto done) { adas->UpdateMyLeagueScore({4, 4}, {4}, done); });
  // Both players have joined by now, but Ben has not reported and is not listed.
  EXPECT_EQ(adas->GetAllPlayerScoresInLeagueDescendingScore().size(), 1);
  Outcome<DiceLeague>([&](auto done) { bens->UpdateMyLeagueScore({9, 9}, {9}, done); });
  using testing::FieldsAre;
  EXPECT_THAT(bens->GetAllPlayerScoresInLeagueDescendingScore(),
              testing::ElementsAre(FieldsAre(Ben, 9), FieldsAre(Ada, 4)));

  bool isKnown = false;
  // There is no Until here: the callback has to run within the call itself, as the league is
  // already known from above.
  _ada.leagues.GetOngoingLeague("spring", 10, [&](const auto& answer) { isKnown = !answer.HasError(); });
  EXPECT_TRUE(isKnown) << "without asking the server";

  LeagueBackend<Dice, DiceLeague, Dice> lost(_ada.client, "unknown");
  EXPECT_THROW(Outcome<DiceLeague>([&](auto done) { lost.GetOngoingLeague("autumn", 10, done); }), std::runtime_error);
}

}  // namespace
}  // namespace vexmo::multiplayer
