/*
 * Checks which reminders the game leaves with the device when the player goes away, and which
 * notices it shows while the player is there. NotedReminders takes the place of the device's
 * notifications and records titles, texts and hours until they are due. Pausing the world makes
 * the game schedule them and resuming makes it cancel them, so a test has to look in between.
 * Expected hours are worked out from the game's own timers and compared with a small tolerance.
 * The tests for TurnNotice work on the screen alone.
 */
#include <gmock/gmock.h>

#include "account/LocalPlayer.h"
#include "economy/rewards/EntryFee.h"
#include "engine/objects/World.h"
#include "events/energy/EnergyController.h"
#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "platform/LocalNotifications.h"
#include "shell/reminders/VexmoLocalNotificationsManager.h"
#include "solo/single/SingleModeService.h"
#include "tests/support/WholeGame.h"

namespace vexmo::shell {
namespace {

using testing::Contains;
using testing::DoubleNear;
using testing::Key;
using testing::Pair;

struct NotedReminders : platform::LocalNotifications {
  void RequestPermission() override {}
  void RegisterChannel(const platform::NotificationChannel&) override {}
  void Schedule(const platform::LocalNotification& reminder, const std::string&) override {
    // Keeps the distance from now in hours, not the date, so tests can compare it with remaining
    // times. A multimap keeps a reminder that was scheduled twice visible as two.
    hoursByTitle.emplace(reminder.title, (reminder.fireTime - Clock::UtcNow()).TotalHours());
    textByTitle[reminder.title] = reminder.text;
  }
  // Leaves the texts alone, so textByTitle may still hold reminders that have been cancelled.
  void CancelAll() override { hoursByTitle.clear(); }

  std::multimap<std::string, double> hoursByTitle;
  std::map<std::string, std::string> textByTitle;
};

class RemindersTest : public testing::Test {
 protected:
  // Switches the player's consent on, then goes away and comes back. The list is copied before the
  // return because resuming empties it.
  std::multimap<std::string, double> WhileAway() {
    account::PrivateState().Settings().pushNotificationsEnabled = true;
    World::Get().Pause(true);
    const auto scheduled = _device.hoursByTitle;
    World::Get().Pause(false);
    EXPECT_TRUE(_device.hoursByTitle.empty());
    return scheduled;
  }

  support::WholeGame _game;
  // Declared after the game, and so put in place only once the game has been built.
  NotedReminders& _device = platform::LocalNotifications::Use<NotedReminders>();
};

TEST_F(RemindersTest, AnEventThatThePlayerIsInIsAnnouncedHalfADayBeforeItsEndAlsoAfterALogout) {
  _game.Do("do begin-at-home-as Ada");
  const auto ofTheMap = Key("Solo ends soon!");  // which everybody is on
  EXPECT_THAT(WhileAway(), testing::ElementsAre(ofTheMap));
  _game.Do("do open-event Quickfire\nwait 3\npress back\nwait for \"New game\"");
  for (const char* arrival : {"wait 1", "logout\ntap \"Ada\"\ndo arrive"}) {
    _game.Do(arrival);
    std::vector<testing::Matcher<std::pair<const std::string, double>>> expected;
    // The rooms may arrive some time after the login, so this polls. Reminders are added only in
    // the round that finds a room, which also ends the polling, so none is added twice.
    ASSERT_TRUE(_game.RunUntil([&] {
      for (const auto& event : events::VexmoEventMethods::Instance().GetEvents())
        if (event->RoomIsSet())
          expected.push_back(Pair("Quickfire ends soon!", DoubleNear(event->GetRemaining().TotalHours() - 12, 0.01)));
      return !expected.empty();
    }));
    expected.push_back(ofTheMap);
    EXPECT_THAT(WhileAway(), testing::UnorderedElementsAreArray(expected)) << arrival;
  }
}

TEST_F(RemindersTest, NobodyIsTroubledWhoDidNotAgree) {
  _game.Do("do begin-at-home\ndo open-event Quickfire\nwait 3\npress back\nwait for \"New game\"");
  EXPECT_FALSE(WhileAway().empty());
  // WhileAway would switch the consent on again, hence the pause by hand from here on.
  account::PrivateState().Settings().pushNotificationsEnabled = false;
  World::Get().Pause(true);
  EXPECT_TRUE(_device.hoursByTitle.empty());
  World::Get().Pause(false);
}

TEST_F(RemindersTest, ADuelThatBeginsToWaitMeanwhileIsToldAtOnce) {
  // Grete's invitation and the player's move leave the turn with Grete, so there is nothing to
  // tell when the pause begins.
  _game.Do("do begin-at-home\nserver do invite Grete \"guest#1\"\nserver do move \"guest#1\" 3 Grete\nwait 3");
  account::PrivateState().Settings().pushNotificationsEnabled = true;
  World::Get().Pause(true);
  EXPECT_FALSE(_device.hoursByTitle.contains("Grete"));
  _game.Do("server do move Grete 2 \"guest#1\"\nserver do invite Kwame \"guest#1\"");
  // Both must be told during the pause itself. Kwame's challenge is sent after Grete's move, so
  // waiting for it is meant to cover both.
  EXPECT_TRUE(_game.RunUntil([&] { return _device.hoursByTitle.contains("Kwame"); }));
  EXPECT_EQ(_device.textByTitle["Grete"], "Your turn");
  EXPECT_EQ(_device.textByTitle["Kwame"], "Challenges you!");
  World::Get().Pause(false);
}

TEST_F(RemindersTest, WhoLooksAtTheHomePageIsToldOnceOfAllThatBeginsToWait) {
  // A challenge from before the start is no news and brings no notice.
  _game.Do("do begin-at-home\nserver do invite Kwame\nrestart\ndo arrive\nwait 3\nexpect no TurnNotice");
  // Two challenges in a row share one notice. Dragging it away opens nothing, while a tap leads to
  // the list with "Accept"; with a single challenge the tap opens that one's choice.
  _game.Do("server do invite Grete\nserver do invite Hiro_T\nwait for TurnNotice\nexpect no \"Your turn\"");
  _game.Do("drag TurnNotice down 400\nwait 0.5\nexpect no \"Accept\"");
  _game.Do("tap TurnNotice\nwait for \"Accept\"\nwait for no TurnNotice");
  _game.Do("server do invite Eilidh\ntap TurnNotice\nwait for InviteChoicePopup");
}

TEST_F(RemindersTest, AChallengeIsToldOnceThePlayerIsBackAtHomeUnlessItIsAnswered) {
  // In the shop the notice is held back, then shown on the return home. Eilidh's challenge is
  // accepted before that return, so nothing is left to tell.
  _game.Do("do begin-at-home\ntap \"Shop\"\nserver do invite Saoirse\nwait 2\nexpect no TurnNotice");
  _game.Do("tap \"Home\"\nwait for TurnNotice\nexpect \"Challenges you!\"\nwait for no TurnNotice");
  _game.Do("do open-friends\nserver do invite Eilidh\ntap \"Accept\"\ntap Panel/Accept\nwait for ClassicStatsView");
  _game.Do("press back\ntap \"Home\"\nwait 1\nexpect no TurnNotice");
}

TEST_F(RemindersTest, AWindowWithoutTheKeyboardStillTellsWhoChallenges) {
  _game.Do("do begin-at-home");
  // Losing the focus must not count as a pause, or the notice would go to the device and not to
  // the page.
  World::Get().Focus(false);  // a friend plays in the window beside it
  _game.Do("server do invite Grete\nwait for TurnNotice\nexpect \"Challenges you!\"");
  World::Get().Focus(true);
}

TEST_F(RemindersTest, OnlyWhoPlayedSoloIsCalledBackToIt) {
  _game.Do("do begin-at-home");
  auto& solo = solo::SingleModeService::Instance();
  ASSERT_TRUE(_game.RunUntil([&] { return solo.IsEnabledAndOngoing(); }));
  EXPECT_THAT(WhileAway(),
              testing::Not(Contains(testing::AnyOf(Key("Your free tries are back!"), Key("Fancy a quick round?")))));

  economy::Buy(solo.OfferEntry());
  economy::EntryFee::Keep();  // the first question has come
  // Marks solo as played on this device, which isn't enough to call this player back. The player's
  // own startedSingleMode has to be set too.
  solo.SingleModeLocalDataWrapper().SetActiveInSolo();
  EXPECT_THAT(WhileAway(), testing::Not(Contains(Key("Fancy a quick round?"))));  // it was somebody else on this device
  account::PrivateState().SingleModeProgress().startedSingleMode = true;
  // The timer gives seconds, the reminders are in hours.
  const double refill = solo.FreeTriesController().GetTimeUntilFullReplenish() / 3600.0;
  const double end = solo.GetEventTimeLeft().TotalHours();
  EXPECT_THAT(WhileAway(), testing::AllOf(Contains(Pair("Solo ends soon!", DoubleNear(end - 12, 0.02))),
                                          Contains(Pair("Your free tries are back!", DoubleNear(refill, 0.01))),
                                          Contains(Pair("Fancy a quick round?", DoubleNear(24, 0.01)))));
}

TEST_F(RemindersTest, APartyThatWasPlayedIsAnnouncedBeforeAndAfterItsEnd) {
  // Sets the warning to 30 minutes before the end, ahead of the start, so that the client already
  // reads it when it fetches its settings.
  _game.Do(
      R"walk(server sql "replace into client_properties values ('NotificationConfig', json_object('warnPartyEventEndMinutes', 30))"
                  do begin-at-party)walk");
  const auto ofAParty = Key(testing::HasSubstr("is over!"));
  EXPECT_THAT(WhileAway(), testing::Not(Contains(ofAParty)));

  _game.Do(
      "tap \"Inventions\"\ntap \"Score boost\"\ndo play-party-round\ntap Close\nwait 5\npress back\nwait for \"#1\"");
  const DateTime now = Clock::UtcNow();
  // The party ends at 15:00 of the game's day. With two hours left, the warning is due in about
  // 1.5 hours, give or take 10 minutes, and "is over!" between 5 and 15 minutes after the end.
  const double left = (now.Date().AddHours(15) - now).TotalHours();
  const auto reminders = WhileAway();
  EXPECT_THAT(reminders, Contains(ofAParty).Times(1));
  EXPECT_THAT(reminders, Contains(Pair("Inventions ends soon!", DoubleNear(left - 30 / 60.0, 10.1 / 60))));
  EXPECT_THAT(reminders, Contains(Pair("Inventions is over!", DoubleNear(left + 10 / 60.0, 5.1 / 60))));
}

TEST_F(RemindersTest, SpentEnergyIsAnnouncedWhenItIsBack) {
  _game.Do("do begin-at-home\nexample game Vudured\nwait 3");
  for (const auto& event : events::VexmoEventMethods::Instance().GetEventsToShow())
    if (event->CustomData().TrackingName == "vudured")
      events::GameEventService::Instance().ClaimOrJoinEvent(event, events::EventEntryPoint::HomeView);
  _game.Do("wait for \"Play\"");
  const auto isWaiting = testing::EndsWith("is waiting for you!");
  // The energy is still full here, so there is no return of it to announce.
  EXPECT_THAT(WhileAway(), testing::Not(Contains(Key(isWaiting))));

  _game.Do("tap \"Play\"\ndo event-game 30\nwait for \"Play\"");
  const double hours = events::GameEventService::Instance().EnergyController()->GetTimeUntilFullReplenish() / 3600.0;
  // Makes sure that the round did cost energy; otherwise the comparison below would be with zero.
  ASSERT_GT(hours, 0);
  EXPECT_THAT(WhileAway(), Contains(Pair(isWaiting, DoubleNear(hours, 0.01))));
}

TEST_F(RemindersTest, AStreakIsInDangerOnADayWithoutAQuizUntilFourHoursAreLeft) {
  const auto warning = "Today's quiz ends soon!";
  _game.Do("do begin-at-home\ndo open-card DailyQuiz\ntap Panel/Start\ndo win-tier\nwait 7\npress back\nwait 1");
  EXPECT_THAT(WhileAway(), testing::Not(Contains(Key(warning))));
  // Four hours before midnight is 20:00, so at 14:00 the warning is 6 hours off. Seven hours later
  // that moment has passed and nothing may be scheduled.
  _game.Do("skip until 14\nwait 1");
  EXPECT_THAT(WhileAway(), Contains(Pair(warning, DoubleNear(6, 0.02))));
  _game.Do("skip 7 hours\nwait 1");
  EXPECT_THAT(WhileAway(), testing::Not(Contains(Key(warning))));
}

TEST(Reminders, NameOneOrTwoPartiesAndCountMore) {
  using Manager = VexmoLocalNotificationsManager;
  EXPECT_EQ(Manager::EventsNameFromList({"Music"}), "Music");
  EXPECT_EQ(Manager::EventsNameFromList({"Music", "Space"}), "Music and Space");
  // From three names on, the text gives their number instead.
  EXPECT_EQ(Manager::EventsNameFromList({"Music", "Space", "Food"}), "3 parties");
}

}  // namespace
}  // namespace vexmo::shell
