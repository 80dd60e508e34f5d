#include <gmock/gmock.h>

#include "app/walk/Target.h"
#include "shell/carousel/EventsViewDataCreator.h"
#include "shell/carousel/strip/DynamicScrollItemContainer.h"
#include "tests/support/WholeGame.h"

namespace vexmo::shell {
namespace {

using testing::Contains;
using testing::Not;

class Carousel : public testing::Test {
 protected:
  static GameObject& Strip() { return *app::Target{"Carousel"}.Find()->Find("Cards"); }

  // From left to right.
  static std::vector<std::string> Kinds() {
    std::map<float, std::string> byPlace;
    for (const auto* slot : Strip().GetComponentsInChildren<DynamicScrollItemContainer>(true))
      byPlace[slot->Transform().AnchoredPosition.x] = slot->Data().Name;
    std::vector<std::string> kinds;
    for (const auto& [place, kind] : byPlace) kinds.push_back(kind);
    return kinds;
  }

  support::WholeGame game;
};

TEST_F(Carousel, TheServerOrdersTheCardsAndABrokenPropertyHidesOnlyItsOwn) {
  game.Do(R"walk(server sql "replace into client_properties values ('DailyQuestionConfig', '{}')"
             server sql "replace into client_properties values ('HomeViewConfig', json_object('Events', json_array(json_object('Event', 'SoloMode', 'act', 5), json_object('Event', 'BlasterMode', 'act', 9))))"
             do begin-at-home
             wait 8)walk");
  const auto kinds = Kinds();
  ASSERT_GT(kinds.size(), 2u);
  EXPECT_EQ(kinds[0], "BlasterMode");
  EXPECT_EQ(kinds[1], "SoloMode");
  EXPECT_THAT(kinds, Not(Contains("DailyQuestion")));

  game.Do("drag Carousel right 400\nwait 2");
  EXPECT_EQ(Strip().Transform.AnchoredPosition.x, 0);
}

TEST_F(Carousel, APlayedDailyQuizTurnsIntoItsClaimByItself) {
  game.Do("do begin-at-home\ndo open-card DailyQuiz\ntap Panel/Start\ndo win-tier\nwait 7\npress back\nwait 3");

  const auto& slot = *app::Target{"CarouselDailyQuizCard"}.Find()->GetComponentInParents<DynamicScrollItemContainer>();
  const auto isClaim = [&] {
    return dynamic_cast<const EventsViewScrollItemData&>(slot.Data()).State == EventViewEventState::Claim;
  };
  ASSERT_FALSE(isClaim());
  for (int day = 0; day < 8 && !isClaim(); ++day) game.Do("skip 1 days\nwait 4");
  ASSERT_TRUE(isClaim());
  game.Do("tap CarouselDailyQuizCard\nwait for ClaimEventPopup");
}

}  // namespace
}  // namespace vexmo::shell
