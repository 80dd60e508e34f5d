/*
 * Runs the whole game against a test server and checks how events are opened, played, left,
 * claimed and shared between devices. A test puts its settings in the server's database first,
 * then starts the game, usually through Arrive, and enters an event with Open. The text given to
 * Do is a script with one step per line. Another device is played by commands sent to the server,
 * so its state reaches the game from there and not through the game's own objects.
 */
#include <gmock/gmock.h>

#include "engine/core/Encoding.h"
#include "events/energy/GenericContinueAdPopup.h"
#include "events/framework/AbstractGameController.h"
#include "events/framework/AbstractMetaController.h"
#include "events/framework/GameEventService.h"
#include "events/metas/tiles/TilesCustomPlayerState.h"
#include "events/model/EventRoom.h"
#include "events/model/VexmoEventMethods.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

namespace {

// What a version to come might keep of a player.
struct StrangeState {
  // The usual player state has a number under this key, so this is valid JSON that it can't read.
  std::string Score = "twelve";

  static constexpr auto Fields() { return FieldTable(Field("Score", &StrangeState::Score)); }
};
struct StrangeRoom : multiplayer::HappeningsRoom<StrangeState, StrangeRoom, EventPayload> {
  using MultiplayerEventRoom::MultiplayerEventRoom;
};

class EventRunnerTest : public testing::Test {
 protected:
  // The series "tiles" runs with these members of its custom data, and the example game.
  void Arrive(const std::string& customData) {
    // customData is pasted in after a comma, so it needs at least one member and no braces around
    // it. The settings must be there before the game starts; EndEvent then makes room for a new
    // run with the example game.
    SetProperty("TilesSettings", R"({"EventCustom": {"TrackingName": "tiles", "NameKey": "event_tiles",
                                     "GlobalGameModeConfig": {"ComponentName": "Example"}, )" +
                                     customData + "}}");
    _game.Do("do begin-at-home");
    EndEvent();
  }
  void EndEvent() {
    _game.Do("end event tiles\nexample game Example");
    Service().Register("Example", Assets::Named<AbstractMetaController>("ExampleMetaController"));
    // A failed ASSERT_TRUE leaves just this helper, and the test itself goes on.
    ASSERT_TRUE(_game.RunUntil([] { return VexmoEventMethods::Instance().HasEvents(); }));
  }
  // As a tap on its card does. The one to claim comes before the one that runs.
  static void Open(const std::string& series) {
    for (const auto& event : VexmoEventMethods::Instance().GetEventsToShow())
      if (event->CustomData().TrackingName == series)
        return Service().ClaimOrJoinEvent(event, EventEntryPoint::HomeView);
    FAIL() << "there is no event " << series;
  }
  static std::string Meta(const std::string& name, const std::string& custom) {
    // Custom is a string that holds JSON, so JsonText has to escape its quotes. The result is one
    // member for Arrive to paste in, not an object.
    return R"("MetaConfig": )" + JsonText({{"ComponentName", name}, {"Custom", custom}});
  }
  static std::string ExampleMeta() { return Meta("Example", R"({"levels": {"name": "Go"}})"); }
  void SetProperty(const std::string& key, const std::string& json) {
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", key, json);
    });
  }
  void SendFromAnotherDevice(const EventPlayerState& state, const std::string& roomId) {
    // The whole state is sent, not a change to it, so callers start from a copy of the current one
    // and alter what they need.
    const auto commands = Json::array({ToJson(connector::EngineCommand{
        .payload = ToBase64(ToText(state)), .command = multiplayer::CommandName::UpdateParticipantState})});
    _game.server.Steer({"do", "as", "guest#1", "multiplayer/invokeEngineCommands", "roomId=" + roomId,
                        "commands=" + JsonText(commands)});
  }
  // The series was played here and has ended. What is answered claims it from another device.
  Action<> EndUnclaimed() {
    Open("tiles");
    _game.Do("wait for \"Go\"\nwait 2");
    // State and room id are copied before EndEvent takes away the event they are read from. The
    // action also holds the fixture, so it may run later but not after the test.
    EventPlayerState state = *Service().CurrentPlayerState();
    state.Claimed = true;
    const std::string roomId = Service().CurrentEventData()->GetRoomId();
    EndEvent();
    return [=, this] { SendFromAnotherDevice(state, roomId); };
  }
  static GameEventService& Service() { return GameEventService::Instance(); }

  support::WholeGame _game;
};

TEST_F(EventRunnerTest, OneEventIsOpenAtATimeHoweverTheLastOneEnded) {
  Arrive(ExampleMeta());
  Open("tiles");
  // The first event holds the place, so this one doesn't open, and the win below counts for the
  // first.
  Open("vudured");
  _game.Do("tap \"Go\"\ndo event-game 150\nwait for \"Wins: 1\"");
  EXPECT_EQ(Service().CurrentEventData()->CustomData().TrackingName, "tiles");

  // Leaving without the back button must free the place too, or the same event couldn't be opened
  // again.
  ui::UISystem::Instance()->GoHome();  // as a link does
  _game.Pass(1);
  Open("tiles");
  _game.Do("wait for \"Wins: 1\"\npress back\nwait for no EventMainView");

  // Neither a meta that isn't there nor one without its configuration keeps the place.
  for (const MetaConfig& meta : {MetaConfig{"Unknown"}, {"Meters"}, {"Tiles"}}) {
    // Open picks from the events already in the list, so the configuration is changed there.
    // Meters and Tiles are known names but get no Custom.
    for (const auto& event : VexmoEventMethods::Instance().GetEvents())
      if (event->CustomData().TrackingName == "tiles") event->CustomData().MetaConfig = meta;
    Open("tiles");
    _game.Do("wait 1\nexpect no EventMainView");
    EXPECT_FALSE(Service().CurrentEventData()) << meta.ComponentName;
  }
  Open("vudured");
  _game.Do("wait for Meters/First");
}

TEST_F(EventRunnerTest, AnEventThatStartsByItselfDoesSoOnce) {
  SetProperty("AutoStartSettings", R"({"Events": [{"EventTrackingName": "tiles", "Locales": ["en_gb", "en_us"]}]})");
  _game.Do("do begin-at-home\nwait for EventMainView");
  EXPECT_FALSE(Service().IsAutoJoinScheduled());
  // Back at home the event would have its chance to start again, and the 3 seconds give it time
  // to.
  ui::UISystem::Instance()->GoHome();
  _game.Do("wait 3\nexpect no EventMainView");
}

TEST_F(EventRunnerTest, AClaimWithNothingToPayIsSavedAndFreesThePlace) {
  // An item of type 0 leaves nothing to collect, so the popup goes straight to Close. The claim
  // must be saved all the same, or the ended event would still be listed and fail the loop below.
  Arrive(ExampleMeta() + R"(, "Rewards": [{"ToPos": 99, "Items": [{"RewardType": 0, "Amount": 50}]}])");
  Open("tiles");
  _game.Do("wait for \"Go\"\nwait 2");
  EndEvent();

  Open("tiles");
  _game.Do("wait for \"The event is over\"\ntap \"Close\"\nwait 2");
  EXPECT_FALSE(Service().CurrentEventData());
  for (const auto& event : VexmoEventMethods::Instance().GetEventsToShow())
    EXPECT_EQ(event->GetEventState(), EventState::Active);
}

TEST_F(EventRunnerTest, WithoutMetersTheFirstGameStartsAtOnceAndRanksGlobally) {
  // Places count from 0, so this reward is for the winner alone. Its 40 on top of 200 coins make
  // the 240 expected at the end.
  Arrive(Meta("Meters", R"({"SkipMeta": true})") + R"(, "UseGlobalLeaderboard": true, "GlobalLeaderboardId": "quiz",
         "Rewards": [{"ToPos": 0, "Items": [{"RewardType": 2, "Amount": 40}]}])");
  // Reports a result straight to the controller instead of playing. Waiting for the button first
  // makes sure that the example game is up.
  const auto finish = [&](int score) {
    _game.Do("wait for \"Lose\"");
    auto& game = Assets::Named<AbstractGameController>("ExampleGameController");
    game.RegisterSessionResult(true, score);
    game.UpdateStatsAndOpenMeta(score);
    _game.Do("wait for \"Your place:\"");
  };
  Open("tiles");
  finish(1);
  // The first game has cost one of 3 energies. The hint lies over the view and must be tapped
  // away, and after the second game it must not come back.
  _game.Do(
      "expect energy 2\nwait 2\nexpect \"Answer fast to score more and climb the leaderboard!\"\n"
      "tap Message/Shade\nwait 2");
  EXPECT_TRUE(_game.Shows("Top players"));
  EXPECT_TRUE(Service().CurrentEventData()->GetAllParticipants().front()->GetCosmeticsData().avatarCode);
  EXPECT_GT(Service().CurrentEventData()->GetCurrentPositionInEvent(), 10);

  _game.Do("tap Buttons/Play");
  finish(900);
  _game.Do("wait 2\nwait 5\nexpect \"#1\"\nexpect \"900\"\nexpect no Message/Shade");

  EndEvent();
  Open("tiles");
  _game.Do("tap \"Next\"\ntap \"Collect\"\ntap \"Close\"\nexpect balance 240 Coins");
}

TEST_F(EventRunnerTest, AnEventThatCantBeClaimedLeavesTheCardToTheNextOne) {
  // The ended run can't be claimed here, so opening the same name again has to lead on to the next
  // run instead of stopping at the old one.
  _game.Do(R"(do begin-at-home
              do open-event "True or false"
              wait for Meters/First
              wait 2
              end event vudured
              do open-event "True or false"
              wait for Meters/First)");
}

TEST_F(EventRunnerTest, AClaimMadeOnAnotherDeviceLeavesTheCardToTheNextOneToo) {
  Arrive(ExampleMeta());
  // The first call plays the event and ends it, the second sends the claim at once. The server
  // therefore has it before the card is tapped.
  EndUnclaimed()();
  _game.Do(
      "wait 2\ntap \"Quiz Trail\"\nwait 3\nexpect no ClaimEventPopup\ndo open-event \"Quiz Trail\"\nwait for \"Go\"");
}

TEST_F(EventRunnerTest, AClaimThatStandsOpenClosesWhenAnotherDeviceHasMadeIt) {
  Arrive(ExampleMeta() + R"(, "Rewards": [{"FromPos": 0, "ToPos": 49, "Items": [{"RewardType": 1, "Amount": 1}]}])");
  // Kept for later, because the popup must already stand open when the claim arrives.
  const Action<> claimElsewhere = EndUnclaimed();
  _game.Do("tap \"Quiz Trail\"\nwait for ClaimEventPopup\nwait 1");
  claimElsewhere();
  _game.Do("wait for no ClaimEventPopup");
}

TEST_F(EventRunnerTest, AChestThatWasEarnedButLeftClosedIsPaidWithThePlace) {
  SetProperty("Chests", R"({"Chests": [{"Score": 5, "Rewards": [{"RewardType": 1, "Amount": 3}]}]})");
  Arrive(ExampleMeta() + R"(, "ClientChestRewardsSettingsKey": "Chests",
                             "Rewards": [{"ToPos": 99, "Items": [{"RewardType": 1, "Amount": 1}]}])");
  Open("tiles");
  _game.Do("wait for \"Go\"\nwait 2");
  EventPlayerState state = *Service().CurrentPlayerState();
  // A score of 5 is just enough for the chest, and the event ends before it is opened here. The
  // claim adds its 3 tickets to the 1 for the place, which gives the 4 shown and turns 10 into 14.
  state.Score = 5;
  SendFromAnotherDevice(state, Service().CurrentEventData()->GetRoomId());
  EndEvent();
  Open("tiles");
  _game.Do("tap \"Next\"\nwait for \"4\"\ntap \"Collect\"\ntap \"Close\"\nexpect balance 14 Tickets");
}

TEST_F(EventRunnerTest, ATileThatWasUnlockedWithoutAGameStaysSo) {
  // The first step costs 0, so after Tile1 the second tile opens without a point, and the next one
  // needs 0 + 9 = 9. The unlock has no game after it that could save it, yet it must outlast the
  // closing of the event.
  Arrive(Meta("Tiles",
              R"({"ScoresToUnlock": [0, 9], "MaxScore": 5, "Categories": [{"Id": "1"}, {"Id": "2"}, {"Id": "3"}]})"));
  Open("tiles");
  _game.Do(
      "tap Tile1\ntap \"Lose\"\nwait for \"Your place:\"\npress back\nwait for Tile1\npress back\nwait for no "
      "EventMainView");

  Open("tiles");
  _game.Pass(31);
  support::RefreshRooms(_game);  // the list now holds another copy of the room than the open event
  _game.Do("tap Tile2\nwait for \"Score: 0/9\"\nwait 2\npress back\nwait for no EventMainView");
  Open("tiles");
  _game.Do("wait for \"Score: 0/9\" 3");
}

TEST_F(EventRunnerTest, WhatAnotherDevicePlaysMeanwhileIsTakenOver) {
  Arrive(ExampleMeta());
  Open("tiles");
  _game.Do("tap \"Go\"\ndo event-game 150\nwait for \"Wins: 1\"\nwait 1");
  EventPlayerState state = *Service().CurrentPlayerState();
  // The next game must count on from the other device's 5 wins and reach 6; from this device's own
  // 1 it would reach 2.
  state.Score = 50;
  state.CustomState = R"({"NrWins": 5})";
  SendFromAnotherDevice(state, Service().CurrentEventData()->GetRoomId());
  _game.Do("wait for \"Wins: 5\"\ntap \"Go\"\ndo event-game 150\nwait for \"Wins: 6\"");
  EXPECT_EQ(Service().CurrentPlayerState()->Score, 50);
}

TEST_F(EventRunnerTest, OnASlowLineItIsThereBeforeTheEnergyOfAnOldStateIsSaved) {
  Arrive(ExampleMeta());
  Open("tiles");
  _game.Do("tap \"Go\"\ndo event-game 150\nwait for \"Wins: 1\"\nwait 1");
  // With two of 3 energies spent, two hours bring some back, so opening the event has a change of
  // its own to save. On the slow line that must wait for the newer state, or the 5 wins would be
  // written over.
  Service().EnergyController()->UseEnergy();
  _game.Pass(2);
  EventPlayerState state = *Service().CurrentPlayerState();
  state.CustomState = R"({"NrWins": 5})";
  const std::string roomId = Service().CurrentEventData()->GetRoomId();
  _game.Do("press back\nwait for no EventMainView\nwait 2");
  SendFromAnotherDevice(state, roomId);
  _game.Do("line 4\nskip 2 hours");
  Open("tiles");
  _game.Do("wait for \"Wins: 5\"");
}

TEST_F(EventRunnerTest, AStateThatCantBeReadIsKeptAndNotPlayedOver) {
  Arrive(ExampleMeta());
  Open("tiles");
  _game.Do("wait for \"Go\"");
  const auto room = Service().CurrentEventData()->Room()->GetRoom();
  _game.Do("press back\nwait for no EventMainView");
  auto& rooms = *multiplayer::MultiplayerMethods::Instance();
  // Puts the default StrangeState into the very room that the event uses. The room was taken while
  // the event was open and is held past its closing.
  std::make_shared<StrangeRoom>(rooms, room)->UpdateMyPlayerState({});
  VexmoEventMethods::Instance().RefreshRoom();

  Open("tiles");
  _game.Do("wait for \"Something went wrong. Please try again.\"\nexpect no EventMainView");
  // Fetched anew by its id, to see that the failed opening hasn't saved a fresh state over the
  // strange one.
  const auto now = rooms.CurrentRefreshResult()->GetRoom(room->Id);
  EXPECT_THAT(StrangeRoom(rooms, now).GetAllPlayerStates(),
              testing::Contains(testing::Pair(testing::_, testing::Field(&StrangeState::Score, "twelve"))));
}

TEST_F(EventRunnerTest, WithoutPricesAndRewardsAnEventIsStillPlayed) {
  // One game uses up a cap of 1, and with no price set the video is the one way in. The 3 scored
  // lies below the MaxScore of 5, so the tile is still worth playing.
  Arrive(R"("MetaConfig": {"ComponentName": "Tiles", "EnergyCap": 1,
                           "Custom": "{\"MaxScore\": 5, \"Categories\": [{\"Id\": \"1\"}]}"})");
  Open("tiles");
  _game.Do(R"(tap Tile1
              do event-game 3
              wait for "Your place:"
              press back
              tap Tile1
              wait for "Watch & play"
              expect no Pay)");
}

TEST_F(EventRunnerTest, AnEntryIsSoldOnlyWithoutEnergyAndForWhatCanStillBeWon) {
  Arrive(R"("MetaConfig": {"ComponentName": "Tiles", "EnergyCap": 1, "PurchaseOneEnergyCost": [50],
                           "Custom": "{\"MaxScore\": 5, \"Categories\": [{\"Id\": \"1\"}]}"})");
  Open("tiles");
  _game.Do("tap Tile1\ndo event-game 3\nwait for \"Your place:\"\npress back\ntap Tile1\nwait for Pay\nwait 1");
  // The offer reacts while it is open: energy that comes back closes it, and once that is spent a
  // tap brings it up again.
  Service().EnergyController()->ReimburseEnergy();
  _game.Do("wait for no Pay");
  Service().EnergyController()->UseEnergy();
  _game.Do("tap Tile1\nwait for Pay\nwait 1");

  EventPlayerState state = *Service().CurrentPlayerState();
  auto progress = TilesCustomPlayerState::Parse(state.CustomState);
  // The tile at index 0 now has the MaxScore of 5, so another game could win nothing. The offer
  // must close although there is still no energy, and the 200 coins stay.
  progress.SetBestScore(0, 5);
  state.CustomState = ToText(progress);
  SendFromAnotherDevice(state, Service().CurrentEventData()->GetRoomId());
  _game.Do("wait for no Pay\nexpect balance 200 Coins");
}

TEST_F(EventRunnerTest, WhoIsLedAwayBeforeTheQuestionsComeHasPaidNothing) {
  Arrive(R"("MetaConfig": {"ComponentName": "Tiles", "EnergyCap": 1, "PurchaseOneEnergyCost": [50],
                           "Custom": "{\"MaxScore\": 5, \"Categories\": [{\"Id\": \"1\"}]}"})");
  const auto leaveBeforeTheQuestions = [this](const char* play) {
    // A game that has to fetch questions takes the place of the example game. It is set on the
    // open event, so an event must be open whenever this is called.
    Service().CurrentEventData()->CustomData().GlobalGameModeConfig = {
        .ComponentName = "QuestionStreak",
        .StandardQuestionParams = FetchQuestionParams{.QuestionIds = {{"1"}},
                                                      .MaxQuestions = {{5}},
                                                      .QuestionsToFetch = {{5}},
                                                      .MinDifficulties = {{0}},
                                                      .MaxDifficulties = {{100}}}};
    // The slow line leaves a gap between the start of the game and the arrival of its questions,
    // and the player goes home within it. The wait of 60 lets late answers come in, so a late
    // charge would show.
    _game.Do(std::string("line 30\n") + play);
    ASSERT_TRUE(_game.RunUntil([] { return Service().ComponentState() == ComponentState::Game; }));
    ui::UISystem::Instance()->GoHome();  // as a link does
    _game.Do("wait for no EventMainView\nline 0\nwait 60");
    Open("tiles");
    _game.Do("wait for Tile1\nwait 1");
  };
  Open("tiles");
  _game.Do("wait for EventMainView\nwait for Tile1");
  leaveBeforeTheQuestions("tap Tile1");
  _game.Do("expect energy 1");
  Service().EnergyController()->UseEnergy();
  _game.Do("tap Tile1\nwait for Pay");
  leaveBeforeTheQuestions("tap Pay");
  _game.Do("expect energy 0\nexpect balance 200 Coins");
}

TEST_F(EventRunnerTest, PlayIsOfferedOnlyWhileItCanBePaid) {
  // One game empties the cap of 1 and 2 minutes refill it. A score of 3 leaves the meter of 9
  // unfinished, so energy alone decides between Play and the video.
  Arrive(R"("MetaConfig": {"ComponentName": "Meters", "EnergyCap": 1, "IncreaseEnergyMinutes": 2,
                           "Custom": "{\"Meters\": [{\"Height\": 300, \"MaxScore\": 9}]}"})");
  Open("tiles");
  _game.Do(R"(tap Buttons/Play
              do event-game 3
              wait for "Watch & play"
              expect no Buttons/Play
              skip 2 minutes
              tap Buttons/Play
              wait for "Lose")");
}

TEST_F(EventRunnerTest, AVideoToGoOnIsAnsweredOnce) {
  SetProperty("AdsConfig", R"({"AndroidAppKey": "x", "RewardedVideosEnabled": true,
                               "PlacementCaps": [{"Placement": "RVStreakContinue", "Cap": 2}]})");
  _game.Do("do begin-at-home");
  std::vector<std::string> answers;
  const auto model = std::make_shared<GenericContinueAdPopupModel>();
  model->PlacementName = "RVStreakContinue";
  model->OnWatched = [&] { answers.push_back("watched"); };
  model->OnDeclined = [&] { answers.push_back("declined"); };
  const std::string watch = "tap \"Watch & go on\"", closeTheLastVideo = "\nwait for HouseAd\nwait 0.5\npress back";
  // Three ways out of the popup: back without a video, a video seen to its end, and one left after
  // half a second, which counts as declined. The list must hold exactly three answers, so a
  // callback that ran twice would fail too. The cap of 2 just covers both videos.
  for (const std::string& steps : {std::string("press back"), watch, watch + closeTheLastVideo}) {
    ui::UISystem::Instance()->ShowPopup<GenericContinueAdPopup>(model);
    _game.Do("wait 1\n" + steps + "\nwait for no GenericContinueAdPopup\nwait 1");
  }
  EXPECT_THAT(answers, testing::ElementsAre("declined", "watched", "declined"));
}

}  // namespace

}  // namespace vexmo::events
