#include <gmock/gmock.h>

#include "events/energy/GenericContinueAdPopup.h"
#include "events/framework/AbstractGameController.h"
#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

namespace {

class EventRunnerTest : public testing::Test {
 protected:
  // The series "tiles" runs with these members of its custom data, and the example game.
  void Arrive(const std::string& customData) {
    SetProperty("TilesSettings", R"({"EventCustom": {"TrackingName": "tiles", "NameKey": "event_tiles",
                                     "GlobalGameModeConfig": {"ComponentName": "Example"}, )" +
                                     customData + "}}");
    _game.Do("do begin-at-home\nend event tiles\nexample game Example\nexample meta Example");
  }
  static std::string Meta(const std::string& name, const std::string& custom) {
    return R"("MetaConfig": )" + JsonText({{"ComponentName", name}, {"Custom", custom}});
  }
  static std::string ExampleMeta() { return Meta("Example", R"({"levels": {"name": "Go"}})"); }
  void SetProperty(const std::string& key, const std::string& json) {
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", key, json);
    });
  }
  static GameEventService& Service() { return GameEventService::Instance(); }

  support::WholeGame _game;
};

TEST_F(EventRunnerTest, OneEventIsOpenAtATimeHoweverTheLastOneEnded) {
  Arrive(ExampleMeta());
  _game.Do("open event tiles\nopen event vudured\ntap \"Go\"\ndo event-game 150\nwait for \"Wins: 1\"");
  EXPECT_EQ(Service().CurrentEventData()->CustomData().TrackingName, "tiles");

  ui::UISystem::Instance()->GoHome();  // as a link does
  _game.Do("wait 1\nopen event tiles\nwait for \"Wins: 1\"\npress back\nwait for no EventMainView");

  // Neither a meta that isn't there nor one without its configuration keeps the place.
  for (const MetaConfig& meta : {MetaConfig{"Unknown"}, {"Meters"}, {"Tiles"}}) {
    for (const auto& event : VexmoEventMethods::Instance().GetEvents())
      if (event->CustomData().TrackingName == "tiles") event->CustomData().MetaConfig = meta;
    _game.Do("open event tiles\nwait 1\nexpect no EventMainView");
    EXPECT_FALSE(Service().CurrentEventData()) << meta.ComponentName;
  }
  _game.Do("open event vudured\nwait for \"0/100\"");
}

TEST_F(EventRunnerTest, AnEventThatStartsByItselfDoesSoOnce) {
  SetProperty("AutoStartSettings", R"({"Events": [{"EventTrackingName": "tiles", "Locales": ["en_gb", "en_us"]}]})");
  _game.Do("do begin-at-home\nwait for EventMainView");
  EXPECT_FALSE(Service().IsAutoJoinScheduled());
  ui::UISystem::Instance()->GoHome();
  _game.Do("wait 3\nexpect no EventMainView");
}

TEST_F(EventRunnerTest, AClaimWithNothingToPayIsSavedAndFreesThePlace) {
  Arrive(ExampleMeta() + R"(, "Rewards": [{"ToPos": 99, "Items": [{"RewardType": 0, "Amount": 50}]}])");
  _game.Do("open event tiles\nwait for \"Go\"\nwait 2");
  _game.Do("end event tiles\nexample meta Example");

  _game.Do("open event tiles\nwait for \"The event is over\"\ntap \"Close\"\nwait 2");
  EXPECT_FALSE(Service().CurrentEventData());
  for (const auto& event : VexmoEventMethods::Instance().GetEventsToShow())
    EXPECT_EQ(event->GetEventState(), EventState::Active);
}

TEST_F(EventRunnerTest, WithoutMetersTheFirstGameStartsAtOnceAndRanksGlobally) {
  Arrive(Meta("Meters", R"({"SkipMeta": true})") + R"(, "UseGlobalLeaderboard": true, "GlobalLeaderboardId": "quiz",
         "Rewards": [{"ToPos": 0, "Items": [{"RewardType": 2, "Amount": 40}]}])");
  const auto finish = [&](int score) {
    _game.Do("wait for \"Lose\"");
    auto& game = Assets::Named<AbstractGameController>("ExampleGameController");
    game.RegisterSessionResult(true, score);
    game.UpdateStatsAndOpenMeta(score);
    _game.Do("wait for \"Your place:\"");
  };
  _game.Do("open event tiles");
  finish(1);
  _game.Do(
      "expect energy 2\nwait 2\nexpect \"Answer fast to score more and climb the leaderboard!\"\n"
      "tap Message/Shade\nwait 2");
  EXPECT_TRUE(_game.Shows("Top players"));
  EXPECT_TRUE(Service().CurrentEventData()->GetAllParticipants().front()->GetCosmeticsData().avatarCode);
  EXPECT_GT(Service().CurrentEventData()->GetCurrentPositionInEvent(), 10);

  _game.Do("tap Buttons/Play");
  finish(900);
  _game.Do("wait 2\nwait 5\nexpect \"#1\"\nexpect \"900\"\nexpect no Message/Shade");

  _game.Do("end event tiles\nopen event tiles\ntap \"Next\"\ntap \"Collect\"\ntap \"Close\"\nexpect balance 240 Coins");
}

TEST_F(EventRunnerTest, AVideoToGoOnIsAnsweredOnce) {
  _game.Do("do begin-at-home");
  std::vector<std::string> answers;
  const auto model = std::make_shared<GenericContinueAdPopupModel>();
  model->PlacementName = "RVStreakContinue";
  model->OnWatched = [&] { answers.push_back("watched"); };
  model->OnDeclined = [&] { answers.push_back("declined"); };
  for (const char* steps : {"press back", "tap \"Watch & go on\""}) {
    ui::UISystem::Instance()->ShowPopup<GenericContinueAdPopup>(model);
    _game.Do(std::string("wait 1\n") + steps + "\nwait for no GenericContinueAdPopup\nwait 1");
  }
  EXPECT_THAT(answers, testing::ElementsAre("declined", "watched"));
}

}  // namespace

}  // namespace vexmo::events
