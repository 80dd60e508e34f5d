/*
 * Checks tracking calls by the events they leave in the hub's store. Each test makes calls and
 * then has Sent turn the stored batch into lines of text, emptying it, so that one expectation
 * covers what came since the one before. SetSwitches plays the part of the server's settings. The
 * client's address leads to no server of the test, so nothing here depends on a delivery.
 */
#include <gmock/gmock.h>

#include "backend/events/EventMethods.h"
#include "backend/settings/SettingsPersistedData.h"
#include "engine/Engine.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/support/GameClient.h"
#include "tracking/Tracking.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/Funnel.h"
#include "tracking/events/TrackingMethods.h"
#include "tracking/spare/TrackingSetup.h"

namespace vexmo::tracking {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class EventsTest : public testing::Test {
 protected:
  // The events that were queued since the last call, as "name key=value …".
  std::vector<std::string> Sent() {
    using Batch = std::shared_ptr<std::vector<connector::BatchedEventData>>;
    const auto key = backend::EventMethods::GetBatchedEventsListKey();
    std::vector<std::string> lines;
    // Before the first event there may be no batch, which gives no lines. The exchange empties the
    // vector behind the shared pointer, so the next call starts afresh.
    if (const auto batch = _game.hub.Persistence().Get<Batch>(key))
      for (const auto& event : std::exchange(*batch, {})) {
        std::string& line = lines.emplace_back(event.name);
        // Three variables are left out so that the expected lines needn't know them. A variable
        // without a value is written as "null", which tells it from an empty one: "room=" against
        // "viewData=null".
        for (const auto& [name, value] : event.tracks)
          if (name != "sessionId" && name != "messageUUID" && name != "debugBuild")
            line += " " + name + "=" + value.value_or("null");
      }
    return lines;
  }
  // The entries are put into a JSON array as they stand, so an empty text makes an empty list.
  // Each call sets new settings as a whole, with TrackingSettings as their one property.
  static void SetSwitches(const std::string& entries) {
    Assets::Named<backend::SettingsPersistedData>("SettingsData")
        .Set(backend::SettingsData{
            .Properties = {{"TrackingSettings", R"({"trackingEventStatus": [)" + entries + "]}"}}});
  }

  support::GameClient _game{
      "http://127.0.0.1:1/api/",
      "Ada",
      {{"eventMethods", "EventMethods"}, {"additionalMethods", {"LegacyTrackingSettingsMethods"}}}};
};

TEST_F(EventsTest, VariablesGoInOrderAndWrongOnesAreMarked) {
  // The first id is 2^53 + 1, which a double can't hold: a detour through one would end in 992. A
  // round index of 6 passes while 7 is marked, and "videos" passes while "Videos" is marked;
  // marked events are still sent. Rewards given as pairs, {5, 1} and {0, 250}, are split into the
  // lists 5,0 and 1,250. A ticket count of -2 goes out as 2, but an amount of -5 coins keeps its
  // sign.
  const std::pair<std::function<void()>, std::string> cases[] = {
      {[] {
         Tracking::TrackClassicRoundFinished("r", 9007199254740993, 6, "3", 0, true, {4, 5});
       },
       "ClassicRoundFinished room=r opponentUserId=9007199254740993 roundIndex=6 categoryId=3 roundScore=0 "
       "isFriend=True questionIDs=4,5"},
      {[] { Tracking::TrackClassicRoundStarted("", -1, 7, " "); },
       "ClassicRoundStarted room= opponentUserId=-1 roundIndex=7 categoryId=  dataValid=False "
       "invalidVariables=room,roundIndex"},
      {[] { Tracking::TrackAdShown("Videos", "", "shown", false); },
       "ShowAd ad_class=Videos generated_rev=False ad_info=shown dataValid=False invalidVariables=ad_class"},
      {[] { Tracking::TrackAdShown("videos", "RVShop", "shown", true); },
       "ShowAd ad_class=videos generated_rev=True ad_info=RVShop/shown"},
      {[] {
         Tracking::TrackPartyRewards("p", "3", 9, 1, 20, {{5, 1}, {0, 250}}, 60);
       },
       "PartyRewards2 partyId=p categoryId=3 totalScore=9 finalPosition=1 participants=20 rewardTypes=5,0 "
       "rewardAmounts=1,250 partyDuration=60"},
      {[] { Tracking::TrackPushOptIn(true, false, true); }, "PushOptIn enabled=1 arenaEnabled=0 liveEnabled=1"},
      {[] { Tracking::TrackTicketsSpent("Shop", "one", -2); }, "TicketsSpent view=Shop product=one ticketCount=2"},
      {[] { Tracking::TrackCoinBalanceChanged("Shop", -5, "x"); }, "CoinsBalanceChanged view=Shop amount=-5 reason=x"},
      {[] { Tracking::TrackRefreshTime(0.25); }, "RefreshTime seconds=0.25"},
  };
  // Each call must leave exactly one event; a second one would fail the match as well.
  for (const auto& [track, expected] : cases) {
    track();
    EXPECT_THAT(Sent(), ElementsAre(expected));
  }
}

TEST_F(EventsTest, AnAttemptCountsItsOwnContinues) {
  using enum EventPurchaseType;
  Tracking::TrackEventChallengeStart({"1", "2"});
  Tracking::TrackEventAttemptStart({"7"}, Energy, 1, false);
  // The two RV continues make rewarded_video_continues=2. Of Coins and Energy together, just one
  // counts as paid.
  for (const auto type : {Coins, RV, RV, Energy}) Tracking::TrackEventContinuePurchased(type, 0, 1);
  Tracking::TrackEventAttemptEnd({"7"}, 12, true);
  EXPECT_EQ(Sent().back(),
            "events_attempt_end event_attempt_category=7 event_challenge_category=2 event_attempt_success=True "
            "event_attempt_score=12 paid_continues=1 rewarded_video_continues=2 game_mode=null events_event_name=null "
            "events_event_id=null events_leaderboard_position=0");

  // The counts of the first attempt must not carry over, so both are 0 here. The event says
  // success=False although the end was reported with true, this time with a score of 0.
  Tracking::TrackEventAttemptStart({}, RV, 1, true);
  Tracking::TrackEventAttemptEnd({}, 0, true);
  EXPECT_THAT(Sent().back(),
              HasSubstr("success=False event_attempt_score=0 paid_continues=0 rewarded_video_continues=0"));
}

TEST_F(EventsTest, TheServerSwitchesAnEventOffAndOnAgain) {
  // The first entry names no event and must do no harm. GuiShown is listed as off and then as on,
  // and the later entry doesn't turn it back on. "Other" isn't listed and is sent.
  SetSwitches(
      R"({"Enabled": false}, {"TrackingEvent": "GuiShown", "Enabled": false}, {"TrackingEvent": "GuiShown", "Enabled": true})");
  Tracking::TrackGuiShown("Home");
  Tracking::TrackEvent("Other");
  // With an empty list nothing is switched off any more.
  SetSwitches("");
  Tracking::TrackGuiShown("Shop");
  EXPECT_THAT(Sent(), ElementsAre("Other", "GuiShown view=Shop viewData=null"));
}

TEST_F(EventsTest, StartupTimesEndWithTheFirstReady) {
  // "Started" comes after "Ready" and is dropped, which leaves two events out of three.
  for (const char* status : {"Loaded", "Ready", "Started"}) Tracking::TrackStartupTime("HomeScreen", status);
  EXPECT_THAT(Sent(), ElementsAre(HasSubstr("Loaded"), HasSubstr("Ready")));
}

TEST_F(EventsTest, NothingFailsTowardsTheCaller) {
  Tracking::TrackGuiInteractionAutoView("Button");
  // The same variable is given twice. Such an event is neither queued nor does it throw, as an
  // exception would fail the test here.
  TrackingMethods::EvaluateEvent("Twice", {AssertedTrackingVariables::GetXp(1), AssertedTrackingVariables::GetXp(2)});
  EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(EventsTest, AFunnelMovesForwardOnlyAlsoOverARestart) {
  Funnel funnel;
  // The variant comes before the step: 1, 2 is sent as "step=2 … variant=1". A Begin with true is
  // sent even at a step already reached, here with variant 2. Going back from sub-step 2 to 1
  // sends nothing, and neither does the last Begin, with false and an earlier step.
  funnel.Begin("ftue", 1, 2, true);
  funnel.Begin("ftue", 2, 2, true);
  funnel.Reach("ftue", 2, 2);
  funnel.Reach("ftue", 2, 1);
  funnel.Begin("ftue", 5, 1, false);
  EXPECT_THAT(Sent(), ElementsAre("ftue step=2 sub_step=0 variant=1", "ftue step=2 sub_step=0 variant=2",
                                  "ftue step=2 sub_step=2 variant=2"));

  // A new object over the same store knows the step and the variant reached before: step 2,
  // sub-step 2 isn't sent again, and step 4 still has variant 2.
  Funnel restarted;
  restarted.Reach("ftue", 2, 2);
  restarted.Reach("ftue", 4, 0);
  EXPECT_THAT(Sent(), ElementsAre("ftue step=4 sub_step=0 variant=2"));
}

TEST(TrackingSetup, PutsAMissingDefaultBackAtItsPlace) {
  TrackingSetup setup;
  // This overwrites generated_rev, the default at index 1. SetDefault inserts it there again, and
  // "own" moves on to index 2 instead of being lost.
  setup.trackingVariables[1] = {.key = "own"};
  setup.SetDefault();
  std::vector<std::string> keys;
  for (const auto& variable : setup.trackingVariables) keys.push_back(variable.key);
  EXPECT_THAT(keys, ElementsAre("ad_class", "generated_rev", "own", "ad_info"));
}

}  // namespace

}  // namespace vexmo::tracking
