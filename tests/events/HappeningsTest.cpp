/*
 * Plays the game together with a server through script steps and checks how events and parties are
 * listed, joined, scored and claimed. Arrive runs the steps and waits until the events and the
 * party events are there; from then on a test works on the objects of VexmoEventMethods and
 * VexmoPartyMethods directly. Calls that need the server's answer go through Await. Before a
 * restart the open answers are let in, and afterwards the events are looked up anew and compared
 * with what was noted before.
 */
#include <gmock/gmock.h>

#include "backend/HubModules.h"
#include "backend/happenings/HappeningsMethods.h"
#include "connector/records/Settings.h"
#include "engine/data/Files.h"
#include "events/global/GlobalLeaderboard.h"
#include "events/global/GlobalLeaderboardData.h"
#include "events/model/EventRoom.h"
#include "events/model/VexmoEventMethods.h"
#include "multiplayer/game/RefreshService.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/VexmoPartyMethods.h"
#include "server/core/HandWritten.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/WholeGame.h"

namespace vexmo::events {

namespace {

using party::VexmoPartyMethods;
using support::Await;

class HappeningsTest : public testing::Test {
 protected:
  // A failed ASSERT leaves just this helper, not the test that called it.
  void Arrive(const std::string& steps) {
    _game.Do(steps);
    support::RefreshRooms(_game);
    ASSERT_TRUE(_game.RunUntil(
        [] { return VexmoEventMethods::Instance().HasEvents() && VexmoPartyMethods::Instance().GetEvents(); }));
  }
  void AwaitAnswers() {
    ASSERT_TRUE(_game.RunUntil([] { return !backend::Vantor::Instance()->QueueExecutor().AwaitsAnswer(); }));
    _game.Pass(1);
  }
  // Searches the shown events anew at each call, so after a restart it finds the new object; null
  // means that no shown event has this series.
  static std::shared_ptr<EventData> Running(const std::string& series) {
    for (const auto& event : VexmoEventMethods::Instance().GetEventsToShow())
      if (event->CustomData().TrackingName == series) return event;
    return nullptr;
  }
  // Writes straight into the server's table and replaces a value already stored under the key. The
  // tests call it before Arrive, so the value is there when the game begins.
  void SetProperty(const std::string& key, const std::string& json) {
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", key, json);
    });
  }

  support::WholeGame _game;
};

TEST(EventsOfTheServer, SayNothingThatTheGameDoesntKnow) {
  const auto file = Folders::Assets().parent_path() / "server/data/happenings.json";
  // Nothing is expected in the body itself: at() throws if custom or name is missing, and the
  // check of the fields is left to FromHand.
  for (const Json& happening : ParseJson(Files::Read(file)))
    if (happening.value("roomTemplateName", "") == "EventGameRoom")  // parties have records of their own
      server::FromHand<EventCustomJsonData>(JsonText(happening.at("custom")), happening.at("name"));
}

TEST_F(HappeningsTest, ABoostedPartyRoundIsScoredKeptAndToBeClaimed) {
  Arrive("do begin-at-home");
  const auto party = VexmoPartyMethods::Instance().GetEvents()->activeEvents.back();
  party->SetRoom(Await(_game, party::PartyEventBackend().JoinParty(*party)));
  ASSERT_GE(std::ssize(party->GetQuestions()), party->GetQuestionsPerGame());
  EXPECT_TRUE(party->GetQuestions().front().IsValid());

  party->SetTicketScoreBoost(true);
  party->StartNewGame();
  for (int question = 0; question < 6; ++question)
    party->GetCurrentGameData()->SetLocalPlayerScoreForQuestion(question, {20, 0, true, 1});
  party->SetGameCompleted();
  // Six answers of 20 points make 120. The bonus is added before the boost multiplies by three, so
  // a bonus of 30 would give (120 + 30) * 3 = 450.
  const int score = (120 + party->GetBonusForPosition(1)) * 3;
  EXPECT_EQ(party->GetCurrentGameData()->LeaderboardAnimationModel.ScoreAfterGame, score);
  const std::string eventId = party->GetEventId();
  const double hoursLeft = party->GetRemaining().TotalHours();
  AwaitAnswers();

  // The cast drops a part of a minute, and the six minutes on top carry the clock past the end:
  // 1.5 hours left make 90 + 6 = 96 minutes.
  Arrive(fmt::format("skip {} minutes\nrestart\ndo arrive", int(hoursLeft * 60) + 6));
  const auto claims = VexmoPartyMethods::Instance().GetEvents()->rewardsToClaim;
  ASSERT_EQ(claims.size(), 1);
  EXPECT_EQ(claims.front()->GetEventId(), eventId);
  EXPECT_EQ(claims.front()->GetScoreForEvent(), score);
}

TEST_F(HappeningsTest, APartyAsksEachOfItsQuestionsBeforeOneComesAgain) {
  Arrive("do begin-at-home");
  const auto party = VexmoPartyMethods::Instance().GetEvents()->activeEvents.back();
  party->SetRoom(Await(_game, party::PartyEventBackend().JoinParty(*party)));
  const size_t all = party->GetQuestions().size();
  std::set<int64_t> asked;
  // The division drops a remainder, so the count of questions has to be a multiple of a round: 18
  // questions at 6 a round give 3 rounds and 18 ids. An id drawn twice would leave the set smaller
  // than all.
  for (size_t round = 0; round < all / party->GetQuestionsPerGame(); ++round) {
    party->StartNewGame();
    for (const auto& question : party->GetQuestionsOfRound()) asked.insert(question.id);
    party->SetGameCompleted();
  }
  EXPECT_EQ(asked.size(), all);
  AwaitAnswers();
}

TEST_F(HappeningsTest, ALeagueEventIsJoinedAndFindsItsRoomAgain) {
  Arrive("do begin-at-home");
  const auto room = Await(_game, VexmoEventMethods::Instance().JoinEvent(*Running("tiles")));
  EXPECT_EQ(room->League(), "wood");
  room->UpdateMyPlayerState({.Score = 12});
  VexmoEventMethods::Instance().RefreshRoom();
  EXPECT_EQ(Running("tiles")->GetScoreForEvent(), 12);
  AwaitAnswers();

  Arrive("restart\ndo arrive");
  EXPECT_EQ(Running("tiles")->GetRoomId(), room->GetRoomId());
  EXPECT_EQ(Running("tiles")->GetScoreForEvent(), 12);
}

TEST_F(HappeningsTest, AnEventWithBrokenSettingsIsLeftOutAlone) {
  SetProperty("TilesSettings", "{}");
  Arrive("do begin-at-home");
  EXPECT_FALSE(Running("tiles"));
  EXPECT_FALSE(VexmoEventMethods::Instance().GetEvents().empty());
}

TEST_F(HappeningsTest, AMalformedHappeningIsLeftOutAlone) {
  Arrive("do begin-at-home");
  auto& stored = backend::FindModule<backend::HappeningsMethods>()->PersistedData();
  auto happenings = *stored.Get();
  for (auto& each : happenings) {
    // Two kinds of damage: the first text isn't JSON at all, the second parses but has a word
    // where a version belongs.
    if (each.Name == "vudured") each.CustomJson = "{broken";
    if (each.Name == "quickfire") each.CustomJson = R"({"TrackingName": "quickfire", "MinVersion": "soon"})";
  }
  stored.Set(happenings);

  // The stored list is read with the next settings, before a new one has come.
  std::optional<std::array<bool, 3>> listed;
  const Owner listener;
  VexmoEventMethods::Instance().EventsUpdated.Add(
      {&listener, [&] {
         if (!listed)
           listed = {Running("tiles") != nullptr, Running("vudured") != nullptr, Running("quickfire") != nullptr};
       }});
  Await(_game, backend::Vantor::Instance()->QueueExecutor().QueueRequest(connector::RequestSettings()));
  EXPECT_EQ(listed, (std::array{true, false, false}));
}

TEST_F(HappeningsTest, TheGlobalLeaderboardKeepsTheBestGame) {
  SetProperty("TilesSettings", R"({"EventCustom": {"TrackingName": "tiles", "UseGlobalLeaderboard": true,
                                                   "GlobalLeaderboardId": "quiz"}})");
  Arrive("do begin-at-home");
  const auto event = Running("tiles");
  EXPECT_FALSE(event->IsFullyLoaded());
  event->SetRoom(Await(_game, VexmoEventMethods::Instance().JoinEvent(*event)));
  event->Room()->UpdateMyPlayerState({});
  _game.Do("server sql \"update accounts set name = 'Ada' where id = 1\"");  // whatever a client says beside its score
  // The lower score comes second, so a board that kept the latest game would end at 99'120.
  for (const int score : {99'150, 99'120}) {
    const Promise<> updated;
    event->GlobalLeaderboard()->UpdateScore(score, [=] { updated.Resolve(); });
    Await(_game, updated);
  }
  EXPECT_EQ(event->GetAllParticipantsSorted().at(0)->Score(), 99'150);
  EXPECT_EQ(event->GetAllParticipantsSorted().at(0)->Username(), "Ada");
  EXPECT_EQ(event->GetCurrentPositionInEvent(), 0);

  const GlobalLeaderboardData board(false, event->GetAllParticipantsSorted(), {}, true, -1);
  EXPECT_TRUE(std::dynamic_pointer_cast<party::LeaderboardInfoData>(board.Items().at(0)));
  // The first item is an info row, which moves the player from index 0 among the participants to 1
  // in the merged list.
  EXPECT_EQ(board.GetMergedIndexForLocalUser(), 1);

  const Promise<int> position;
  GlobalLeaderboard::GetClaimPosition(*event, [=](int found) { position.Resolve(found); });
  EXPECT_EQ(Await(_game, position), 0);
}

}  // namespace

}  // namespace vexmo::events
