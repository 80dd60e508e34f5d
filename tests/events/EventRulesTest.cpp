/*
 * Checks the rules for energy, merged player states, prices, configurations, tiles, meters and
 * ranks by calling them directly with small tables of input and expected result. The energy cases
 * share one state and one controller and move a test clock, so hours pass at once. Merged states
 * go in and come out as JSON text. The settings case has to fill the named asset before the call
 * that applies the overrides.
 */
#include <gmock/gmock.h>

#include "backend/settings/SettingsPersistedData.h"
#include "events/energy/EnergySystem.h"
#include "events/framework/CustomJson.h"
#include "events/metas/meters/MetersMetaController.h"
#include "events/metas/tiles/TilesHelpers.h"
#include "multiplayer/rules/RebasedState.h"
#include "party/leaderboard/Standings.h"
#include "services/language/VXLanguageHelper.h"
#include "tests/support/GameClient.h"
#include "tests/support/MadeUpPlayers.h"

namespace vexmo::events {

namespace {

using testing::ElementsAre;

class EventRulesTest : public testing::Test {
 protected:
  void PassMinutes(int minutes) { _game.clock.Advance(60.0 * minutes); }

  support::GameClient _game{"http://127.0.0.1:1/api/", "Ada", {{"commonMethods", "CommonMethods"}}};
  const std::shared_ptr<EventPlayerState> _state = std::make_shared<EventPlayerState>();
  // With the default MetaConfig the cap is 3 and one energy comes back in 60 minutes. The test
  // holds the same state, so it can see what the controller writes.
  EnergyController _energy{nullptr, std::make_shared<MetaConfig>(), _state, "event"};
};

TEST_F(EventRulesTest, EnergyComesBackInThePhaseOfTheFirstSpend) {
  EXPECT_EQ(_energy.Energy(), 3);
  _energy.UseEnergy();
  PassMinutes(50);
  _energy.UseEnergy();
  // The hour begun by the first spend has 10 minutes left, and the second energy needs 60 more: 70
  // minutes are 4200 seconds.
  EXPECT_EQ(_energy.GetTimeUntilFullReplenish(), 4200);
  _energy.UseEnergy();

  const EventPlayerState saved = *_state;
  PassMinutes(100);
  // The three energies are due 10, 70 and 130 minutes after the last spend, so after 100 minutes
  // two are back and the third is 30 minutes away.
  EXPECT_EQ(_energy.Energy(), 2);
  EXPECT_EQ(_energy.GetTimeUntilNextEnergy(), TimeSpan::FromMinutes(30));
  EXPECT_EQ(*_state, saved);  // each device works it out by itself
}

TEST_F(EventRulesTest, EnergyGivenBackBeyondTheCapStaysAndNeedsNoTime) {
  // The state starts full, so this makes 4, and 500 minutes neither take the extra one away nor
  // add to it.
  _energy.ReimburseEnergy();
  PassMinutes(500);
  EXPECT_EQ(_energy.Energy(), 4);
  EXPECT_EQ(_energy.GetTimeUntilNextEnergy(), TimeSpan());
}

// What lies between two states of a player is done on top of the one that another device has sent.
TEST(RebasedState, KeepsWhatBothDevicesHavePlayed) {
  // Double braces give single ones in fmt, and CustomState has escaped quotes because it is JSON
  // kept as a string within JSON. A text passed as more follows the last member, so it must begin
  // with a comma.
  const auto tiles = [](const char* unlocked, const char* best, int score, const char* more = "") {
    return fmt::format(
        R"({{"Score":{},"NrEnergy":2,"NextEnergy":50,"CustomState":"{{\"CategoryIndices\":{},\"CategoryHighscore\":{}}}"{}}})",
        score, unlocked, best, more);
  };
  const auto meters = [](int meter, int score, int claimed) {
    return fmt::format(
        R"({{"Score":{0},"Highscore":{0},"CustomState":"{{\"CurrentMeterIndex\":{1},\"CurrentMeterScore\":{0},\"ClaimRewardIndex\":{2}}}"}})",
        score, meter, claimed);
  };
  const auto tiers = [](int won) {
    return fmt::format(R"({{"Score":{0},"CustomState":"{{\"TiersWon\":{0}}}"}})", won);
  };
  const std::string streak = R"({"Score":3,"CustomState":"{}","NrEnergy":3,"NextEnergy":10})";
  // The step between the first two states is repeated on onto. In the first case category 5
  // improves from 3 to 4 and 1 is unlocked; onto gets both beside its own 9, and its score goes
  // from 10 to 11.
  const struct {
    // Not everything adds up: meter scores of 60 and 90 give 90, and a meter that onto has already
    // left behind changes nothing. A streak does add up, as 3 to 4 on top of 5 gives 6, while onto
    // keeps its energy because the step didn't touch it.
    std::string from, to, onto, expected;
  } cases[] = {{tiles("[5]", "[3]", 3), tiles("[5,1]", "[4,0]", 4), tiles("[5,9]", "[3,7]", 10),
                tiles("[5,9,1]", "[4,7,0]", 11)},
               {tiles("[5]", "[3]", 3), tiles("[5]", "[3]", 3, R"(,"Claimed":true)"), tiles("[5]", "[9]", 9),
                tiles("[5]", "[9]", 9, R"(,"Claimed":true)")},
               {meters(0, 0, 0), meters(0, 60, 0), meters(0, 90, 0), meters(0, 90, 0)},
               {meters(0, 90, 0), meters(0, 100, 0), meters(1, 0, 1), meters(1, 0, 1)},
               {meters(1, 0, 0), meters(1, 0, 1), meters(2, 0, 2), meters(2, 0, 2)},
               {streak, R"({"Score":4,"CustomState":"{}","NrEnergy":3,"NextEnergy":10})",
                R"({"Score":5,"CustomState":"{}","NrEnergy":2,"NextEnergy":70})",
                R"({"Score":6,"CustomState":"{}","NrEnergy":2,"NextEnergy":70})"},
               {tiers(1), tiers(2), tiers(2), tiers(2)},
               {"", "{\"CustomState\":\"{}\"}", streak, streak}};
  for (const auto& each : cases) {
    const auto read = [](const std::string& state) { return FromText<EventPlayerState>(state); };
    const EventPlayerState found = read(multiplayer::RebasedState(each.from, each.to, each.onto));
    EventPlayerState expected = read(each.expected);
    // CustomState is compared as a string, so the expected one is read and written again through
    // its own type. Otherwise mere differences in spacing would fail the case.
    if (found.CustomState.find("Indices") != std::string::npos)
      expected.CustomState = ToText(TilesCustomPlayerState::Parse(expected.CustomState));
    else if (found.CustomState.find("Meter") != std::string::npos)
      expected.CustomState = ToText(FromText<MetersCustomPlayerState>(expected.CustomState));
    EXPECT_EQ(ToText(found), ToText(expected)) << "from " << each.from;
  }
}

TEST(StaggeredPrice, HoldsBeyondTheListAndIsNoneWithoutOne) {
  EXPECT_EQ(StaggeredPrice({50, 75}, 0), 50);
  EXPECT_EQ(StaggeredPrice({50, 75}, 9), 75);
  EXPECT_EQ(StaggeredPrice({}, 0), std::nullopt);
}

TEST_F(EventRulesTest, ALocalisedConfigurationHidesThePlainOne) {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  using Customs = std::vector<LocalisedCustom>;
  // An entry for the current locale beats one named Default. The case of that name doesn't matter,
  // and the last such entry counts. A list with entries of which none fits doesn't fall back to
  // the plain text.
  for (const auto& [localised, chosen] : {std::pair<Customs, std::string>{{}, "plain"},
                                          {{{"Default", "first"}, {locale, "own"}}, "own"},
                                          {{{"Default", "first"}, {"xx_XX", "other"}, {"default", "last"}}, "last"},
                                          {{{"xx_XX", "other"}}, ""}})
    EXPECT_EQ(ChooseCustom(localised, "plain", "meta"), chosen);
  EXPECT_FALSE(ParseCustom<MetersConfig>(""));
  EXPECT_FALSE(ParseCustom<MetersConfig>(R"({"Meters": 7})"));
}

TEST(Tiles, TheLastStepRepeatsAndAnEmptyOneIsAlwaysDone) {
  struct Case {
    std::vector<int> steps;
    const char* state;
    int score, needed;
    float share;
  };
  // With three tiles open, steps of 100 and 200 need 100 + 200 + 200 = 500 for the next. A score
  // of 350 is 50 past the first two steps, and 50 of 200 is 0.25. The share isn't cut at 1: 250 of
  // 100 gives 2.5.
  for (const Case& each : {Case{{100, 200}, "{}", 0, 0, 0},
                           {{100, 200}, R"({"CategoryIndices": [4, 0, 2]})", 350, 500, 0.25f},
                           {{100}, R"({"CategoryIndices": [4, 0]})", 150, 200, 0.5f},
                           {{100}, R"({"CategoryIndices": 4, "CategoryHighscore": null})", 250, 100, 2.5f},
                           {{}, R"({"CategoryIndices": [4]})", 0, 0, 1},
                           {{100}, "broken", 50, 0, 0.5f}}) {
    const TilesConfig config{.ScoresToUnlock = each.steps};
    const auto state = TilesCustomPlayerState::Parse(each.state);
    EXPECT_EQ(TilesHelpers::GetNeededScoreForXCategories(config, state.UnlockedCount()), each.needed) << each.state;
    EXPECT_FLOAT_EQ(TilesHelpers::GetPercentageToNextUnlock(config, state, each.score), each.share) << each.state;
    EXPECT_EQ(state.CategoryHighscore.size(), state.CategoryIndices.size());
  }
}

TEST_F(EventRulesTest, MatchingOverridesOfTheTilesWinInTheirOrder) {
  // The overrides under More come after those of Board, so MaxScore goes from 10 to 12 and ends at
  // 15. The gold entry doesn't match. The one with a word in MinDifficulties is dropped whole, so
  // its EnergyCap of 7 doesn't replace the 5.
  Assets::Named<backend::SettingsPersistedData>("SettingsData")
      .Set(backend::SettingsData{
          .Properties = {
              {"Board", R"({
      "EventCustom": {"UseAppSettings": true, "ClientGameSettingsKey": "Board", "ClientGameSettingsOverridesKey": "More"},
      "Leagues": {"Enabled": true, "Instances": [{"Id": "wood"}]},
      "BaseGameConfig": {"MaxScore": 10, "ContinueCost": [50],
                         "CategoriesMinimal": [{"Id": "1"}, {"Id": "cats", "Special": true, "DisplayName": "Cats"}]},
      "GameConfigOverrides": [{"Leagues": ["wood"], "Config": {"MaxScore": 12, "EnergyCap": 5}},
                              {"Leagues": ["gold"], "Config": {"EnergyCap": 9}},
                              {"Config": {"EnergyCap": 7, "MinDifficulties": "hard"}}]})"},
              {"More", R"({"GameConfigOverrides": [{"Config": {"MaxScore": 15, "ContinueCost": null}}]})"}}});
  EventData event({.eventCustomData = {.UseAppSettings = true, .ClientGameSettingsKey = "Board"}});

  // This also writes to the event, whose energy cap and prices are read from its own data below.
  // The null for ContinueCost leaves the 50 in place.
  const TilesConfig config = TilesHelpers::ApplyOverridesAndGetConfig(event);
  EXPECT_EQ(event.CustomData().MetaConfig.EnergyCap, 5);
  EXPECT_THAT(event.CustomData().GlobalGameModeConfig.ContinueCost, ElementsAre(50));
  const FetchQuestionParams& special = config.Categories.at(1).LevelConfig.QuestionParams;
  EXPECT_THAT(special.MaxQuestions.value(), ElementsAre(15));
  EXPECT_THAT(special.TaggedCategoryNames.value(), ElementsAre("Cats"));
  EXPECT_FALSE(special.QuestionsToFetch);
}

TEST(Meters, OpenTheLeaderboardWithTheLastOneFull) {
  const MetersConfig config{.Meters = {{.MaxScore = 100}, {.MaxScore = 200}}};
  // A full meter opens it only if it is the last: 100 of 100 in the first doesn't, 200 of 200 in
  // the second does. Index 2 lies past both meters and counts as done.
  for (const auto& [meter, score, isOpen] : {std::tuple{0, 100, false}, {1, 199, false}, {1, 200, true}, {2, 0, true}})
    EXPECT_EQ(MetersMetaController::GetHasLeaderboard(config, {.CurrentMeterIndex = meter, .CurrentMeterScore = score}),
              isOpen)
        << meter << " " << score;
}

TEST(Standings, AnEqualScorePutsThePlayerAhead) {
  const auto players = support::MadeUpPlayers(4, 1);  // the others have 40, 20 and 10
  // Places count from 0 and equal the number of others with a strictly higher score. 20 has just
  // the 40 above it and takes place 1, while 19 falls to 2.
  for (const auto& [score, place] : {std::pair{41, 0}, {40, 0}, {20, 1}, {19, 2}, {0, 3}})
    EXPECT_EQ(party::Standings::PlaceOf(players, score), place) << score;
}

}  // namespace

}  // namespace vexmo::events
