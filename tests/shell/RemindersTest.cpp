#include <gmock/gmock.h>

#include "engine/objects/World.h"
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
    hoursByTitle.emplace(reminder.title, (reminder.fireTime - Clock::LocalNow()).TotalHours());
  }
  void CancelAll() override { hoursByTitle.clear(); }

  std::multimap<std::string, double> hoursByTitle;
};

class RemindersTest : public testing::Test {
 protected:
  std::multimap<std::string, double> WhileAway() {
    World::Get().Pause(true);
    const auto scheduled = _device.hoursByTitle;
    World::Get().Pause(false);
    EXPECT_TRUE(_device.hoursByTitle.empty());
    return scheduled;
  }

  support::WholeGame _game;
  NotedReminders& _device = platform::LocalNotifications::Use<NotedReminders>();
};

TEST_F(RemindersTest, EventsThatLastAreAnnouncedHalfADayBeforeTheirEndAlsoAfterALogout) {
  for (const char* arrival : {"do begin-at-home-as Ada", "logout\ntap \"Ada\"\ndo arrive"}) {
    _game.Do(arrival);
    ASSERT_TRUE(_game.RunUntil([] { return events::VexmoEventMethods::Instance().HasEvents(); }));
    std::vector<testing::Matcher<std::pair<const std::string, double>>> expected;
    for (const auto& event : events::VexmoEventMethods::Instance().GetEvents())
      if (const double hours = event->GetRemaining().TotalHours(); hours > 12)
        expected.push_back(Pair("The event ends soon!", DoubleNear(hours - 12, 0.01)));
    ASSERT_FALSE(expected.empty());
    EXPECT_THAT(WhileAway(), testing::IsSupersetOf(expected)) << arrival;
  }
}

TEST_F(RemindersTest, OnlyWhoPlayedSoloIsCalledBackToIt) {
  _game.Do("do begin-at-home");
  auto& solo = solo::SingleModeService::Instance();
  ASSERT_TRUE(_game.RunUntil([&] { return solo.IsEnabledAndOngoing(); }));
  EXPECT_THAT(WhileAway(),
              testing::Not(Contains(testing::AnyOf(Key("Your free tries are back!"), Key("Fancy a quick round?")))));

  solo.PurchaseEntry();
  solo.SingleModeLocalDataWrapper().SetActiveInSolo();
  const double refill = solo.FreeTriesController().GetTimeUntilFullReplenish() / 3600.0;
  EXPECT_THAT(WhileAway(), testing::AllOf(Contains(Pair("Your free tries are back!", DoubleNear(refill, 0.01))),
                                          Contains(Pair("Fancy a quick round?", DoubleNear(24, 0.01)))));
}

TEST(Reminders, NameOneOrTwoPartiesAndCountMore) {
  using Manager = VexmoLocalNotificationsManager;
  EXPECT_EQ(Manager::EventsNameFromList({"Music"}), "Music");
  EXPECT_EQ(Manager::EventsNameFromList({"Music", "Space"}), "Music and Space");
  EXPECT_EQ(Manager::EventsNameFromList({"Music", "Space", "Food"}), "3 parties");
}

}  // namespace
}  // namespace vexmo::shell
