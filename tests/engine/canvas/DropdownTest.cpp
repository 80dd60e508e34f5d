/*
 * Opens a dropdown with simulated taps, chooses rows or leaves it, and checks what it shows and
 * tells its listeners. The fixture sets a masked window close round the dropdown and a large
 * button below, so the list has to escape the mask and keep its taps from the button. Time comes
 * from a manual clock, which Open moves on until the list has had time to appear. Heard choices
 * and taps that got through to the button are collected for the tests to compare.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/Mask.h"
#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "tests/support/Finger.h"

namespace vexmo {
namespace {

// In a window that ends right round it, with a button drawn later over all the rest of the screen.
class Choosing : public testing::Test {
 protected:
  // The members are made before this body runs, so the window exists before the button, which is
  // therefore drawn over it. The button covers 0 to 1400, and the window starts at 1430.
  Choosing() {
    Clock::Use(&clock);
    window.AddComponent<Mask>();
    dropdown.SetOptions({"None", "Chat", "Name", "Other"});
    dropdown.OnValueChanged.Add([this](int index) { heard.push_back(index); });
    MakePanel("Behind", {540, 700}, {1080, 1400}).AddComponent<Button>().OnClick.Add([this] { ++tapsBehind; });
  }
  // The clock is a member and is about to go, so it must not stay in use.
  ~Choosing() override { Clock::Use(nullptr); }

  void Open() {
    Tap(dropdown.Object());
    for (int frame = 0; frame < 5; ++frame) {
      clock.Advance(0.1);
      RunFrame();
    }
  }
  GameObject& Part(const std::string& path) const { return *dropdown.Object().Find(path); }
  GameObject& Row(size_t index) const { return Part("Overlay/Panel/Scroll/Rows").Child(index); }
  std::string Caption() const { return Part("Caption").GetComponent<Text>()->Content; }

  ManualClock clock{Clock::UtcNow()};
  // Declared before the dropdown, which is made as its child.
  GameObject& window = MakePanel("Window", {540, 1500}, {1000, 140});
  Dropdown& dropdown = *Instantiate(Templates::Named("Dropdown"), &window).GetComponent<Dropdown>();
  std::vector<int> heard;
  int tapsBehind = 0;
};

TEST_F(Choosing, TellsOfAnotherChoiceOnly) {
  EXPECT_EQ(Caption(), "None");
  // The second round picks the row that is already chosen: it closes the list but tells nobody.
  for (int times = 0; times < 2; ++times) {
    Open();
    EXPECT_EQ(Row(2).GetComponentInChildren<Text>()->Content, "Name");
    EXPECT_EQ(Part("Overlay/Panel/Scroll").GetComponent<ScrollView>()->ScrollSize().y, 0) << "all four fit";
    EXPECT_EQ(Row(2).GetComponent<Toggle>()->IsOn(), times == 1);
    Tap(Row(2));
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(Caption(), "Name");
  }
  // With index 2 chosen, 0 is news. -1 is held at 0 and so changes nothing, 9 is held at the last
  // index, 3, and the silent change isn't told.
  dropdown.SetIndex(0);
  dropdown.SetIndex(-1);
  dropdown.SetIndex(9);
  dropdown.SetIndexSilently(2);
  EXPECT_EQ(heard, (std::vector{2, 0, 3}));

  dropdown.SetOptions({"A", "B"});
  // Index 2 no longer exists among two options and falls back to the last.
  EXPECT_EQ(Caption(), "B");
  dropdown.SetOptions({});
  Open();
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_EQ(Caption(), "");
}

TEST_F(Choosing, IsLeftWithoutAChoice) {
  // Locking comes last because nothing unlocks the dropdown again, which the attempt to open it
  // after the loop relies on.
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"a tap elsewhere",
       [] {
         Tap({540, 100});
       }},
      {"a second tap", [&] { Tap(dropdown.Object()); }},
      {"the back key", [] { Input::KeyDown(Key::Escape); }},
      {"scrolled away", [&] { window.Transform.AnchoredPosition.y += 100; }},
      {"hidden",
       [&] {
         window.SetActive(false);
         window.SetActive(true);
       }},
      {"locked", [&] { dropdown.IsInteractable = false; }}};
  for (const auto& [name, leave] : ways) {
    Open();
    ASSERT_TRUE(dropdown.IsOpen()) << name;
    leave();
    RunFrame();
    EXPECT_FALSE(dropdown.IsOpen()) << name;
    EXPECT_FALSE(Input::WentDown(Key::Escape)) << "the page below stays";
  }
  Open();
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_TRUE(heard.empty());
  // The tap at 540, 100 in the first round lay on the button, but the open list took it. Once
  // closed, the same tap gets through.
  EXPECT_EQ(tapsBehind, 0);
  Tap({540, 100});
  EXPECT_EQ(tapsBehind, 1);
}

TEST_F(Choosing, ALongListStaysOnTheScreenAndShowsWhatIsChosen) {
  dropdown.SetOptions(std::vector<std::string>(40, "Option"));
  dropdown.SetIndexSilently(30);
  window.Transform.SetPosition({540, 200});
  // At its new place the window lies within the button's area, which would otherwise cover it and
  // take the tap.
  window.MoveToFront();
  Open();
  const Rect panel = Part("Overlay/Panel").Transform.WorldBounds();
  // Near the lower edge of the screen there is no room below, so the panel opens above the
  // dropdown.
  EXPECT_GT(panel.y, dropdown.Transform().WorldBounds().Max().y);
  EXPECT_LT(panel.Max().y, 1920);
  EXPECT_NEAR(Row(30).Transform.Position().y, panel.Centre().y, 1);
  Tap(Row(31));
  EXPECT_EQ(heard, std::vector{31});
}

}  // namespace
}  // namespace vexmo
