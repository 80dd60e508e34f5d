/*
 * Drives the ad code through a whole simulated game and its own server, with house ads standing in
 * for an ad network. A test first calls Begin, which stores the ad settings on the server, starts
 * the game and hooks two listeners; then it shows ads, lets game time pass and compares what was
 * heard. Rewards, dismissals and closings all land in one list, so their order is checked too.
 */
#include <gmock/gmock.h>

#include "ads/AdsService.h"
#include "ads/AdsUserState.h"
#include "ads/mediation/AdMediatorApi.h"
#include "platform/HouseAds.h"
#include "tests/support/WholeGame.h"

namespace vexmo::ads {
namespace {

using testing::ElementsAre;

constexpr const char* Entry = PlacementName::RewardedVideoSoloEntry;
constexpr const char* Solo = PlacementName::InterstitialSolo;

class AdsTest : public testing::Test {
 protected:
  // Entries in settings win over the defaults here. They are stored before the game starts, so
  // that it finds them when it first asks.
  void Begin(const Json& settings = Json::object()) {
    Json config = ParseJson(R"({"AndroidAppKey": "x", "InterstitialsEnabled": true, "RewardedVideosEnabled": true,
        "BannersEnabled": true, "PlacementCaps": [{"Placement": "RVSoloEntry", "Cap": 2}]})");
    config.update(settings);
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert into client_properties values ('AdsConfig', ?)", JsonText(config));
    });
    _game.Do("do begin-at-home");
    _game.Pass(1);
    Videos().OnVideoDismissed.Add([this] { _heard.push_back("dismissed"); });
    AdsService::Instance().Interstital.OnClosed = [this] { _heard.push_back("closed"); };
  }
  bool ShowVideo() {
    return Videos().TryShowWithCallback(Entry, [this](const std::string& placement) { _heard.push_back(placement); });
  }
  static RewardedVideoUnitHandler& Videos() { return AdsService::Instance().RewardedVideo; }
  // The cast is to a reference, so it throws if another network is in use.
  static platform::HouseAds& House() { return dynamic_cast<platform::HouseAds&>(platform::AdNetwork::Get()); }

  support::WholeGame _game;
  std::vector<std::string> _heard;
};

// With a cap of 2, each video gives its reward first and its dismissal second. The count outlives
// a restart and ends with the day. A placement without a cap entry counts as capped, not as
// unlimited.
TEST_F(AdsTest, VideosPayOnceEachUpToTheCapAndAgainTheNextDay) {
  Begin();
  EXPECT_EQ(Videos().GetState("Unlisted"), AdUnitState::ReachedCap);
  for (int shown = 0; shown < 2; ++shown) {
    ASSERT_EQ(Videos().GetState(Entry), AdUnitState::Ready);
    EXPECT_TRUE(ShowVideo());
    EXPECT_FALSE(ShowVideo()) << "a double tap";
    _game.Pass(6);
  }
  EXPECT_THAT(_heard, ElementsAre(Entry, "dismissed", Entry, "dismissed"));
  _game.Do("restart\nwait 5");
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::ReachedCap);
  _game.Do("skip 1 days\nwait 1");
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::Ready);
}

TEST_F(AdsTest, AVideoClosedEarlyPaysNothingAndTheBackKeyGoesNoFurther) {
  Begin();
  ASSERT_TRUE(ShowVideo());
  _game.Do("wait 2\npress back\nwait 6\nexpect no HouseAd\nexpect no GenericPopup");
  EXPECT_THAT(_heard, ElementsAre("dismissed"));
}

// TryShow still answers true here, as the failure comes later. The dismissal and closing are
// reported all the same, but no reward, and the cap keeps both its videos.
TEST_F(AdsTest, WhatFailsToShowLeavesNobodyWaiting) {
  Begin();
  House().FailsToShow = true;
  EXPECT_TRUE(ShowVideo());
  EXPECT_TRUE(AdsService::Instance().Interstital.TryShow(Solo));
  _game.Pass(1);
  EXPECT_THAT(_heard, ElementsAre("dismissed", "closed"));
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::Ready);
  EXPECT_EQ(Videos().GetRemainingUntilCap(Entry), 2);
}

// The interstitial loaded during Begin is still shown; the requests after it fail. The gaps
// between failures are 1 << i seconds, so 2, 4 and 8: four failures within 14 seconds, and the
// next would fall outside the 16 waited.
TEST_F(AdsTest, AnInterstitialIsAskedForLessAndLessOftenWhileThereIsNone) {
  Begin();
  House().HasFill = false;
  std::vector<double> failures;
  AdMediatorApi::Interstitial()->OnAdLoadFailed.Add([&] { failures.push_back(Clock::SinceStart()); });
  ASSERT_TRUE(AdsService::Instance().Interstital.TryShow(Solo));
  _game.Do("tap CloseAd\nwait 16");
  ASSERT_EQ(failures.size(), 4);
  for (size_t i = 1; i < failures.size(); ++i) EXPECT_NEAR(failures[i] - failures[i - 1], 1 << i, 0.6);
}

TEST_F(AdsTest, AVideoThatIsMissingIsAskedForAgain) {
  Begin();
  House().HasFill = false;
  ASSERT_TRUE(ShowVideo());
  _game.Pass(8);
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::NoFillOrLoading);
  House().HasFill = true;
  _game.Pass(16);
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::Ready);
}

// Each call of CanShowAd moves the count of skips on, so four tries in a row differ. One skip
// before each ad gives "-x-x" after 25 hours; at 49 hours the easing in is over.
TEST_F(AdsTest, ANewPlayerIsSparedAllInterstitialsAndThenEverySecond) {
  Begin({{"NewUserGraceTimeHours", 24}, {"NewUserEaseInSkips", 1}});
  const auto tries = [] {
    std::string shown;
    for (int i = 0; i < 4; ++i)
      shown += AdsUserState::CanShowAd(Assets::Named<account::VexmoPersistedUserState>("PrivateState"), false, true)
                   ? 'x'
                   : '-';
    return shown;
  };
  EXPECT_EQ(tries(), "----");
  _game.Do("skip 25 hours");
  EXPECT_EQ(tries(), "-x-x");
  _game.Do("skip 24 hours");
  EXPECT_EQ(tries(), "xxxx");
}

// Denying is an answer as well: videos become ready after it.
TEST_F(AdsTest, NothingStartsBeforeThePlayerWasAskedForConsent) {
  Begin({{"CmpEnabled", true}});
  EXPECT_EQ(AdMediatorApi::Rewarded(), nullptr);
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::ServiceNotAvailable);
  _game.Do("tap Deny\nwait 1");
  EXPECT_EQ(Videos().GetState(Entry), AdUnitState::Ready);
}

TEST_F(AdsTest, TheBannerGoesWithThePlayer) {
  Begin();
  EXPECT_FALSE(AdsService::Instance().Banner.TryShow(""));
  _game.Pass(1);
  EXPECT_TRUE(AdsService::Instance().Banner.TryShow(PlacementName::BannerClassic));
  _game.Do("wait for HouseBanner\nlogout\nwait for no HouseBanner");
}

}  // namespace
}  // namespace vexmo::ads
