/*
 * Checks what the game puts before the player unasked: permission prompts, rating requests, inbox
 * letters, gifts and notices, as well as the pushes that cause a refresh. Each test starts at home
 * in a whole game, sets up the conditions through server settings, skipped time or direct calls,
 * and then looks for the popup or its effect on balances and stored events. Many prompts depend on
 * what was asked or seen before, so the order of the calls within a test matters.
 */
#include <gmock/gmock.h>

#include "backend/HubModules.h"
#include "economy/currency/CurrencyManager.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/AppLinks.h"
#include "platform/PushMessaging.h"
#include "services/bus/Broadcaster.h"
#include "shell/inbox/ForcedInboxDisplayer.h"
#include "shell/inbox/InboxManager.h"
#include "shell/popups/FtueViewController.h"
#include "shell/push/PermissionsMethods.h"
#include "shell/push/PushMessagingModule.h"
#include "shell/push/PushOptInTracking.h"
#include "shell/push/PushService.h"
#include "shell/push/TopicNames.h"
#include "shell/rating/RateusPopupHelper.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using economy::CurrencyType;
using multiplayer::RefreshService;

class Prompts : public testing::Test {
 protected:
  void SetUp() override { game.Do("do begin-at-home"); }

  // Stores the text as it stands, so a test can also send settings of the wrong shape. The client
  // sees them only after the fetch that this waits for.
  void Configure(const std::string& key, const std::string& json) {
    game.server.WithCall(0, [&](server::Call& call) {
      call.database.Run("insert or replace into client_properties values (?, ?)", key, json);
    });
    support::Await(game, backend::FindModule<backend::CommonMethods>()->RequestGetSettings());
  }
  static int Balance(CurrencyType type) { return *economy::CurrencyManager::Instance()->GetBalance(type, true); }
  static bool HasPopup() { return ui::UISystem::Instance()->GetPopupDisplayer()->HasActiveViews(); }

  support::WholeGame game;
};

TEST_F(Prompts, AnInvitationArrivesByPush) {
  support::RefreshRooms(game);
  // No refresh is asked for after this, so the invitation has to reach the client by itself within
  // the wait.
  game.server.Steer({"do", "invite", "Grete"});
  EXPECT_TRUE(game.walk.WaitUntil(
      [] { return RefreshService::Instance().GetCurrentRefreshResult()->ReceivedInvites.size() == 1; }, 20));
}

TEST_F(Prompts, ALegacyPushRefreshesAfterItsDelayOncePermissionWasAsked) {
  Configure("GameBalance", R"({"LegacyPushRefreshDelayAndroid": 2, "LegacyPushForcesRefreshAndroid": true})");
  // Tells a refresh by the changed time of the last result. With a delay of 2 seconds nothing may
  // have happened after 1.5, and the result must be there after 3.
  const auto refreshes = [&](std::map<std::string, std::string> data) {
    const DateTime before = RefreshService::Instance().LastRefreshResult();
    platform::PushMessaging::Get().MessageReceived({.data = std::move(data)});
    game.Pass(1.5);
    EXPECT_EQ(RefreshService::Instance().LastRefreshResult(), before);
    game.Pass(1.5);
    return RefreshService::Instance().LastRefreshResult() != before;
  };
  // Lets earlier work settle first, because a refresh that ended during the measurement would be
  // taken for the push's own.
  game.Pass(2);
  EXPECT_FALSE(refreshes({{"type", "round"}}));
  // The same push did nothing before this call and refreshes after it. Pushes of another type,
  // with another key or without data still don't.
  PushMessagingModule::AskForPushPermission();
  EXPECT_TRUE(refreshes({{"type", "round"}}));
  EXPECT_FALSE(refreshes({{"type", "chat"}}));
  EXPECT_FALSE(refreshes({{"corvel.type", "other"}}));
  EXPECT_FALSE(refreshes({}));
}

TEST_F(Prompts, ThePushPopupComesInADuelAndNeverAgainOnceAccepted) {
  const auto& permissions = *PermissionsMethods::Instance();
  EXPECT_FALSE(permissions.TryAskForPushPermission(PushPermissionContext::HomeView, 0));  // no duel was played
  // The name holds markup on purpose. A word joiner after "<" makes it appear as plain text
  // instead of turning the rest bold.
  EXPECT_TRUE(permissions.TryAskForPushPermission(PushPermissionContext::ClassicDuel, 0.5, {}, "<b>Ben"));
  EXPECT_TRUE(
      game.RunUntil([&] { return game.Shows("Shall we tell you when <\u2060b>Ben has played and it's your turn?"); }));
  game.Do("tap \"Yes, please!\"");
  EXPECT_FALSE(permissions.TryAskForPushPermission(PushPermissionContext::ClassicDuel, 0));
  EXPECT_TRUE(game.walk.HasLogged("Asking for push permission"));
}

TEST_F(Prompts, TheTrackingPromptWaitsForItsDayRoundAndVersion) {
  const auto isAllowed = [](const char* context, int round) {
    // Doubled braces are fmt's way of writing single ones, so the members passed in end up inside
    // {"ClassicDuel": {...}}.
    const auto config = FromText<TrackingPermissionConfig>(fmt::format(R"({{"ClassicDuel": {{{}}}}})", context));
    return PermissionsMethods::CanShowTrackingPermissionPopup(TrackingPermissionContext::ClassicDuel, config, round);
  };
  // 71 hours are two full days and not yet three, which lets MinDaysSinceStart of 2 pass and holds
  // 3 back. A version that can't be read and a missing "Enabled" refuse as well.
  game.Do("skip 71 hours");
  EXPECT_TRUE(isAllowed(R"("Enabled": true, "MinDaysSinceStart": 2, "MinRoundIndex": 2, "MinAppVersion": "0.1")", 2));
  EXPECT_FALSE(isAllowed(R"("Enabled": true, "MinDaysSinceStart": 3)", 2));
  EXPECT_FALSE(isAllowed(R"("Enabled": true, "MinRoundIndex": 2)", 1));
  EXPECT_FALSE(isAllowed(R"("Enabled": true, "MinAppVersion": "99.0")", 2));
  EXPECT_FALSE(isAllowed(R"("Enabled": true, "MinAppVersion": "new")", 2));
  EXPECT_FALSE(isAllowed("", 2));
}

TEST_F(Prompts, ATopicThatWasSwitchedOffStaysOffAndIsReportedOnce) {
  // Makes a new handler from the folders each time, so it sees what was saved and not what the
  // running service remembers.
  const auto reload = [] {
    return TopicPushHandler(CountryLocalDataWrapper({Folders::Data(), Folders::Cache(), Folders::Assets()}));
  };
  const std::string topic = TopicNames::GetArenaCategoriesTopic();
  EXPECT_TRUE(reload().IsListeningToTopic(topic));
  PushOptInTracking::TrackPushSettings(1);
  PushService::Instance().Topics()->Unsubscribe(topic);
  EXPECT_FALSE(reload().IsListeningToTopic(topic));
  EXPECT_TRUE(reload().IsListeningToTopic(TopicNames::GetDailyQuizTopic()));

  // The first call reported the topic as on. Of these two only one may report it as off, which is
  // why the stored events must read "1,0" and not "1,0,0".
  PushOptInTracking::TrackPushSettings(1);
  PushOptInTracking::TrackPushSettings(1);
  game.Do(R"(wait 70
    expect row "select 1 where (select group_concat(variables ->> 'arenaEnabled') from custom_events where name = 'PushOptIn') = '1,0'")");
}

TEST_F(Prompts, ARatingIsAskedForAfterGoodPartiesOfOneDayAndThenNotForAWhile) {
  // Registers the round before asking, so the round just played already counts.
  const auto isAskedAfter = [](int place) {
    RateusPopupHelper::RegisterPartyRoundCompleted(place);
    return RateusPopupHelper::TryShowRateUsPopup(RateusGameMode::Party);
  };
  // Both calls run as long as the first gives false, so this stands for two won rounds, neither of
  // which may bring the prompt.
  EXPECT_FALSE(isAskedAfter(1) || isAskedAfter(1)) << "the first two days";
  game.Do("skip 3 days");
  EXPECT_FALSE(isAskedAfter(1)) << "the first of this day";
  // Fourth place doesn't bring the prompt, but third does, as the second good round of the day.
  EXPECT_FALSE(isAskedAfter(4));
  EXPECT_TRUE(isAskedAfter(3));
  // "Later" holds the prompt back for more than six days but no more than eight. After the back
  // key it is still held back at 59.
  game.Do("tap \"Later\"\nwait for no RateUsPopup\nskip 6 days");
  EXPECT_FALSE(isAskedAfter(1) || isAskedAfter(1));
  game.Do("skip 2 days");
  EXPECT_TRUE(isAskedAfter(1) || isAskedAfter(1));
  game.Do("wait 1\npress back\nwait for no RateUsPopup\nskip 59 days");
  EXPECT_FALSE(isAskedAfter(1) || isAskedAfter(1));
}

TEST_F(Prompts, TheNoticeOfNoInternetIsNotStacked) {
  ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  // One tap on "OK" must clear the screen; a second notice beneath the first would still be there.
  game.Do("wait for \"No internet\"\ntap \"OK\"\nwait 1");
  EXPECT_FALSE(HasPopup());
}

TEST_F(Prompts, TheReActivationLinkPaysOnce) {
  // Links wait for this event before they run, so without it the activation below would show no
  // gift.
  services::Broadcaster::Publish(multiplayer::GameStartCompleted());
  const int before = Balance(CurrencyType::Coins);
  platform::AppLinks::Get().Activated("vexmo://reactivation");
  game.Do("tap Gift/Panel/Play\ntap Gift/Panel/Play\nwait for no ReActivationPopup");
  EXPECT_EQ(Balance(CurrencyType::Coins), before + 150);
  platform::AppLinks::Get().Activated("vexmo://reactivation");
  game.Pass(1);
  EXPECT_FALSE(HasPopup());
}

TEST_F(Prompts, ThePartyWelcomePaysEvenWhenClosedByTheBackKey) {
  const int before = Balance(CurrencyType::Tickets);
  ui::UISystem::Instance()->ShowPopup<FtueViewController>();
  // The pause after closing leaves time for the tickets to arrive.
  game.Do("wait 1\npress back\nwait 5");
  EXPECT_GT(Balance(CurrencyType::Tickets), before);
}

std::string Message(int id, const std::string& members) {
  Json message = ParseJson(fmt::format(
      R"({{"MessageID": {0}, "Type": "info", "Translations": [{{"Locale": "en_GB", "Title": "Letter {0}"}}]}})", id));
  // Members given by the caller replace those of the plain letter or add to them; an empty text
  // makes "{}" and changes nothing.
  message.update(ParseJson("{" + members + "}"));
  return JsonText(message);
}

TEST_F(Prompts, TheInboxHoldsWhatIsMeantForThisPlayerNow) {
  // An end equal to the start counts as no end. Audience 1 alone leaves this player out, while 1
  // and 2 together take the player in.
  const std::pair<const char*, bool> cases[] = {
      {"", true},
      {R"("Type": "offer")", false},
      {R"("Date": "01/01/2999 00:00:00")", false},
      {R"("Date": "01/01/2020 00:00:00", "EndDate": "01/02/2020 00:00:00")", false},
      {R"("Date": "01/01/2020 00:00:00", "EndDate": "01/01/2020 00:00:00")", true},
      {R"("TargetAudience": [1])", false},
      {R"("TargetAudience": [1, 2])", true},
      {R"("MinVersion": "99.0")", false},
      {R"("MinVersion": "0.1")", true},
      {R"("MinVersion": "soon")", false},
      {R"("Translations": [{"Locale": "sv_SE"}])", false},
      {R"("Translations": 7)", false}};
  for (const auto& [members, isShown] : cases) {
    // The second letter is always in order, so the count is 2 or 1. It also shows that a malformed
    // letter, such as one with "Translations": 7, doesn't take its neighbours with it.
    Configure("InboxConfig", fmt::format(R"({{"Messages": [{}, {}]}})", Message(1, members), Message(2, "")));
    EXPECT_EQ(InboxManager::Instance()->GetUnreadMessagesAmount(), isShown ? 2 : 1) << members;
  }
}

TEST_F(Prompts, ForcedMessagesShowOnceEachTheOldestFirstAlsoWithoutTheirPicture) {
  // Letter 2 has the older date and so comes before Letter 1, against their order in the list.
  // Letter 3 isn't forced and must not appear at all.
  Configure("InboxConfig",
            fmt::format(R"({{"Messages": [{}, {}, {}]}})",
                        Message(1, R"("ForceShow": true, "Date": "02/01/2020 00:00:00", "ImageUrl": "no address")"),
                        Message(2, R"("ForceShow": true, "Date": "01/01/2020 00:00:00")"), Message(3, "")));
  auto& displayer = GameObject::Make("Displayer").AddComponent<ForcedInboxDisplayer>();
  for (const std::string title : {"Letter 2", "Letter 1"}) {
    // The callback must stay unused, since Letter 1's address can't be loaded and Letter 2 has
    // none.
    displayer.TryShowForcedPopup([](int) { ADD_FAILURE() << "a picture that never came"; });
    game.Do("wait for \"" + title + "\"\ntap \"Close\"\nwait for no InboxPopup");
  }
  displayer.TryShowForcedPopup({});
  EXPECT_FALSE(HasPopup());
}

}  // namespace

}  // namespace vexmo::shell
