/*
 * Plays the whole game with its server and watches the strip of cards on the home page: their
 * order, which ones are missing, and how they change as time passes. The tests steer with walks,
 * short scripts given to game.Do, and then read the slots of the strip. Kinds lists the cards that
 * can be seen, while StateOf finds a card by its identifier whether it can be seen or not. The
 * waits in the walks give the strip time to follow.
 */
#include <gmock/gmock.h>

#include <ranges>

#include "engine/canvas/CanvasGroup.h"
#include "events/model/VexmoEventMethods.h"
#include "shell/carousel/EventsViewDataCreator.h"
#include "shell/carousel/strip/DynamicScrollItemContainer.h"
#include "solo/blaster/BlasterModeService.h"
#include "tests/support/WholeGame.h"
#include "walks/Target.h"

namespace vexmo::shell {
namespace {

using testing::Contains;
using testing::Not;

class Carousel : public testing::Test {
 protected:
  // Searched for on each call, since a walk may restart the game in between. The home page has to
  // be open, as the result is used at once.
  static GameObject& Strip() { return *walks::Target{"Carousel"}.Find()->Find("Cards"); }

  // From left to right.
  static std::vector<std::string> Kinds() {
    // The map sorts the cards by their x, whatever order the slots come in. Slots with an alpha of
    // 0 are passed over, as they hold nothing to be seen.
    std::map<float, std::string> byPlace;
    for (const auto* slot : Strip().GetComponentsInChildren<DynamicScrollItemContainer>(true))
      if (slot->GetComponent<CanvasGroup>()->Alpha > 0)
        byPlace[slot->Transform().AnchoredPosition.x] = slot->Data().Name;
    std::vector<std::string> kinds;
    for (const auto& [place, kind] : byPlace) kinds.push_back(kind);
    return kinds;
  }

  static std::optional<EventViewEventState> StateOf(const std::string& identifier) {
    // Unlike Kinds this does not look at the alpha, so cards out of sight are found too. No value
    // means that no slot holds the identifier.
    for (const auto* slot : Strip().GetComponentsInChildren<DynamicScrollItemContainer>(true))
      if (slot->Data().Identifier() == identifier) return dynamic_cast<EventsViewScrollItemData&>(slot->Data()).State;
    return std::nullopt;
  }

  void SkipTo(DateTime time) {
    // The cast drops the fraction, so the skip can end up to a second early; the wait of 6 seconds
    // carries the game past the moment.
    game.Do(fmt::format("skip {} seconds\nwait 6", int((time - Clock::UtcNow()).TotalSeconds())));
  }

  support::WholeGame game;
};

TEST_F(Carousel, TheServerOrdersTheCards) {
  // SoloMode is listed first but has the lower number, 5 against 9, so the test fails if the cards
  // merely keep the order of the list. The database is changed before the game gets to the home
  // page.
  game.Do(
      R"walk(server sql "replace into client_properties values ('HomeViewConfig', json_object('Events', json_array(json_object('Event', 'SoloMode', 'act', 5), json_object('Event', 'BlasterMode', 'act', 9))))"
             do begin-at-home
             wait 8)walk");
  const auto kinds = Kinds();
  ASSERT_GT(kinds.size(), 2u);
  EXPECT_EQ(kinds[0], "BlasterMode");
  EXPECT_EQ(kinds[1], "SoloMode");

  game.Do("drag Carousel right 400\nwait 2");
  // The strip is already at its left end, so after the drag it has to come back to 0.
  EXPECT_EQ(Strip().Transform.AnchoredPosition.x, 0);
}

TEST_F(Carousel, ACardThatHasComeIsNotPushedAside) {
  game.Do(R"(do begin-at-home
             line 1
             restart
             wait for Carousel)");
  std::vector<std::string> before;
  // Watches for 100 steps of 0.05 seconds while the cards arrive. What was there a step ago must
  // be the beginning of what is there now, so new cards may only join on the right and none may
  // vanish.
  for (int frame = 0; frame < 100; ++frame, game.Pass(0.05)) {
    const auto now = Kinds();
    EXPECT_TRUE(std::ranges::equal(before, now | std::views::take(before.size()))) << testing::PrintToString(now);
    before = now;
  }
  // Without this an empty strip would pass, as nothing could have been pushed aside.
  EXPECT_GT(before.size(), 3u);
}

TEST_F(Carousel, AMissingOrMalformedPropertyHidesOnlyItsOwnMode) {
  // BlasterMode stands here twice: it needs both of its properties, and either one alone can hide
  // it.
  const std::map<std::string, std::string> kindsByProperty{{"SingleModeConfig", "SoloMode"},
                                                           {"BlasterModeChapters", "BlasterMode"},
                                                           {"BlasterModeConfig", "BlasterMode"},
                                                           {"DailyMiniQuizConfig", "DailyQuiz"},
                                                           {"DailyQuestionConfig", "DailyQuestion"}};
  game.Do("do begin-at-home\nwait 8");
  const auto all = Kinds();
  for (const auto& [property, kind] : kindsByProperty)
    for (const char* value :
         {"", "{\"enabled\": tr", R"({"enabled": true, "events": 5, "tiers": "x", "chapters": 1})"}) {
      game.server.WithDatabase([&, key = property](server::Database& database) {
        // Also removes the broken value of the round before, so one property is broken at a time.
        // The other modes must show without a row of their own.
        database.Run("delete from client_properties");
        database.Run("insert into client_properties values (?, ?)", key, std::string(value));
      });
      // The changed rows count only once the settings have been fetched again; the strip then gets
      // 1.5 seconds to follow.
      support::Await(game, Assets::Named<backend::CommonMethods>("CommonMethods").RequestGetSettings());
      game.Pass(1.5);
      auto others = all;
      // Makes sure that the mode had a card to begin with, else its absence would prove nothing.
      ASSERT_EQ(std::erase(others, kind), 1u);
      EXPECT_THAT(Kinds(), testing::UnorderedElementsAreArray(others)) << property << " " << value;
    }
}

TEST_F(Carousel, AnEventsCardFollowsItsStartAndEndAlsoOutOfSight) {
  game.Do("do begin-at-home\nwait 8");
  const auto all = events::VexmoEventMethods::Instance().GetEvents();
  const auto coming = std::ranges::find_if(
      all, [](const auto& event) { return StateOf(event->GetNamespacedEventId()) == EventViewEventState::Upcoming; });
  ASSERT_NE(coming, all.end());
  const std::string id = (*coming)->GetNamespacedEventId();

  SkipTo((*coming)->StartTimeUtc());
  EXPECT_EQ(StateOf(id), EventViewEventState::Active);
  SkipTo((*coming)->EndTimeUtc());
  // Once the event is over its card is gone from the slots, not just hidden.
  EXPECT_EQ(StateOf(id), std::nullopt);
}

TEST_F(Carousel, TheMonthlyModesBeginAgainWithoutNewSettings) {
  game.Do("skip to-day 31\ndo begin-at-home\nwait 8");
  auto& blaster = solo::BlasterModeService::Instance();
  // Kept now, because the service names the next event once this one has ended. SoloMode uses the
  // same number in its identifier, as the checks below rely on.
  const std::string before = std::to_string(blaster.GetEventId());
  game.Do("reach blaster 3 10");
  ++blaster.Progress().completedLevels;

  // The last level was counted directly in the progress object, so the state version is raised by
  // hand before the strip is looked at again.
  services::StateVersion::Raise();
  game.Pass(1);
  EXPECT_THAT(Kinds(), Not(Contains("BlasterMode"))) << "it is finished";

  SkipTo(blaster.GetEventEnd());
  const std::string after = std::to_string(blaster.GetEventId());
  EXPECT_EQ(StateOf("SoloMode" + before), std::nullopt);
  for (const std::string& card : {"SoloMode" + after, "BlasterMode" + after, std::string("DailyQuestion")})
    EXPECT_EQ(StateOf(card), EventViewEventState::Active) << card;
}

TEST_F(Carousel, AHomePageLeftOpenForAWeekHasThatWeeksEvents) {
  // Nothing is reopened after the skip, so the page that was already there has to bring the new
  // cards.
  game.Do("do begin-at-home\nwait 3\nskip 8 days\nwait 10");
  EXPECT_THAT(Kinds(), testing::IsSupersetOf({"DailyQuiz", "VXEvent"}));
}

TEST_F(Carousel, APlayedDailyQuizTurnsIntoItsClaimByItself) {
  game.Do("do begin-at-home\ndo open-card DailyQuiz\ntap Panel/Start\ndo win-tier\nwait 7\npress back\nwait 3");

  const auto& slot =
      *walks::Target{"CarouselDailyQuizCard"}.Find()->GetComponentInParents<DynamicScrollItemContainer>();
  // Reads the data anew on each call, as the state changes while the slot stays the same.
  const auto isClaim = [&] {
    return dynamic_cast<const EventsViewScrollItemData&>(slot.Data()).State == EventViewEventState::Claim;
  };
  ASSERT_FALSE(isClaim());
  // One day at a time, and eight at most, so a card that does not turn fails the test instead of
  // keeping it running.
  for (int day = 0; day < 8 && !isClaim(); ++day) game.Do("skip 1 days\nwait 4");
  ASSERT_TRUE(isClaim());
  game.Do("tap CarouselDailyQuizCard\nwait for ClaimEventPopup");
}

}  // namespace
}  // namespace vexmo::shell
