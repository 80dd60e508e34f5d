/*
 * Drives the home page of a whole game with a server beside it: the order and lifetime of duels,
 * the cost of rebuilding the list, the screen reader, news and event popups. Tests change the
 * server's data, bring the client up to date by a refresh or a fetch of settings, and then read
 * the page's model or its visible texts. Waiting times are crossed by skipping the clock to either
 * side of a limit. The Announcements fixture builds on Home and also asks the popup service
 * directly whether one popup is due.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/Device.h"
#include "platform/ScreenReader.h"
#include "services/time/CommonHelper.h"
#include "shell/announcements/EventPopupService.h"
#include "shell/home/HomeViewController.h"
#include "shell/startup/StartupPopupManager.h"
#include "tests/support/Await.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Home : public testing::Test {
 protected:
  Home() { game.Do("do begin-at-home"); }

  static HomeViewController& Page() { return *World::Get().Find<HomeViewController>(); }
  // The pointer to member picks the section, so one helper reads any of the lists in ClassicGames
  // in the order in which they are held.
  static std::vector<std::string> Names(GameList ClassicGames::*section) {
    std::vector<std::string> names;
    for (const auto& duel : Page().Scroller().Games().*section) names.push_back(duel->HeaderText);
    return names;
  }
  // Counts from the server's clock, so it stays right after a skip; negative minutes give a date
  // in the past.
  static std::string DateIn(double minutes) {
    return services::CommonHelper::GetCurrentServerTime().AddMinutes(minutes).ToString();
  }

  void Refresh() {
    game.Pass(0.5);  // a push may have begun one
    support::RefreshRooms(game);
    game.Pass(0.5);
  }
  // Changing the row alone leaves the client with its old settings, so this also fetches them and
  // waits for the answer.
  void Configure(const std::string& key, const Json& value) {
    game.server.WithCall(0, [&](server::Call& call) {
      call.database.Run("insert or replace into client_properties values (?, ?)", key, JsonText(value));
    });
    support::Await(game, backend::FindModule<backend::CommonMethods>()->RequestGetSettings());
  }

  support::WholeGame game;
};

TEST(HomeBubbles, KeepTheirSizeWhileTheGameSleeps) {
  ManualClock clock;
  Clock::Use(&clock);
  const GameObject& bubble = Instantiate(Templates::Named("HomeBubble"));
  // Ordinary frames alternate with gaps of one day and of nearly three. An animation that took the
  // whole gap as one step could throw the scale far out of the range from 0.65 to 1.35.
  for (const double seconds : {0.02, 86'400., 0.02, 250'000.}) {
    clock.Advance(seconds);
    RunFrame();
    EXPECT_NEAR(bubble.Transform.Scale.x, 1, 0.35);
  }
}

// Each skipped hour sets the duels apart in time. Grete moved before Kwame, so she has waited
// longer and leads; Hiro_T invited after Saoirse, so he leads among the invitations. Eilidh's
// declined one must show neither as sent nor as completed.
TEST_F(Home, TheDuelThatHasWaitedLongestComesFirstAndElsewhereTheNewest) {
  for (const char* name : {"Grete", "Kwame"})
    game.Do(fmt::format("server do invite \"guest#1\" {0}\nserver do move {0} 2 \"guest#1\"\nskip 1 hours", name));
  for (const char* name : {"Saoirse", "Hiro_T"}) game.Do(fmt::format("server do invite {}\nskip 1 hours", name));
  game.Do("server do invite \"guest#1\" Eilidh\nserver do decline Eilidh \"guest#1\"");
  Refresh();

  EXPECT_THAT(Names(&ClassicGames::MyTurn), ElementsAre("Grete", "Kwame"));
  EXPECT_THAT(Names(&ClassicGames::ReceivedInvites), ElementsAre("Hiro_T", "Saoirse"));
  EXPECT_THAT(Names(&ClassicGames::SentInvites), IsEmpty());
  EXPECT_THAT(Names(&ClassicGames::Completed), IsEmpty());
  game.Do("scroll Duels up to \"0 - 0\"");
  EXPECT_TRUE(game.Shows("0 - 0"));  // their two points are for a round that the player hasn't seen
  EXPECT_FALSE(game.Shows("0 - 2"));
}

TEST_F(Home, FinishedDuelsLeaveByThemselvesOrWhenCleared) {
  // The player has to move before the other resigns, which leaves a finished duel that both took
  // part in.
  const auto finishWith = [&](const char* name) {
    game.Do(fmt::format("server do invite {0}\nserver do move \"guest#1\" 1 {0}\nserver do resign {0}", name));
    Refresh();
  };
  finishWith("Grete");
  game.Do("skip 6 days");  // whoever plays once a week sees how it ended
  Refresh();
  EXPECT_THAT(Names(&ClassicGames::Completed), ElementsAre("Grete"));

  // Grete's duel is now eight days old and gone, so the limit lies between six and eight days.
  game.Do("skip 2 days");
  finishWith("Kwame");
  EXPECT_THAT(Names(&ClassicGames::Completed), ElementsAre("Kwame"));

  Page().Scroller().DismissCompletedGames();
  // The restart shows that the dismissal was kept and not merely applied to the list on screen.
  game.Do("restart\ndo arrive");
  EXPECT_FALSE(Page().Scroller().Games().Any());
}

TEST_F(Home, ManyChangesCostOneRebuild) {
  int rebuilds = 0;
  Page().Scroller().OnContentUpdated.Add([&] { ++rebuilds; });
  // All five changes fall before the next frame, so they must be gathered into one rebuild.
  for (int change = 0; change < 5; ++change) services::StateVersion::Raise();
  game.Pass(0.1);
  EXPECT_EQ(rebuilds, 1);
  game.Pass(60);
  EXPECT_LT(rebuilds, 8) << "what it shows or saves by itself is no reason for another";
}

TEST_F(Home, ARefreshLeavesTheTopRowUncovered) {
  const CanvasGroup& backdrop = *Page().Object().Find("Backdrop")->GetComponent<CanvasGroup>();
  game.Pass(2);
  // The flag is set on a copy, because changing the model that the scroller already holds would
  // hide the difference between old and new.
  const auto refreshing = std::make_shared<HomeViewModel>(*Page().Scroller().GetModel());
  refreshing->IsRefreshing = true;
  Page().SetEnabled(false);  // so that the refresh lasts
  Page().Scroller().Init(refreshing);
  // Checked at each of 20 steps, 0.6 seconds in all, since a backdrop that faded in and out again
  // would escape a single look at the end.
  for (int step = 0; step < 20; ++step) {
    game.Pass(0.03);
    ASSERT_EQ(backdrop.Alpha, 0) << step;
  }
}

TEST_F(Home, SwitchingTheReaderOnStartsOverAndItsArrivalIsQuiet) {
  game.Do("arrivals on\nserver do invite Kwame \"guest#1\"");
  // Switching the reader on leads back to the choice of player, so the guest has to be picked
  // again before the home page can be checked. Kwame's earlier invitation gives the reader a row
  // to read out.
  platform::ScreenReader::Get().SetEnabled(true);
  game.Do("wait for \"Who's playing?\"\nwait 0.6\ntap \"guest#1\"\nwait for HomeView\nwait 3");
  game.Do("expect \"New game\"\nexpect no Host\nexpect no \"Classic duel\"");
  EXPECT_TRUE(platform::ScreenReader::Get().IsActive());
  game.Do("listen until \"Kwame\"\nlisten until \"Coins: 200\"");
  game.Do("tap \"New game\"\nwait for \"Random opponent\"\nexpect no NewGameEventCell");
  game.Do("tap \"Challenge a friend\"\nwait 1\nlisten until \"Search for a username\"\npress enter\ntype \"Kwame\"");
  game.Do("press enter\nlisten until \"Accept\"");
}

TEST_F(Home, WhoeverOpensTheMenuAgainChoosesAnew) {
  game.Do("tap \"New game\"\nwait 1\ndrag Modes/List down 800\ntap NewGameSpecialQuizCell/Card/Play");
  // Shows the menu a second time after a quiz was chosen in it. Going back must then end at the
  // home page; had the earlier choice been kept, SpecialQuizzesView would open.
  ui::UISystem::Instance()->ShowPopup(Templates::Named("NewGamePopup").GetComponent<ui::UIViewController>());
  game.Do("wait 2\npress back\nwait for no NewGamePopup\nwait 2\nexpect HomeView\nexpect no SpecialQuizzesView");
}

TEST_F(Home, NewsGoesByVersionDateAndLocale) {
  // News must be newer than this version but not beyond the app's own. A fourth part doesn't count
  // against the app, so its version with ".7" added is still due.
  Assets::Named<account::VexmoPersistedUserState>("PrivateState").UserDataState().SetLastSeenNewsVersion("1.2.0");
  const std::pair<Json, bool> cases[] = {{{{"Version", "1.2.0.1"}}, true},
                                         {{{"Version", "1.2.0"}}, false},
                                         {{{"Version", platform::Device::Get().AppVersion() + ".7"}}, true},
                                         {{{"Version", "99.0.0"}}, false},
                                         {{{"Version", "soon"}}, false},
                                         {{{"Locales", {"en_US"}}}, false},
                                         {{{"StartDate", DateIn(5)}}, false},
                                         {{{"EndDate", DateIn(-5)}}, false},
                                         {{{"StartDate", "some day"}, {"EndDate", DateIn(5)}}, true}};
  for (const auto& [change, isDue] : cases) {
    // Unchanged, this message is due, so each case tests just the members it replaces. An
    // unreadable version holds the news back, whereas an unreadable start date counts as none.
    Json message = {{"Version", "1.3.0"}, {"Locales", {"en_GB"}}};
    message.update(change);
    const NewsPopupConfig config{{FromText<NewsMessage>(JsonText(message))}};
    EXPECT_EQ(Page().GetComponent<StartupPopupManager>()->GetActiveNewsMessage(config) != nullptr, isDue) << change;
  }
}

class Announcements : public Home {
 protected:
  static Json With(const Json& change) {
    Json popup =
        ParseJson(R"({"Enabled": true, "ID": "a", "MinVersion": "1.0.0", "BackgroundImage": "solo", "EventID": "7",
                               "PopupRepeatInfo": {"MinutesBetweenViews": 60, "TimesToRepeat": 2},
                               "LocalizedMessages": [{"Locale": "en_GB", "Title": "Look!", "ButtonText": "Go"}]})");
    // Replaces whole members at the top level. A change to PopupRepeatInfo must therefore give
    // both of its numbers again, or the missing one is lost.
    popup.update(change);
    return popup;
  }
  // Puts the popup straight to the service, without the server; Announce takes the longer way
  // through the settings.
  bool IsDue(const Json& change = Json::object()) const {
    return service.ValidStartupEventPopup(FromText<EventPopupData>(JsonText(With(change))));
  }
  void Announce(const Json& change) {
    Configure("EventPopupConfig", {{"Enabled", true}, {"Events", Json::array({With(change)})}});
  }

  EventPopupService& service = EventPopupService::Instance();
};

TEST_F(Announcements, EachRuleCanHoldOneBack) {
  // Shows first that the unchanged popup passes inside its dates, without which the refusals below
  // would prove nothing.
  EXPECT_TRUE(IsDue({{"StartDate", DateIn(-5)}, {"EndDate", DateIn(5)}}));
  // An empty BackgroundImage is refused here because no BackgroundURL takes its place. The last
  // one is refused because its trigger tag hasn't been seen.
  const Json changes[] = {{{"Enabled", false}},
                          {{"MinVersion", ""}},
                          {{"MinVersion", "1.100.0"}},
                          {{"BackgroundImage", ""}},
                          {{"PopupRepeatInfo", nullptr}},
                          {{"StartDate", DateIn(5)}},
                          {{"EndDate", DateIn(-5)}},
                          {{"LocalizedMessages", Json::array()}},
                          {{"PopupTriggerInfo", {{"Tag", "DailyQuiz"}}}}};
  for (const Json& change : changes) EXPECT_FALSE(IsDue(change)) << change;
  // Matches the "EventID" of the popup, not its "ID".
  service.RegisterEventAsCompleted("7");
  EXPECT_FALSE(IsDue());
}

TEST_F(Announcements, TheyKeepTheirPace) {
  // Due only once 30 minutes have passed since the tag was seen, and no more after the popup's
  // first view, even when the 60 minutes between views are over.
  const Json once = {{"PopupOnceInfo", {{"Tag", "DailyQuiz"}, {"MinutesSinceSeenTag", 30}}}};
  service.RegisterTagAsSeen("DailyQuiz");
  EXPECT_FALSE(IsDue(once));
  game.Do("skip 31 minutes");
  EXPECT_TRUE(IsDue(once));

  service.RegisterPopupAsSeen("a", false);
  EXPECT_FALSE(IsDue());
  game.Do("skip 61 minutes");
  EXPECT_TRUE(IsDue());
  EXPECT_FALSE(IsDue(once));

  // This second view uses up TimesToRepeat of 2, so waiting no longer helps. With -1 the same
  // history leaves the popup due, as there is no limit to the count.
  service.RegisterPopupAsSeen("a", true);
  game.Do("skip 61 minutes");
  EXPECT_FALSE(IsDue());
  EXPECT_TRUE(IsDue({{"PopupRepeatInfo", {{"MinutesBetweenViews", 60}, {"TimesToRepeat", -1}}}}));
}

TEST_F(Announcements, ATagBringsItsOwnUpAndAnEventThatIsOverSaysSo) {
  // 1501.5 minutes are one day, one hour and 1.5 minutes, shown as "1d 1h 1m". The extra half
  // minute gives the popup time to appear before the text changes.
  Announce(
      {{"PopupTriggerInfo", {{"Tag", "LastPlayedSolo"}}}, {"ViewName", "event"}, {"CountdownEndDate", DateIn(1501.5)}});
  service.RegisterTagAsSeen("LastPlayedSolo");
  game.Do("wait for \"1d\u00a01h\u00a01m\"\ntap \"Go\"\nwait for SomethingWentWrongPopup\ntap \"Try again\"\nwait 1");
  EXPECT_EQ(ui::UISystem::Instance()->GetCurrentTag(), "HomeView");
}

TEST_F(Announcements, OneWhosePictureFailsStillLeadsToItsPage) {
  // With a URL given, the empty image no longer holds the popup back. The server has no such
  // picture, and the button must work all the same.
  Announce(
      {{"BackgroundImage", ""}, {"BackgroundURL", game.server.ApiUrl() + "/no-such.png"}, {"ViewName", "ShopView"}});
  ASSERT_TRUE(service.TryShowStartupEventPopup());
  game.Do("tap \"Go\"\nwait 1");
  EXPECT_EQ(ui::UISystem::Instance()->GetCurrentTag(), "ShopView");
}

}  // namespace

}  // namespace vexmo::shell
