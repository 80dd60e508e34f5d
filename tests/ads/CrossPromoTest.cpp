/*
 * Checks when a promotion of another app may be shown, and what happens when the player meets one.
 * The rules are tested on models built from the server's own campaign with its interstitial
 * placements replaced, while time is skipped between tries. The other tests play games through the
 * helper until a promotion appears, then look in the server's database for the events it tracked.
 */
#include <gmock/gmock.h>

#include "ads/crosspromo/CrossPromoApi.h"
#include "ads/crosspromo/CrosspromoHelper.h"
#include "backend/HubModules.h"
#include "backend/happenings/HappeningsMethods.h"
#include "platform/OtherApps.h"
#include "tests/support/WholeGame.h"

namespace vexmo::ads {

namespace {

using enum PlacementStatus;

class CrossPromoTest : public testing::Test {
 protected:
  CrossPromoTest() { _game.Do("do begin-at-home"); }

  // The server's own campaign, with another placement.
  static CampaignData Campaign(const std::string& placement) {
    // A copy, so the changes below don't reach the server's data. The server must have a cross
    // promotion, as the result of the search is used unchecked.
    auto happenings = *backend::FindModule<backend::HappeningsMethods>()->PersistedData().Get();
    auto& happening =
        *std::ranges::find(happenings, backend::HappeningBaseType::CrossPromotion, &backend::HappeningData::BaseType);
    Json custom = ParseJson(happening.CustomJson);
    // The text goes between brackets, so it may hold several placements parted by commas.
    custom["campaign"]["availablePlacements"]["interstitial"] = ParseJson("[" + placement + "]");
    happening.CustomJson = JsonText(custom);
    // Long enough for the days skipped in the tests; only a skip of 101 days ends it.
    happening.DurationOfHappening = TimeSpan::FromDays(100);
    return CampaignData(happening);
  }
  // By a new model each time, as after a restart.
  static PlacementAnswer TryToShow(const CampaignData& campaign, const Locale& locale = Locale::English) {
    // The shows so far have to come from this folder, as the model itself is new. Only an answer
    // of Ready is recorded as a show, so refused tries use up no cap and delay nothing.
    CrossPromoModel model(Folders::Data() / "Test");
    model.SetCampaign(campaign);
    const auto answer = model.GetPlacementStatusAndAssets(UnitType::Interstitial, "main_view", locale);
    if (answer.Status == Ready) model.UpdateShown(answer.Game, UnitType::Interstitial, "main_view");
    return answer;
  }
  // Each step gives the minutes to skip since the step before, and the status expected then.
  void ExpectAfterMinutes(const std::string& rules, const std::vector<std::pair<int, PlacementStatus>>& steps) {
    const CampaignData campaign = Campaign(R"({"placementId": "main_view", "isActive": true, )" + rules + "}");
    for (const auto& [minutes, status] : steps) {
      _game.Do(fmt::format("skip {} minutes\nwait 0.1", minutes));
      EXPECT_EQ(TryToShow(campaign).Status, status) << minutes;
    }
  }
  bool PlayGames(int count) {
    for (int i = 0; i < count; ++i) CrosspromoHelper::IncreaseSessionCount();
    _game.Pass(1);
    return CrosspromoHelper::TryShowCrossPromoBySessionCount();
  }
  // Gives the event two seconds to reach the server. The variables are an SQL pattern, where %
  // stands for any text, so their order matters.
  bool WasTracked(const std::string& name, const std::string& variables) {
    _game.Pass(2);
    bool isThere = false;
    _game.server.WithDatabase([&](server::Database& database) {
      isThere = database.Value<int>("select 1 from custom_events where name = ? and variables like ?", name, variables)
                    .has_value();
    });
    return isThere;
  }

  support::WholeGame _game;
};

// Shows fall at minutes 1 and 601. Minute 2040 is 1439 after the last one and still capped, though
// more than a day after the first; minute 2042 is past the full 1440. Then two more shows are
// free.
TEST_F(CrossPromoTest, ACapHoldsUntilAWholeDayAfterTheLastShow) {
  ExpectAfterMinutes(R"("capping": {"active": true, "impressions": 2, "timeUnit": "day"})",
                     {{1, Ready}, {600, Ready}, {1, Capped}, {1438, Capped}, {2, Ready}, {1, Ready}, {1, Capped}});
}

// 2.9 counts as 2: a show at minute 1 blocks minute 2 but not minute 3.
TEST_F(CrossPromoTest, PacingCountsWholeMinutes) {
  ExpectAfterMinutes(R"("pacing": {"active": true, "minutes": 2.9})", {{1, Ready}, {1, Paced}, {1, Ready}});
}

// The turns hold across the new models, so they are kept on disk. A placement that doesn't say it
// is active isn't, and an id given twice is refused when the campaign is built.
TEST_F(CrossPromoTest, AppsTakeTurnsByTheirPriority) {
  const CampaignData campaign = Campaign(R"({"placementId": "main_view", "isActive": true})");
  std::string turns;
  for (int i = 0; i < 5; ++i) turns += TryToShow(campaign).Game.GetAbbreviation() + " ";
  EXPECT_EQ(turns, "MM TF MM TF MM ");
  EXPECT_EQ(TryToShow(campaign, Locale::Greek).Status, Unknown) << "no other language stands in";
  EXPECT_EQ(TryToShow(Campaign(R"({"placementId": "main_view"})")).Status, NotActive);
  EXPECT_THROW(Campaign(R"({"placementId": "a"}, {"placementId": "a"})"), std::invalid_argument);
  _game.Do("skip 101 days");
  EXPECT_EQ(TryToShow(campaign).Status, Unknown);
}

TEST_F(CrossPromoTest, TheThirdGameBringsAPromotionAndTheBackKeyClosesNoMoreThanIt) {
  EXPECT_FALSE(PlayGames(2));
  ASSERT_TRUE(PlayGames(1));
  _game.Do("wait for \"Mapmoth\"\npress back\nwait 1\nexpect no \"Mapmoth\"\nexpect no GenericPopup");
  EXPECT_TRUE(WasTracked("CrosspromoShow", "%main_view%MM%"));
  EXPECT_TRUE(WasTracked("CrosspromoDismiss", "%main_view%MM%"));

  // True means that enough games were played, not that something is on the screen. The count
  // starts again even so, which is why the next two games give false.
  EXPECT_TRUE(PlayGames(3)) << "due, but the campaign paces it";
  EXPECT_FALSE(CrossPromoApi::Instance()->IsShowing());
  EXPECT_FALSE(PlayGames(2));
  _game.Do("skip 25 hours");
  EXPECT_FALSE(PlayGames(1)) << "games of long ago don't count";
}

TEST_F(CrossPromoTest, AnInstalledAppIsOpenedInPlaceOfItsPage) {
  struct Installed : platform::OtherApps {
    std::string opened;
    bool CanOpenApplication(const std::string&) override { return true; }
    void OpenApplication(const std::string& appId) override { opened = appId; }
  };
  const auto& apps = platform::OtherApps::Use<Installed>();
  ASSERT_TRUE(PlayGames(3));
  _game.Do("tap \"Have a look\"");
  EXPECT_TRUE(WasTracked("CrosspromoConvert", "%apps/mapmoth%True%"));
  EXPECT_EQ(apps.opened, "games.vexmo.mapmoth");
}

// "off" leaves out isActive and so yields no assets, alone or beside main_view. main_view was set
// for interstitials, and asking for it as a banner finds nothing.
TEST_F(CrossPromoTest, ACampaignFindsOnlyWhatMayComeAtAPlacement) {
  const CampaignData campaign = Campaign(R"({"placementId": "main_view", "isActive": true}, {"placementId": "off"})");
  const auto isGerman = [](const AssetData& asset) { return asset.Locale == Locale::German; };
  EXPECT_EQ(campaign.FindAssets(UnitType::Interstitial, {"off", "main_view"}, isGerman).size(), 2);
  EXPECT_TRUE(campaign.FindAssets(UnitType::Interstitial, {"off"}, isGerman).empty());
  EXPECT_TRUE(campaign.FindAssets(UnitType::Banner, {"main_view"}, isGerman).empty());

  const auto active = campaign.FindPlacements(UnitType::Interstitial, &PlacementData::IsActive);
  ASSERT_EQ(active.size(), 1);
  EXPECT_EQ(active[0].ToString(), "[Placement] UnitType:Interstitial IsActive:True Id:main_view");
}

}  // namespace

}  // namespace vexmo::ads
