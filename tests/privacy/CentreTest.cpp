/*
 * Exercises the privacy centre against a real server with a database in the test folder. The
 * fixture starts the centre as the login scene does and notes the events it reports. Pass moves
 * the time on for animations and taps, while Wait also drives the request queue until an answer
 * has changed something. Tests reach into the database to prepare what the server will say or to
 * see what it has kept.
 */
#include <gmock/gmock.h>

#include "connector/records/CustomEvents.h"
#include "connector/records/Settings.h"
#include "engine/Engine.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Folders.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "privacy/elements/ArticleToggleElement.h"
#include "privacy/elements/InputTextElement.h"
#include "privacy/elements/PreloaderElement.h"
#include "privacy/hub/ZephCenter.h"
#include "server/core/Server.h"
#include "tests/privacy/NotedAddresses.h"
#include "tests/support/Finger.h"
#include "tests/support/Pass.h"
#include "tests/support/Player.h"

namespace vexmo::privacy {
namespace {

using testing::ElementsAre;

class CentreTest : public testing::Test, public Owner {
 protected:
  CentreTest() {
    Clock::Use(&_clock);
    Screen::Open({"test", 1080, 1920, true});
    // Added before Start, so that the first events are heard too. They are noted as element and
    // value, for example "main open".
    ZephCenter::OnInteraction().Add({this, [this](ZephCenter*, const ZephCenterEventArgs& args) {
                                       _heard.push_back(args.Element + " " + args.Value);
                                     }});
    Start();
  }
  // Called again in the middle of a test, this stands for the login scene coming back.
  void Start() {
    Instantiate(Templates::Named("ZephCenter"));
    ZephCenter::Init(_player.queue, std::make_shared<ZephCenter::Segmentation>(),
                     std::make_shared<ZephCenter::CorePlayer>(), nullptr);
    Pass(0.1);
  }
  void Pass(double seconds) { support::Pass(_clock, seconds, 0.1); }
  // Until the server has answered.
  template <class Condition>
  bool Wait(const Condition& isSo) {
    return support::RunUntil(_clock, isSo, [this] {
      RunFrame();
      _player.queue.Update();
    });
  }
  static GameObject& Part(const char* path) { return *ZephCenter::Instance()->Object().Find(path); }
  static PrivacyManager& Privacy() { return ZephCenter::Instance()->Privacy(); }

  ManualClock _clock{Clock::UtcNow()};
  // The order of these members matters: the server must exist before the player, which is built
  // with its address, and both clock and server outlive the player.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  support::Player _player{_clock, _server.ApiUrl(), 1};
  std::vector<std::string> _heard;
};

TEST_F(CentreTest, TermsAreAcceptedOnceAndTheServerKeepsIt) {
  auto& addresses = platform::AddressOpener::Use<NotedAddresses>();
  std::vector<int> accepted;
  TermsWrapper& terms = ZephCenter::TermsOfService();
  EXPECT_FALSE(terms.HasBeenAccepted());
  EXPECT_TRUE(Privacy().IsNewUser());
  terms.Open(Language::SV, {this, [&](bool) { accepted.push_back(1); }});
  // Opening the terms a second time replaces the listener of the first, so that acceptance is told
  // to 2 alone. The centre also reports only one "main open" for both.
  terms.Open(Language::SV, {this, [&](bool) { accepted.push_back(2); }});
  Pass(1);
  EXPECT_TRUE(ZephCenter::IsOpen());
  EXPECT_EQ(Part("Screens/Terms/Safe/Panel/Read/Label").GetComponent<Text>()->Content, "Läs villkoren");

  Tap(Part("Screens/Terms/Safe/Panel/Read"));
  EXPECT_THAT(addresses.Opened, ElementsAre(testing::HasSubstr("/terms")));
  Tap(Part("Screens/Terms/Safe/Panel/Accept"));
  // The second tap must do nothing, or the listener would be told twice.
  Tap(Part("Screens/Terms/Safe/Panel/Accept"));
  EXPECT_THAT(accepted, ElementsAre(2));
  EXPECT_TRUE(terms.HasBeenAccepted());
  EXPECT_THAT(_heard, ElementsAre("main open", "terms_browser_page_from_popup open", "main close"));

  ASSERT_TRUE(Wait([&] {
    return _server.WithDatabase(
        [](server::Database& database) { return database.Value<int>("select 1 from accepted_terms where user = 1"); });
  }));
  // With the local memory gone, the acceptance can come back only through the settings the server
  // sends.
  Preferences::DeleteAll();  // as a logout does
  _player.queue.QueueRequest(connector::RequestSettings());
  EXPECT_TRUE(Wait([&] { return terms.HasBeenAccepted(); }));
}

TEST_F(CentreTest, ARefusedAcceptanceIsWithdrawn) {
  // Without its table the server cannot store the acceptance and fails each try.
  _server.WithDatabase([](server::Database& database) { database.Run("drop table accepted_terms"); });
  std::optional<PrivacyResponseModel> answer;
  Privacy().AcceptTermsOfService({this, [&](const PrivacyResponseModel& model) { answer = model; }});
  // The acceptance counts at once, before the server has answered, and is taken back when the
  // request is given up.
  EXPECT_TRUE(Privacy().HasAcceptedTermsOfService());
  for (int tries = 0; tries < 10 && !answer; ++tries) {  // it is given up once the server takes others meanwhile
    const auto event = _player.queue.QueueRequest(connector::RequestRegisterCustomEvent());
    ASSERT_TRUE(Wait([&] { return event.IsResolved(); }));
    // Skips the pause before the next try. The custom event sent in each round proves that the
    // server takes other requests.
    _player.queue.RetryNow();
  }
  ASSERT_TRUE(answer);
  EXPECT_FALSE(answer->Success());
  EXPECT_FALSE(answer->HasDataDumpStatus());
  EXPECT_FALSE(Privacy().HasAcceptedTermsOfService());
}

TEST_F(CentreTest, SettingsAskedForBeforeTheAcceptanceDontTakeItBack) {
  bool isAnswered = false, isHeard = false;
  Privacy().AcceptTermsOfService({this, [&](const PrivacyResponseModel&) { isAnswered = true; }});
  ASSERT_TRUE(Wait([&] { return isAnswered; }));
  // Puts the server back to where it had not heard of the acceptance. Its next settings then look
  // like ones put together earlier, and they must not overrule what the player has accepted since.
  _server.WithDatabase([](server::Database& database) { database.Run("delete from accepted_terms"); });  // as it was
  Privacy().OnServerSettingsReceived.Add({this, [&] { isHeard = true; }});
  _player.queue.QueueRequest(connector::RequestSettings());
  ASSERT_TRUE(Wait([&] { return isHeard; }));
  EXPECT_TRUE(Privacy().HasAcceptedTermsOfService());
}

TEST_F(CentreTest, WhatAPlayerAskedForIsNotKeptForTheNext) {
  Privacy().RequestDataDump("ada@example.org", {});
  Privacy().GetPrivacyRequestStatus({});
  ASSERT_TRUE(Wait([] { return Privacy().LatestDataRequestStatus().has_value(); }));
  EXPECT_EQ(Privacy().LatestDataRequestStatus()->DataDumpStatus()->email, "ada@example.org");
  // The status belongs to the player who asked, so a new start has to forget it.
  Start();  // the login scene, after a logout
  EXPECT_FALSE(Privacy().LatestDataRequestStatus());
}

TEST_F(CentreTest, TheAddressOfAnOldCopyStaysOutOfWhatIsBeingTyped) {
  _server.WithDatabase(
      [](server::Database& database) { database.Run("insert into data_copies values (1, 'old@example.org', 0)"); });
  ZephCenter::DataManagement().Open(Language::EN_US);
  Pass(1);
  Tap(Part("Screens/Data/Safe/Panel/Request"));
  auto& email = *Part("Screens/Data/RequestView/Panel/Email").GetComponent<InputTextElement>();
  // Typed before the status has come in. When it does, it brings the address of the earlier copy,
  // which must not replace the new one in the field.
  email.SetText("new@example.org");
  ASSERT_TRUE(Wait([] { return Privacy().LatestDataRequestStatus().has_value(); }));
  EXPECT_EQ(email.GetText(), "new@example.org");
  Pass(1);
  Tap(Part("Screens/Data/RequestView/Panel/Send"));
  // The status changes to the new address after sending, which shows that the field's text was
  // used for the request.
  EXPECT_TRUE(Wait([] { return Privacy().LatestDataRequestStatus()->DataDumpStatus()->email == "new@example.org"; }));
}

TEST_F(CentreTest, TheServersSettingsHoldUntilTheNext) {
  const auto ask = [this](const std::string& config) {
    _server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values ('CoreIdfaOptInConfig', ?)", config);
    });
    bool isHeard = false;
    // Drops the listener of the call before, which refers to a local variable that no longer
    // exists.
    Privacy().OnServerSettingsReceived.Clear();
    Privacy().OnServerSettingsReceived.Add({this, [&] { isHeard = true; }});
    _player.queue.QueueRequest(connector::RequestSettings());
    return Wait([&] { return isHeard; });
  };
  int unaccepted = 0;
  Privacy().OnTermsOfServiceNeedsAccepting.Add({this, [&] { ++unaccepted; }});
  ASSERT_TRUE(
      ask(R"({"enabled":true,"usePlate":true,"fanIdfaBypass":{"enabled":true,"maxIos":{"version":"15.1 x"}}})"));
  // These settings report the terms as not accepted, so the listener is called once.
  EXPECT_EQ(unaccepted, 1);
  EXPECT_TRUE(Privacy().HasIdfaOptInPopupEnabled());
  EXPECT_EQ(Privacy().IdfaPopupType(), IdfaPopupType::Plate);
  // What follows the number is ignored, so "15.1 x" is read as 15.1.
  EXPECT_EQ(Privacy().FanIdfaBypassMaxIosVersion(), Version(15, 1));

  // The version "new" cannot be read, and because of it the whole configuration is refused. Its
  // "enabled": false therefore has no effect and the earlier settings stay.
  ASSERT_TRUE(ask(R"({"enabled":false,"fanIdfaBypass":{"maxIos":{"version":"new"}}})"));
  EXPECT_TRUE(Privacy().HasIdfaOptInPopupEnabled());  // nothing of a broken configuration
  EXPECT_FALSE(Privacy().ShouldPresentTracking());
  EXPECT_TRUE(Privacy().HasConsented());
}

TEST_F(CentreTest, ItIsOpenAsLongAsOneOfItsScreens) {
  Screen::SetFrameRate(30);
  // The centre may change the frame rate and the drag threshold while open. Both are compared
  // after closing, so the values from before are set here.
  const int threshold = Input::DragThreshold();
  ZephCenter::Licenses().Open(Language::DE);
  ZephCenter::TermsOfService().Open(Language::DE);
  EXPECT_EQ(Screen::FrameRate(), 60);
  // One of two open screens is closed. The centre stays open at 60 frames until the licences close
  // too, and then goes back to 30.
  ZephCenter::TermsOfService().Close();
  EXPECT_TRUE(ZephCenter::IsOpen());
  EXPECT_EQ(Screen::FrameRate(), 60);
  Pass(0.5);
  Tap(Part("Screens/Licenses/Safe/Close"));
  EXPECT_FALSE(ZephCenter::IsOpen());
  EXPECT_EQ(Screen::FrameRate(), 30);
  EXPECT_EQ(Input::DragThreshold(), threshold);
  EXPECT_THAT(_heard, ElementsAre("main open", "main close"));

  Instantiate(Templates::Named("ZephCenter"));  // the login scene comes again
  Pass(0.2);
  // The centre already there is kept to one, so a second instance must have removed itself or the
  // first after a moment.
  EXPECT_EQ(World::Get().FindAll<ZephCenter>().size(), 1);
}

TEST_F(CentreTest, ConsentIsAskedForOnceAndKept) {
  ZephCenter& centre = *ZephCenter::Instance();
  std::vector<bool> attribution;
  int completed = 0;
  centre.ConsentEventSub().SubscribeToAttributionConsentChanged(
      {this, [&](bool isOn) { attribution.push_back(isOn); }});
  ZephCenter::OnConsentFlowCompleted().Add({this, [&] { ++completed; }});
  centre.StartCmp();
  Pass(1);
  EXPECT_TRUE(platform::ConsentManagement::Get().IsShowing());
  EXPECT_FALSE(centre.IsConsentFlowCompleted());

  // The dialog is a root object of its own and not a part of the centre, so it is looked up among
  // the roots. A missing dialog throws, which fails the test instead of going on with a null.
  const auto dialog = [](const char* path) -> GameObject& {
    for (GameObject* root : World::Get().Roots())
      if (root->Name == "ConsentDialog") return *root->Find("Fitted")->Find(path);
    throw std::runtime_error("no dialog");
  };
  Tap(dialog("Panel/Essential/Switch"));
  Tap(dialog("Panel/Attribution/Switch"));
  Tap(dialog("Panel/Save"));
  Pass(0.2);
  EXPECT_FALSE(platform::ConsentManagement::Get().IsShowing());
  EXPECT_TRUE(centre.IsConsentFlowCompleted());
  // Allowing it in the first dialog gives true, and denying it in the second adds false. Each
  // finished dialog also counts as a completed flow, which makes two.
  EXPECT_THAT(attribution, ElementsAre(true));

  centre.ConsentApi().ShowFirstLayer();  // from the settings
  Pass(1);
  Tap(dialog("Panel/Deny"));
  EXPECT_THAT(attribution, ElementsAre(true, false));
  EXPECT_EQ(completed, 2);

  // A newly made consent service stands for the next start of the game. It has to find the stored
  // choices and must not ask again.
  const auto nextStart = platform::ConsentManagement::Make()->Start().Get();
  EXPECT_FALSE(nextStart.shouldCollectConsent);
  EXPECT_EQ(nextStart.consents.size(), 2);
}

TEST_F(CentreTest, AnArticleUnfoldsWithItsRating) {
  ZephCenter::HelpCenter().Open(Language::EN_US);
  const ElementFactory factory(&ZephCenter::HelpCenter().ElementSource());
  GameObject& list = GameObject::Make("List", &ZephCenter::HelpCenter().Object());
  auto& article = *factory.AddElement<ArticleToggleElement>(list);
  auto& next = *factory.AddElement<TextElement>(list);
  EXPECT_EQ(typeid(next), typeid(TextElement));
  article.SetText("Lost coins");
  article.SetBodyText("Look again.");
  Pass(0.1);
  article.ToggleBody();
  Pass(0.1);
  // Body and rating are placed beside the article, not inside it: article 0, body 1, rating 2,
  // which moves the next element to 3.
  EXPECT_EQ(article.GetArticleBodyTextElement()->Object().SiblingIndex(), 1);
  EXPECT_EQ(next.Object().SiblingIndex(), 3);
  EXPECT_TRUE(article.GetArticleBodyRatingElement()->Object().IsActive());
  // With true the body is opened whatever its state, so here it stays open, and the opening is
  // reported a second time.
  article.ToggleBody(true);
  EXPECT_TRUE(article.IsActive);
  EXPECT_THAT(_heard, ElementsAre("main open", "article_lost_coins open", "article_lost_coins open"));

  TimeZone::Use("Asia/Tokyo");
  // Ratings carry the local wall time written as if it were UTC, which in Tokyo is nine hours
  // ahead. The clock stands still until Like, so the stored time can be compared exactly.
  const int64_t onTheWall = Clock::UtcNow().AddHours(9).EpochMilliseconds();
  article.GetArticleBodyRatingElement()->Like();
  const auto events = [&] {
    return _server.WithDatabase([&](server::Database& database) {
      return database.Value<int>("select count(*) from custom_events where name = 'HelpCenterRating' and time = ?",
                                 onTheWall);
    });
  };
  EXPECT_TRUE(Wait([&] { return events() == 1; }));
  article.HideBody();
  EXPECT_FALSE(article.GetArticleBodyTextElement()->Object().IsActive());
}

TEST_F(CentreTest, FootersStayOnceTheyShallStay) {
  auto& one = Instantiate(*Templates::Named("HelpFooter").GetComponent<FooterBarElement>());
  auto& other = Instantiate(*Templates::Named("HelpFooter").GetComponent<FooterBarElement>());
  // Showing one footer with true keeps the others from hiding as well, so the state is shared
  // between them. Showing it again without the argument lifts this.
  one.Show(true);
  other.Hide();
  EXPECT_TRUE(other.Object().IsActive());
  one.Show();
  other.Hide();
  EXPECT_FALSE(other.Object().IsActive());
}

TEST_F(CentreTest, APreloaderShownAgainStays) {
  Templates::Add("Preloader", ParseJson(R"({"PreloaderElement": {"text": "."}, "Text": {}})"));
  auto& preloader = *Instantiate(Templates::Named("Preloader")).GetComponent<PreloaderElement>();
  preloader.Show(PreloaderState::Error);
  Pass(3);
  // An error hides itself after a while. Showing the normal state three seconds in must cancel
  // that: six seconds after the error it is still there, although an error left alone is gone
  // after 5.2.
  preloader.Show();
  Pass(3);
  EXPECT_TRUE(preloader.Object().IsActive());
  preloader.Show(PreloaderState::Error);
  Pass(5.2);
  EXPECT_FALSE(preloader.Object().IsActive());
}

}  // namespace
}  // namespace vexmo::privacy
