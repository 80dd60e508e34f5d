/*
 * Drives the help centre, the player's data page, the tracking prompt and the support chat. Most
 * tests start from the home screen of a whole game, give the player's steps to game.Do as short
 * scripts, and then look at ZephCenter, at what a fake phone or address opener noted, or at the
 * server's custom_events. Fakes and settings are put in place before the call that uses them. The
 * last two tests need no game.
 */
#include <httplib.h>

#include <thread>

#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/navigation/NavigationController.h"
#include "privacy/requests/RequestManager.h"
#include "privacy/texts/Localisation.h"
#include "tests/privacy/NotedAddresses.h"
#include "tests/support/WholeGame.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::privacy {
namespace {

using platform::AuthorizationStatus;
using testing::ElementsAre;
using testing::HasSubstr;

// A phone that hasn't asked about tracking yet.
struct AskingPhone : platform::TrackingPermission {
  AuthorizationStatus status = AuthorizationStatus::NotDetermined;
  // Questions wait here until a test answers one, so it can count them and see the prompt while
  // the phone's own dialog would be open.
  std::vector<Action<AuthorizationStatus>> questions;

  AuthorizationStatus GetStatus() override { return status; }
  void Request(Action<AuthorizationStatus> answered) override { questions.push_back(std::move(answered)); }
};

class HelpTest : public testing::Test {
 protected:
  HelpTest() { game.Do("do begin-at-home"); }

  // Waits for a result to show, so the caller can look at the footer straight away.
  void Search(const std::string& text, const std::string& found) {
    game.Do(fmt::format("tap Search/Box\ntype \"{}\"\npress enter\nwait for \"{}\"", text, found));
  }
  static bool IsFooterShown() { return ZephCenter::HelpCenter().Navigation()->FooterBar().Object().IsActive(); }
  // Events reach the server some time after they are sent, hence the polling.
  bool WasTracked(const std::string& name) {
    return game.RunUntil([&] {
      return game.server.WithDatabase([&](server::Database& database) {
        return database.Value<int>("select 1 from custom_events where name = ?", name).has_value();
      });
    });
  }

  support::WholeGame game;
};

TEST_F(HelpTest, TheWayToTheSupportShowsAfterPoorSearchesAndStaysAfterEnough) {
  // Kept low so that a few searches are enough. After the second search and its repeat the footer
  // still goes away with the back key; after the next search it stays.
  ZephCenterSettings::Instance().MinSearchAttemptsToShowFooter = 3;
  ZephCenter::HelpCenter().Open(Language::TR, {});  // which has no articles
  game.Do("wait for \"Playing\"");
  EXPECT_EQ(Localisation::GetCurrentLanguage(), Language::EN_US);

  Search("round", "How does a duel work?");
  EXPECT_FALSE(IsFooterShown());
  game.Do("press back\nwait for \"Playing\"");
  Search("frames🙂", "How do I change my avatar?");
  EXPECT_TRUE(IsFooterShown());
  game.Do("press enter\npress back\nwait for \"Playing\"");
  EXPECT_FALSE(IsFooterShown());
  Search("round", "How does a duel work?");
  game.Do("press back\nwait for \"Playing\"");
  EXPECT_TRUE(IsFooterShown());

  game.Do("press back\nwait 1");
  EXPECT_FALSE(ZephCenter::IsOpen());
  EXPECT_FALSE(ui::UISystem::Instance()->GetPopupDisplayer()->HasActiveViews());
}

TEST_F(HelpTest, AMalformedArticleIsLeftOutAndTheOthersStay) {
  httplib::Server service;
  service.Get("/sections/1/articles.json", [](const httplib::Request&, httplib::Response& response) {
    // Of the four entries only the second will do: the first has a list for its id, the third has
    // no title and the last isn't an object.
    response.set_content(R"({"articles": [{"id": [], "title": "Bad"}, {"id": 2, "title": "Good"}, {"id": 3}, 4]})",
                         "application/json");
  });
  // With one request per connection no idle connection keeps the server busy when it is to stop.
  service.set_keep_alive_max_count(1);
  // Bound before the thread starts, so the port is known when the address is written to the
  // settings.
  const std::string address = fmt::format("http://127.0.0.1:{}/", service.bind_to_any_port("127.0.0.1"));
  std::thread listener([&] { service.listen_after_bind(); });
  // The fields have different types. if constexpr keeps the assignment from being compiled for
  // those that aren't strings.
  ForEachField<ZephCenterSettings>([&](const auto& field) {
    if constexpr (std::is_same_v<decltype(ZephCenterSettings::Instance().*field.member), std::string&>)
      if (field.name == std::string_view("helpCenter")) ZephCenterSettings::Instance().*field.member = address;
  });

  const auto answer = RequestManager::Instance().GetArticles(1);
  game.RunUntil([&] { return answer.State() != FutureState::Pending; });
  // listen_after_bind returns only after stop, so join must come second. Both come before the
  // assertion, because leaving the test with a joinable thread would end the program.
  service.stop();
  listener.join();
  ASSERT_EQ(answer.State(), FutureState::Success);
  EXPECT_THAT(answer.Value().articles, ElementsAre(testing::Field(&ArticleModel::title, "Good")));
}

TEST_F(HelpTest, ALogoutClosesThePlayersPagesAndTheSupport) {
  auto& addresses = platform::AddressOpener::Use<NotedAddresses>();
  ISupportChatApi& support = ZephCenter::Instance()->SupportChatApi();
  // Whatever player_id says, the address must carry the game's own user id, here right after an
  // escaped space.
  support.ContactSupport({{"player_id", {{"type", "number"}, {"value", "somebody"}}}});
  EXPECT_THAT(addresses.Opened, ElementsAre(HasSubstr(fmt::format("%20{}%0", game.UserId()))));
  ZephCenter::DataManagement().Open(Language::EN_US);
  game.Do("tap \"Delete my data\"\ntap RemoveView/Panel/Remove\nwait for ConfirmView\nlogout\nwait 3");
  EXPECT_FALSE(ZephCenter::IsOpen());
  // Opened again, the page must begin afresh and not at the confirmation that the logout
  // interrupted.
  ZephCenter::DataManagement().Open(Language::EN_US);
  game.Pass(0.1);
  EXPECT_FALSE(game.Shows("Are you sure?"));
  ZephCenter::DataManagement().Close();
  // Nobody is logged in now, so nothing is opened and the count stays at one.
  support.ContactSupport({});
  EXPECT_EQ(addresses.Opened.size(), 1u);
}

TEST_F(HelpTest, EachKindOfTrackingPromptAsksThePhoneOnceAndCloses) {
  game.Do("size 1080x1920");
  TrackingWrapper& prompt = ZephCenter::Tracking();
  std::vector<AuthorizationStatus> answers;
  const auto note = [&](AuthorizationStatus status) { answers.push_back(status); };
  // Before a phone that can be asked is in place, TryOpen opens nothing and answers Authorized at
  // once.
  EXPECT_FALSE(prompt.TryOpen(Language::EN_US, note));
  EXPECT_THAT(answers, ElementsAre(AuthorizationStatus::Authorized));

  // An empty title marks the kind without a page of its own: ZephCenter stays closed and the phone
  // is asked directly.
  const std::tuple<int, const char*, const char*> kinds[] = {{0, "It's your choice", "IdfaLumePlateShow"},
                                                             {7, "Ads that suit you", "IdfaLumeShow"},
                                                             {2, "", "IdfaNativeDeny"}};
  for (const auto& [type, title, event] : kinds) {
    auto& phone = platform::TrackingPermission::Use<AskingPhone>();
    answers.clear();
    Preferences::SetInt("CoreIdfaOptInConfig_IdfaPopupType", type);
    prompt.Open(Language::EN_US, note);
    game.Pass(0.1);
    EXPECT_EQ(ZephCenter::IsOpen(), *title != 0);
    EXPECT_TRUE(!*title || game.Shows(title)) << title;
    // The second tap mustn't put a second question to the phone.
    if (game.Shows("OK")) game.Do("tap \"OK\"\ntap \"OK\"");
    ASSERT_EQ(phone.questions.size(), 1u);
    // The phone's answer, not the tap on OK, is what reaches the caller and closes the prompt.
    phone.questions[0](AuthorizationStatus::Denied);
    EXPECT_THAT(answers, ElementsAre(AuthorizationStatus::Denied));
    EXPECT_FALSE(ZephCenter::IsOpen());
    EXPECT_TRUE(WasTracked(event)) << event;
  }
}

TEST(TrackingPrompt, TakesTheServersTextsAndColoursWhereTheyWillDo) {
  const auto config = FromText<IdfaOptInConfig>(R"({"logo": {"color": "nonsense"}, "title": {"localisation": [
      {"language": "en-us", "value": "Hello"}, {"language": "sv", "value": "Hej"}, {"language": "nb-NO", "value": "Hei"}]}})",
                                                "config");
  EXPECT_EQ(config.title.GetText(Language::SV, Language::EN_US, "ok"), "Hej");
  // "nb-NO" counts as NO. German isn't in the list, so the next line gets the text of the second
  // language, "Hello".
  EXPECT_EQ(config.title.GetText(Language::NO, Language::EN_US, "ok"), "Hei");
  EXPECT_EQ(config.title.GetText(Language::DE, Language::EN_US, "ok"), "Hello");
  // The config says nothing about buttonOk, so the text comes from the key "ok".
  EXPECT_EQ(config.buttonOk.GetText(Language::DE, Language::EN_US, "ok"), "OK");
  // An unreadable colour turns grey, while one that isn't given at all takes the element's
  // default, pink for the title.
  EXPECT_EQ(ColourText(config.logo.GetColor()), "#808080FF");
  EXPECT_EQ(ColourText(config.title.GetColor()), ColourText(ui::ZephPalette::Pink));
}

TEST(SupportChat, OffersPayersTheSupportSooner) {
  struct Tags : ISegmentationPersistedDataAdapter {
    std::vector<std::string> tags;
    bool AnyTagEndsWith(std::string_view end) const override {
      return std::ranges::any_of(tags, [end](const std::string& tag) { return tag.ends_with(end); });
    }
  } player;
  // Tags are matched by their ending, so "big_payer" counts as a payer. Someone who both pays and
  // subscribes gets one joined tag, not two.
  const std::tuple<std::vector<std::string>, const char*, const char*> cases[] = {
      {{}, "ps_none", "AFTER_MARKING_ANSWER_UNHELPFUL"},
      {{"big_payer"}, "ps_payer", "AFTER_VIEWING_FAQS"},
      {{"old_subscriber"}, "ps_subscriber", "AFTER_VIEWING_FAQS"},
      {{"big_payer", "old_subscriber"}, "ps_payer_subscriber", "AFTER_VIEWING_FAQS"}};
  for (const auto& [tags, tag, mode] : cases) {
    player.tags = tags;
    const Json told = SupportChatSettings().ConversationConfiguration(&player, 7, {});
    EXPECT_EQ(told["tags"], Json::array({tag}));
    EXPECT_EQ(told["enableContactUs"], mode);
  }
}

}  // namespace
}  // namespace vexmo::privacy
