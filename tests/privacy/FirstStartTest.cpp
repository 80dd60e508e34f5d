/*
 * Plays a new player's first start through the whole game and its server: continuing as a guest,
 * meeting the terms, sometimes the consent dialog, and arriving in GameScene. The fixture's
 * helpers wait for the state they need, so a test calls them in the player's order. What the
 * server has learnt is read from its database, which has to be polled because it lags behind the
 * taps.
 */
#include <gmock/gmock.h>

#include "account/seams/Attribution.h"
#include "engine/canvas/Canvas.h"
#include "engine/net/HttpRequest.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/World.h"
#include "login/scenes/LoginMain.h"
#include "login/screens/ChooseCountryViewController.h"
#include "platform/ScreenReader.h"
#include "privacy/hub/ZephCenter.h"
#include "tests/privacy/NotedAddresses.h"
#include "tests/support/Finger.h"
#include "tests/support/WholeGame.h"
#include "ui/popups/AccessibilityTermsOfServicePopup.h"

namespace vexmo::privacy {
namespace {

using platform::ConsentManagement;
using testing::ElementsAre;
using testing::HasSubstr;

class FirstStartTest : public testing::Test {
 protected:
  // Gives false when the login screen doesn't come up, for the caller to assert on. The locale is
  // set before the guest goes on, so the terms that follow come in that language.
  bool BecomeGuest(const char* locale = "en_GB") {
    if (!_game.RunUntil([] { return World::Get().Find<login::ChooseCountryViewController>(); })) return false;
    services::VXLanguageHelper::SetLocale(locale);
    World::Get().Find<login::LoginMain>()->ContinueAsGuest();
    return true;
  }
  // Returns void because ASSERT_TRUE needs it. A failure here ends only this helper, and the test
  // itself runs on.
  void TapInTerms(const std::string& button) {
    ASSERT_TRUE(_game.RunUntil(ZephCenter::IsOpen));
    _game.Pass(1);
    Tap(*ZephCenter::TermsOfService().Object().Find("Safe/Panel/" + button));
  }
  bool ReachesGame() {
    return _game.RunUntil([] { return Scenes::Active() == "GameScene"; });
  }
  // The database has a dependent type inside the generic lambda, so calling Value<int> needs the
  // word template.
  bool ReachesServer() {
    return _game.RunUntil([this] {
      return _game.server.WithDatabase(
          [](auto& database) { return database.template Value<int>("select 1 from accepted_terms").has_value(); });
    });
  }

  support::WholeGame _game;
};

TEST_F(FirstStartTest, AnAddressThatNoProgramTakesLiesOverTheTerms) {
  ASSERT_TRUE(BecomeGuest());
  ASSERT_TRUE(_game.RunUntil(ZephCenter::IsOpen));
  // Reports the failed address directly, without a tap on a link. The tap below then succeeds only
  // if the notice can be reached above the open terms.
  platform::AddressOpener::Get().OnNoProgram("https://a.example/terms");
  _game.Do("tap \"https://a.example/terms\"");
}

TEST_F(FirstStartTest, TheTermsCanBeReadInThePlayersLanguage) {
  auto& browser = platform::AddressOpener::Use<NotedAddresses>();
  ASSERT_TRUE(BecomeGuest("de_DE"));
  TapInTerms("Read");
  ASSERT_EQ(browser.Opened.size(), 1);
  EXPECT_TRUE(ZephCenter::IsOpen());

  // Gives an empty text when the request doesn't finish or its status isn't 200, so the
  // expectation fails instead of the test hanging.
  const auto read = [this](const std::string& address) {
    auto page = HttpRequest::Get(address);
    return _game.RunUntil([&] { return page.Done(); }) && page.Status() == 200 ? page.Body() : "";
  };
  EXPECT_THAT(read(browser.Opened[0]), HasSubstr("Datenschutzerklärung"));
  EXPECT_THAT(read(browser.Opened[0] + "/../../settings"), HasSubstr("Privacy policy"));
}

TEST_F(FirstStartTest, TermsAcceptedWithAScreenReaderReachTheServer) {
  platform::ScreenReader::Get().SetEnabled(true);
  ASSERT_TRUE(BecomeGuest());
  const auto popup = [] { return World::Get().Find<ui::AccessibilityTermsOfServicePopup>(); };
  ASSERT_TRUE(_game.RunUntil(popup));
  // With a screen reader on, the accessible popup takes the place of ZephCenter's terms.
  EXPECT_FALSE(ZephCenter::IsOpen());
  _game.Pass(1);
  Tap(*popup()->Object().Find("Panel/Accept"));
  EXPECT_TRUE(ReachesGame());
  EXPECT_TRUE(ReachesServer());  // or its next settings would take the acceptance back
}

TEST_F(FirstStartTest, WhereTheServerWantsConsentItIsAskedForBeforeAnythingElse) {
  _game.server.WithDatabase([](server::Database& database) {
    // Without this row no consent dialog comes up, as the test of the first launch expects.
    database.Run(R"(insert into client_properties values ('AdsConfig', '{"CmpEnabled":true}'))");
  });
  ASSERT_TRUE(BecomeGuest());
  TapInTerms("Accept");
  ASSERT_TRUE(ReachesGame());
  ASSERT_TRUE(ConsentManagement::Get().IsShowing()) << "in the game's very first frame";

  _game.Pass(1);
  const auto roots = World::Get().Roots();
  GameObject& dialog =
      **std::find_if(roots.begin(), roots.end(), [](auto* each) { return each->Name == "ConsentDialog"; });
  EXPECT_EQ(&Canvas::HitAll({100, 60}).front()->Object(), &dialog) << "the navigation bar lies below it";
  Input::KeyDown(Key::Escape);
  _game.Pass(1);
  EXPECT_FALSE(World::Get().Find<ui::UIPopupDisplayer>()->HasActiveViews()) << "the back key doesn't reach the game";
  EXPECT_FALSE(ZephCenter::Instance()->IsConsentFlowCompleted());
  Tap(*dialog.Find("Fitted/Panel/Deny"));
  // The flow has to be complete as soon as Deny is tapped, as no frame is run in between. A
  // refusal completes it just as well.
  EXPECT_TRUE(ZephCenter::Instance()->IsConsentFlowCompleted());
  // The acceptance must be stored before the restart, or the terms could stand in the way of the
  // second start.
  ASSERT_TRUE(ReachesServer());

  _game.Do("restart");
  ASSERT_TRUE(ReachesGame());
  EXPECT_FALSE(ConsentManagement::Get().IsShowing());
  EXPECT_TRUE(ZephCenter::Instance()->IsConsentFlowCompleted());
}

TEST_F(FirstStartTest, ThoseWhoCountHearOfANewPlayerOnce) {
  // The seam owns the listener, so what it hears is kept in a vector of the test, which outlives
  // the restart.
  struct Listener : account::Attribution {
    explicit Listener(std::vector<std::string>& heard) : heard(heard) {}
    void TrackFirstLaunch() override { heard.push_back("first launch"); }
    std::vector<std::string>& heard;
  };
  std::vector<std::string> heard;
  const auto listen = [&] { services::Seam<account::Attribution>::Fill(std::make_unique<Listener>(heard)); };
  listen();
  ASSERT_TRUE(BecomeGuest());
  ASSERT_TRUE(_game.RunUntil([&] { return !heard.empty(); }));
  TapInTerms("Accept");
  ASSERT_TRUE(ReachesGame());
  EXPECT_FALSE(ConsentManagement::Get().IsShowing());
  ASSERT_TRUE(ReachesServer());

  _game.Do("restart");
  // The new listener writes to the same vector, so a second first launch would show up as a second
  // entry.
  listen();
  ASSERT_TRUE(ReachesGame());
  EXPECT_THAT(heard, ElementsAre("first launch"));
}

}  // namespace
}  // namespace vexmo::privacy
