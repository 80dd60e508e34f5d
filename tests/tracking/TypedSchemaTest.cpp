/*
 * Builds a standard tracking schema and pins down what analytics receives from it. One config is
 * set up twice and queried by name and by id, then a single record is written as JSON, value
 * assertions are tried at their limits, and reasons are turned into the names that are sent. The
 * tests share no state, so their order doesn't matter.
 */
#include <gmock/gmock.h>

#include "tracking/spare/TrackingConfig.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "tracking/typed/TrackingMethods.h"
#include "tracking/typed/schema/StandardEvents.h"

namespace vexmo::tracking::typed {
namespace {

TEST(TypedSchemaTest, StandardEventsShareTheirParametersAndKeepTheirIds) {
  auto& config = Assets::Make<TrackingConfig>("Schema", {{"CustomParameterInterfaceName", "ISource"}});
  EXPECT_EQ(config.ParameterInterfaceName, "ISource");
  config.SetStandardEvents();
  // A repeated setup must neither append entries nor alter values; comparing the whole JSON
  // catches both.
  const Json first = ToJson(config);
  config.SetStandardEvents();
  EXPECT_EQ(ToJson(config), first);

  const auto events = config.GetTrackingEventsByName();
  const auto parameters = config.GetTrackingParametersByName();
  EXPECT_EQ(events.size(), 20);
  EXPECT_EQ(config.StandardTrackingParameters.size(), 112);
  // The first entry names std::pair because the element type is deduced from it; the bare braces
  // after it convert to that type.
  for (const auto& [name, count] : {std::pair("happening_finished", 27),
                                    {"game_round_finished", 58},
                                    {"show_ad", 35},
                                    {"happening_tier2_started", 28}}) {
    EXPECT_EQ(events.at(name).TrackingEventParameters.size(), count) << name;
    EXPECT_TRUE(events.at(name).ContainsParameter(parameters.at("core_level").UniqueId)) << name;
  }
  EXPECT_EQ(config.GetParameterFromId(parameters.at("xp").UniqueId)->Key, "xp");
  EXPECT_EQ(parameters.at("xp").ParameterType, ParameterType::Long);
  EXPECT_EQ(parameters.at("econ_spent_amount").ParameterType, ParameterType::String);
}

TEST(TypedSchemaTest, ARecordWritesWhatIsSetAndWhatIsAlwaysWritten) {
  const auto ping = std::ranges::find(StandardRecords(), "Ping", &StandardRecord::name);
  // Only xp is given. Its explicit 0 is written, not taken for missing, and the other three keys
  // appear with null or 0 although nobody set them.
  EXPECT_EQ(JsonText(ping->Write({{"xp", 0}})),
            R"({"location":null,"ping_interval":0,"primary_currency_balance":0,"xp":0})");
}

TEST(TypedSchemaTest, ABoundHoldsAgainstEveryEntryAndFloatsAreComparedRoughly) {
  using Whole = IntAssertions::AvailableAssertions;
  // A value must satisfy all entries: 7 is at most 10 but not at most 5, and at least 5 but not at
  // least 10.
  const IntAssertions atMost{Whole::LessThanOrEqual, {5, 10}}, atLeast{Whole::GreaterThanOrEqual, {5, 10}};
  EXPECT_TRUE(atMost.Assert(5));
  EXPECT_FALSE(atMost.Assert(7));
  EXPECT_FALSE(atLeast.Assert(7));
  // With no possible values listed nothing can match, so even 0 is refused.
  EXPECT_FALSE(IntAssertions{Whole::PossibleValues}.Assert(0));

  const FloatAssertions small{FloatAssertions::AvailableAssertions::LessThanOrEqual, {0.3f}};
  // 0.3000001 lies slightly above the bound and still passes, while 0.31 is beyond the tolerance.
  EXPECT_TRUE(TrackingMethods::AssertVariable("share", {small}, 0.3000001f)->dataValid);
  EXPECT_FALSE(TrackingMethods::AssertVariable("share", {small}, 0.31f)->dataValid);
}

TEST(TypedSchemaTest, ReasonsAreRenamedForAnalytics) {
  // The cases cover a reason with a name of its own, plain snake case, a digit that starts no new
  // word, a leading underscore that is dropped with XP kept together, and a text without capitals
  // that stays as it is.
  for (const auto& [reason, sent] : {std::pair("ClassicReroll", "paid_reroll"),
                                     {"DailyQuizReroll", "daily_quiz_reroll"},
                                     {"Arena1x", "arena1x"},
                                     {"_PartyXP", "party_xp"},
                                     {"_as_is", "_as_is"}})
    EXPECT_EQ(TrackingApiHelper::GetBiEconomyReason(reason), sent);
}

}  // namespace
}  // namespace vexmo::tracking::typed
