/*
 * Builds events from settings and hand-made rooms and checks what follows from them: state,
 * ranking, league, rewards, leaderboard rows and overrides. The fixture puts the settings into the
 * shared assets first; an event finds them by key, takes its league from its room and ranks the
 * room's participants. Time comes from the client's clock and the current player from
 * BecomePlayer, so both have to be set before an event is asked.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "backend/settings/SettingsPersistedData.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/model/EventData.h"
#include "events/model/EventRoom.h"
#include "party/leaderboard/PartyEventLeaderboardData.h"
#include "services/language/VXLanguageHelper.h"
#include "tests/support/GameClient.h"
#include "tests/support/HandMadeRoom.h"

namespace vexmo::events {

namespace {

using support::HandMadeRoom;

// A derived test gets a client and settings of its own, but Assets::Named reaches shared objects,
// which is why the settings are written anew for every test.
class EventModelTest : public testing::Test {
 protected:
  // Leagues stand from lowest to highest. Their thresholds are ranks counted from one, while
  // positions and ToPos in these tests count from zero: in stone, positions 0 and 1 go up and
  // those from 4 on go down.
  EventModelTest() {
    Assets::Named<backend::SettingsPersistedData>("SettingsData")
        .Set(backend::SettingsData{.Properties = {{"Ladder", R"({
        "EventCustom": {"TrackingName": "tiles", "UseAppSettings": true, "ClientGameSettingsKey": "Ladder",
                        "ClientRewardsSettingsKey": "Rewards"},
        "Leagues": {"Enabled": true, "Instances": [
          {"Id": "wood", "PromotionThreshold": 5, "DemotionThreshold": 3},
          {"Id": "stone", "PromotionThreshold": 2, "DemotionThreshold": 5},
          {"Id": "bronze", "PromotionThreshold": 1, "DemotionThreshold": 9}]}})"},
                                                  {"Rewards", R"({
        "BaseRewards": [{"ToPos": 0}],
        "RewardsOverrides": [{"Leagues": ["stone"], "Config": [{"ToPos": 3}]},
                             {"Slots": [2], "Config": [{"ToPos": 9}]}]})"}}});
  }

  // Players are numbered from 1 in the order of their scores, and the room carries its league
  // among its own data.
  std::shared_ptr<EventRoom> RoomOf(const std::vector<int>& scores, const std::string& league = "") {
    return std::make_shared<EventRoom>(
        _rooms, std::make_shared<HandMadeRoom>(HandMadeRoom::WithScores(scores), Json{{"league", league}}));
  }
  // The config holds only a key, so leagues and rewards come from the "Ladder" settings. Without a
  // room, the league follows from the player's progress.
  static EventData LeagueEvent(std::shared_ptr<EventRoom> room = nullptr) {
    EventConfig config{.eventCustomData = {.UseAppSettings = true, .ClientGameSettingsKey = "Ladder"}};
    config.happeningData.Id = "e7";
    EventData event(config);
    event.SetRoom(std::move(room));
    return event;
  }

  support::GameClient _game{"http://127.0.0.1:1/api/", "Ada", {{"commonMethods", "CommonMethods"}}};
  // Has to come after _game, whose executor and cache it is built with.
  multiplayer::MultiplayerMethods _rooms{_game.hub.QueueExecutor(), _game.hub.CorvelCache()};
};

TEST_F(EventModelTest, BothEndsCountAsActive) {
  EventConfig config;
  const DateTime start = config.happeningData.StartTimeUtc = DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind::Utc);
  config.happeningData.DurationOfHappening = config.happeningData.RewardClaimDuration = TimeSpan::FromSeconds(10);
  using enum EventState;
  // The two ends differ: second 10 still belongs to the event, whereas second 20, where the claim
  // period ends, is already Ended.
  for (const auto& [seconds, state] :
       {std::pair{-1, Upcoming}, {0, Active}, {10, Active}, {11, ClaimPeriod}, {20, Ended}}) {
    _game.clock.Set(start.AddSeconds(seconds));
    EXPECT_EQ(EventData(config).GetEventState(), state) << seconds;
  }
}

TEST_F(EventModelTest, ThePlayerLeadsThoseOfEqualScore) {
  EventData event({.eventCustomData = {.MaxParticipantScore = 90}});
  event.SetRoom(RoomOf({50, 70, 70, 20, 1300, 90}));
  // The 1300 is cut to the maximum of 90 and ties with player 6, who as the current player goes
  // first, at 0. Player 3 comes after both and ahead of the other 70, at 2. Player 7 isn't in the
  // room and gets the place after all six.
  for (const auto& [player, position] : {std::pair{3, 2}, {1, 4}, {6, 0}, {7, 6}}) {
    support::BecomePlayer(player);
    EXPECT_EQ(event.GetCurrentPositionInEvent(), position) << "player " << player;
  }
  EXPECT_FALSE(event.GetRewardForCurrentPosition());
}

// Unreadable text, a score that is no number and one beyond the range of int drop out. The
// outermost int values stay, even with a broken CustomState or negative energy, which leaves
// players 1, 5 and 6.
TEST_F(EventModelTest, ABrokenStateIsLeftOutAndAnAbsurdOneOnlyRanks) {
  const std::vector<std::string> states = {R"({"Score": 7})",
                                           "{broken",
                                           R"({"Score": "many"})",
                                           R"({"Score": 1e30})",
                                           R"({"Score": 2147483647, "CustomState": "]"})",
                                           R"({"Score": -2147483648, "NrEnergy": -5})"};
  EventData event({});
  event.SetRoom(std::make_shared<EventRoom>(_rooms, std::make_shared<HandMadeRoom>(states)));
  support::BecomePlayer(1);
  // Only the largest int is ahead of the 7. Ordering by subtraction would overflow with these two
  // extremes.
  EXPECT_EQ(event.GetCurrentPositionInEvent(), 1);
  EXPECT_EQ(
      party::PartyEventLeaderboardData(false, event.GetAllParticipantsSorted(), {}, -1, &event, true).Items().size(),
      3u);
}

TEST_F(EventModelTest, ARoomIsFoundUnderItsOwnLeague) {
  const std::string prefix = "e7-" + services::VXLanguageHelper::GetCurrentLocale() + "-l:";
  // A player without progress starts in the lowest league.
  EXPECT_EQ(LeagueEvent().GetNamespacedEventId(), prefix + "wood");
  // Progress is filed under the settings' TrackingName, not under the event's id.
  Assets::Named<account::VexmoPersistedPublicUserState>("PublicState").Document().LeagueProgresses["tiles"] = {
      "bronze"};
  EXPECT_EQ(LeagueEvent().GetNamespacedEventId(), prefix + "bronze");
  // The room's league wins over the player's, here stone over bronze, so a room is still found
  // after the player has moved on.
  EXPECT_EQ(LeagueEvent().GetNamespacedEventId(RoomOf({}, "stone").get()), prefix + "stone");
}

TEST_F(EventModelTest, TheFinalPositionDecidesTheNextLeague) {
  // At either end of the ladder the league stays while the direction is still told: bronze 0 gives
  // +1 and wood 2 gives -1. An unknown league falls back to the lowest, with direction 0.
  const std::tuple<std::string, int, std::string, int> cases[] = {{"stone", 1, "bronze", 1}, {"stone", 3, "stone", 0},
                                                                  {"stone", 4, "wood", -1},  {"bronze", 0, "bronze", 1},
                                                                  {"wood", 2, "wood", -1},   {"gone", 0, "wood", 0}};
  for (const auto& [league, position, next, direction] : cases) {
    const LeagueResult result = SlottedLeagueHelpers::GetNextPlayerLeague(LeagueEvent(RoomOf({}, league)), position);
    EXPECT_EQ(std::tie(result.NewLeague.Id, result.Direction), std::tie(next, direction)) << league << position;
  }
}

TEST_F(EventModelTest, ALeagueHasItsOwnRewardsAndZones) {
  // Without a room the league is wood, for which the base rewards reach position 0 only; the
  // override for stone reaches 3.
  EXPECT_FALSE(LeagueEvent().PositionGivesReward(3));
  const EventData event = LeagueEvent(RoomOf({6, 5, 4, 3, 2, 1}, "stone"));
  EXPECT_TRUE(event.PositionGivesReward(3));
  EXPECT_FALSE(event.PositionGivesReward(4));

  const party::PartyEventLeaderboardData board(false, event.GetAllParticipantsSorted(), {}, -1, &event, false);
  std::string rows;
  for (const auto& row : board.Items()) {
    // The cast gives null for a row that isn't a zone, so such rows become dots.
    const auto zone = std::dynamic_pointer_cast<party::LeaguesLeaderboardZonesCellData>(row);
    rows += !zone ? '.' : zone->GetChange() > 0 ? '+' : '-';
  }
  // Six players and two zone rows: the upper line follows rank 2, the lower one stands before rank
  // 5.
  EXPECT_EQ(rows, "..+..-..");
}

TEST(SlottedSchedule, SlotsRepeat) {
  const SlottedSchedule weekly{true, DateTime(2024, 1, 1), TimeSpan::FromDays(7), 4};
  // 19.5 days are two whole weeks, so slot 2. The next date is 35 days on, five weeks, and 5 mod 4
  // is 1.
  EXPECT_EQ(weekly.SlotAt(DateTime(2024, 1, 20, 12)), 2);
  EXPECT_EQ(weekly.SlotAt(DateTime(2024, 2, 5)), 1);
  // Ten days before the start the answer is -1, not a slot wrapped round from the end.
  EXPECT_EQ(weekly.SlotAt(DateTime(2023, 12, 22)), -1);
  EXPECT_EQ((SlottedSchedule{true, {}, TimeSpan::FromSeconds(30), 4}.SlotAt(DateTime(2024, 1, 1))), 0);
}

TEST_F(EventModelTest, AnOverrideHoldsInItsCalendarWeekOfEveryYear) {
  _game.clock.Set(DateTime(2025, 1, 8, 12));  // the second week began on the 6th
  // The filter says "en_gb" and is asked for "en_GB", so it also shows that the case of a locale
  // doesn't matter.
  const auto holds = [](DateTime day) {
    return OverrideFilter{.Locales = {"en_gb"}, .Weeks = {day}}.Match("en_GB", std::nullopt, 0);
  };
  // Weeks begin on Monday and the first one holds January 1st, however short. In 2023 that was a
  // Sunday, a week of one day, so January 2nd already lies in the second week, like the clock's
  // date.
  EXPECT_TRUE(holds(DateTime(2023, 1, 2)));
  EXPECT_FALSE(holds(DateTime(2023, 1, 1)));
  EXPECT_FALSE(holds(DateTime(2025, 1, 13)));
}

}  // namespace

}  // namespace vexmo::events
