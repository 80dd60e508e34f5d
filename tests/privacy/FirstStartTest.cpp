#include <gmock/gmock.h>

#include "account/seams/Attribution.h"
#include "account/seams/LoginTracking.h"
#include "account/seams/PlayerAds.h"
#include "app/Neighbours.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/data/Folders.h"
#include "engine/net/HttpRequest.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "login/scenes/LoginMain.h"
#include "login/screens/ChooseCountryViewController.h"
#include "platform/ScreenReader.h"
#include "privacy/hub/ZephCenter.h"
#include "server/core/Server.h"
#include "tests/privacy/NotedAddresses.h"
#include "tests/support/Finger.h"
#include "tests/support/Until.h"
#include "ui/popups/AccessibilityTermsOfServicePopup.h"

namespace vexmo::privacy {
namespace {

using platform::ConsentManagement;
using testing::ElementsAre;
using testing::HasSubstr;

// The whole game, from the splash on.
class FirstStartTest : public testing::Test {
 protected:
  FirstStartTest() { Start(); }

  void Start() {
    Clock::Use(&_clock);
    Screen::Open({"test", 270, 480, true});
    backend::VantorConfig::Instance().UseServer(_server.ApiUrl());
    app::FillSeams();
    Scenes::Load("BaseSplashScene");
  }
  void Restart() {
    EndProcess();
    Start();
  }
  template <class Condition>
  bool Wait(const Condition& isSo) {
    return support::RunUntil(_clock, isSo, RunFrame);
  }
  void Pass(double seconds) {
    Wait([end = _clock.SinceStart() + seconds, this] { return _clock.SinceStart() >= end; });
  }

  bool BecomeGuest(const char* locale = "en_GB") {
    if (!Wait([] { return World::Get().Find<login::ChooseCountryViewController>(); })) return false;
    services::VXLanguageHelper::SetLocale(locale);
    World::Get().Find<login::LoginMain>()->ContinueAsGuest();
    return true;
  }
  void TapInTerms(const std::string& button) {
    ASSERT_TRUE(Wait(ZephCenter::IsOpen));
    Pass(1);
    Tap(*ZephCenter::TermsOfService().Object().Find("Safe/Panel/" + button));
  }
  bool ReachesGame() {
    return Wait([] { return Scenes::Active() == "GameScene"; });
  }
  bool ReachesServer() {
    return Wait([this] {
      return _server.WithDatabase(
          [](auto& database) { return database.template Value<int>("select 1 from accepted_terms"); });
    });
  }

  ManualClock _clock{Clock::UtcNow()};
  server::Server _server{{.folder = Folders::Data() / "server"}};
};

TEST_F(FirstStartTest, TheTermsCanBeReadInThePlayersLanguage) {
  auto& browser = platform::AddressOpener::Use<NotedAddresses>();
  ASSERT_TRUE(BecomeGuest("de_DE"));
  TapInTerms("Read");
  ASSERT_EQ(browser.Opened.size(), 1);
  EXPECT_TRUE(ZephCenter::IsOpen());

  const auto read = [this](const std::string& address) {
    auto page = HttpRequest::Get(address);
    return Wait([&] { return page.Done(); }) && page.Status() == 200 ? page.Body() : "";
  };
  EXPECT_THAT(read(browser.Opened[0]), HasSubstr("Datenschutzerklärung"));
  EXPECT_THAT(read(browser.Opened[0] + "/../../settings"), HasSubstr("Privacy policy"));
}

TEST_F(FirstStartTest, TermsAcceptedWithAScreenReaderReachTheServer) {
  platform::ScreenReader::Get().SetEnabled(true);
  ASSERT_TRUE(BecomeGuest());
  const auto popup = [] { return World::Get().Find<ui::AccessibilityTermsOfServicePopup>(); };
  ASSERT_TRUE(Wait(popup));
  EXPECT_FALSE(ZephCenter::IsOpen());
  Pass(1);
  Tap(*popup()->Object().Find("Panel/Accept"));
  EXPECT_TRUE(ReachesGame());
  EXPECT_TRUE(ReachesServer());  // or its next settings would take the acceptance back
}

TEST_F(FirstStartTest, WhereTheServerWantsConsentItIsAskedForBeforeAnythingElse) {
  _server.WithDatabase([](server::Database& database) {
    database.Run(R"(insert into client_properties values ('AdsConfig', '{"CmpEnabled":true}'))");
  });
  ASSERT_TRUE(BecomeGuest());
  TapInTerms("Accept");
  ASSERT_TRUE(ReachesGame());
  ASSERT_TRUE(ConsentManagement::Get().IsShowing()) << "in the game's very first frame";

  Pass(1);
  const auto roots = World::Get().Roots();
  GameObject& dialog =
      **std::find_if(roots.begin(), roots.end(), [](auto* each) { return each->Name == "ConsentDialog"; });
  EXPECT_EQ(&Canvas::HitAll({100, 60}).front()->Object(), &dialog) << "the navigation bar lies below it";
  Input::KeyDown(Key::Escape);
  Pass(1);
  EXPECT_FALSE(World::Get().Find<ui::UIPopupDisplayer>()->HasActiveViews()) << "the back key doesn't reach the game";
  EXPECT_FALSE(ZephCenter::Instance()->IsConsentFlowCompleted());
  Tap(*dialog.Find("Fitted/Panel/Deny"));
  EXPECT_TRUE(ZephCenter::Instance()->IsConsentFlowCompleted());
  ASSERT_TRUE(ReachesServer());

  Restart();
  ASSERT_TRUE(ReachesGame());
  EXPECT_FALSE(ConsentManagement::Get().IsShowing());
  EXPECT_TRUE(ZephCenter::Instance()->IsConsentFlowCompleted());
}

TEST_F(FirstStartTest, ThoseWhoCountAndAdvertiseHearOfANewPlayerOnce) {
  struct Listener : account::LoginTracking, account::PlayerAds, account::Attribution {
    explicit Listener(std::vector<std::string>& heard) : heard(heard) {}
    void TrackFirstLaunch() override { heard.push_back("first launch"); }
    void TrackGuiInteraction(const std::string& view, const std::string& element) override {
      heard.push_back(view + " " + element);
    }
    void AddLimitation(double hours, int skips) override { heard.push_back(fmt::format("{} h, {}", hours, skips)); }
    std::vector<std::string>& heard;
  };
  std::vector<std::string> heard;
  const auto listen = [&] {
    services::Seam<account::LoginTracking>::Fill(std::make_unique<Listener>(heard));
    services::Seam<account::PlayerAds>::Fill(std::make_unique<Listener>(heard));
    services::Seam<account::Attribution>::Fill(std::make_unique<Listener>(heard));
  };
  listen();
  platform::AddressOpener::Use<NotedAddresses>();
  ASSERT_TRUE(BecomeGuest());
  ASSERT_TRUE(Wait([&] { return !heard.empty(); }));
  TapInTerms("Read");
  TapInTerms("Accept");
  ASSERT_TRUE(ReachesGame());
  EXPECT_FALSE(ConsentManagement::Get().IsShowing());
  ASSERT_TRUE(ReachesServer());

  Restart();
  listen();
  ASSERT_TRUE(ReachesGame());
  EXPECT_THAT(heard, ElementsAre("first launch", "TermsOfService terms_browser_page_from_popup",
                                 "TermsOfService Accept", "24 h, 0", "48 h, 1"));
}

}  // namespace
}  // namespace vexmo::privacy
