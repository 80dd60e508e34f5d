/*
 * Checks small components that write their own text as time passes, the indicator that covers the
 * screen during a wait, and the actions a server may ask for. The fixture puts a manual clock in
 * place of the real one, and most tests build a component from a template made on the spot, so the
 * text depends only on the time a test lets pass. Countdowns are followed through hiding, stopping
 * and ending, and the indicator through its time limit and its changing texts.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "services/texts/Localisation.h"
#include "tests/privacy/NotedAddresses.h"
#include "tests/support/Pass.h"
#include "ui/actions/GameActions.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/spare/InlineTextSprite.h"
#include "ui/spare/TimeElapsedText.h"
#include "ui/texts/AppVersionText.h"
#include "ui/texts/CountdownTimerText.h"

namespace vexmo::ui {
namespace {

// The clock, the language and the log handler are shared by the whole process, so they are set up
// here for each test. The language is fixed because the expected texts are compared word for word.
class Texts : public testing::Test {
 protected:
  Texts() {
    Clock::Use(&clock);
    services::Localisation::SetCurrentLanguage("British");
  }
  // Handlers set by the tests write to their local variables and mustn't outlive them. The clock
  // is taken out of use here because the member itself is destroyed right after this body.
  ~Texts() override {
    Log::SetHandler({});
    Clock::Use(nullptr);
  }
  // Builds an object with a Text and the named component and returns that component. The name has
  // to be the one T is registered under, as the result of the lookup is dereferenced.
  template <class T>
  T& Make(const std::string& name) {
    Templates::Add("Shown" + name, {{"Text", Json::object()}, {name, Json::object()}});
    return *Instantiate(Templates::Named("Shown" + name)).GetComponent<T>();
  }
  void Pass(double seconds) { support::Pass(clock, seconds, 0.05); }

  ManualClock clock;
};

TEST_F(Texts, TellTheTimeLeft) {
  using Format = CountdownTimeFormat;
  // Normal rounds long spans to days, so 4 days 13 hours become 5 days, but keeps the hours of 2
  // days 12 hours and leaves out a part that is zero. Short keeps the largest unit: 4 days 13
  // hours round up to 5d, while exactly two and a half days give 2d. Long drops the seconds once
  // there are days; ExtraLong keeps them.
  const struct {
    TimeSpan left;
    const char *normal, *brief, *detailed, *full;
  } cases[] = {
      {{4, 13, 0, 0}, "5 days", "5d", "4d 13h 0m", "4d 13h 0m 0s"},
      {{2, 12, 0, 0}, "2d 12h", "2d", "2d 12h 0m", "2d 12h 0m 0s"},
      {{2, 0, 5, 0}, "2 days", "2d", "2d 0h 5m", "2d 0h 5m 0s"},
      {{1, 0, 0, 0}, "1 day", "1d", "1d 0h 0m", "1d 0h 0m 0s"},
      {{1, 3, 0, 0}, "1d 3h", "1d", "1d 3h 0m", "1d 3h 0m 0s"},
      {{0, 5, 7, 9}, "5h 7m", "5h", "5h 7m 9s", "5h 7m 9s"},
      {{0, 0, 7, 9}, "7m 9s", "7m", "7m 9s", "7m 9s"},
      {{0, 0, 0, 42}, "42s", "42s", "42s", "42s"},
  };
  auto& timer = Make<CountdownTimerText>("CountdownTimerText");
  for (const auto& [left, normal, brief, detailed, full] : cases) {
    const std::pair<Format, const char*> expected[] = {
        {Format::Normal, normal}, {Format::Short, brief}, {Format::Long, detailed}, {Format::ExtraLong, full}};
    for (const auto& [format, text] : expected) {
      // Only the format matters here, as the time left is handed to GetFormat directly.
      timer.Init({}, {}, {}, format);
      // The parts are joined by no-break spaces, which are swapped so that the table can be
      // written with ordinary ones.
      EXPECT_EQ(Replace(timer.GetFormat(left), "\u00a0", " "), text);
    }
  }
}

TEST_F(Texts, CountDownWhileTheyAreSeen) {
  auto& timer = Make<CountdownTimerText>("CountdownTimerText");
  timer.StartCountdown();  // refused before Init
  EXPECT_EQ(timer.GetText(), "");
  int passed = 0;
  timer.Init(timer.GetTimeNow().AddSeconds(59), "<sprite=0>");
  timer.StartCountdown({&timer, [&] { ++passed; }});
  EXPECT_EQ(timer.GetText(), "<sprite=0> 59s ");
  Pass(1.05);
  EXPECT_EQ(timer.GetText(), "<sprite=0> 58s ");
  timer.Object().SetActive(false);
  Pass(10);
  EXPECT_EQ(timer.GetText(), "<sprite=0> 58s ");
  timer.Object().SetActive(true);
  // 11.05 seconds have gone since the start, which leaves 47.95, shown as 47. Hiding pauses only
  // the updates: the time left is worked out from the end, not from the ticks that were seen.
  EXPECT_EQ(timer.GetText(), "<sprite=0> 47s ");
  timer.StopCountdown();
  // Showing the object again resumes a running countdown but mustn't revive a stopped one, so the
  // text stays although two more seconds pass.
  timer.Object().SetActive(false);
  timer.Object().SetActive(true);
  Pass(2);
  EXPECT_EQ(timer.GetText(), "<sprite=0> 47s ");
  // Init isn't repeated, so the old end still holds: about 46 seconds are left and the 60 below
  // run past it.
  timer.StartCountdown({&timer, [&] { ++passed; }});
  Pass(60);
  EXPECT_EQ(timer.GetText(), "Ended");
  // Starting again after the end mustn't report the end a second time, hence the single call
  // expected below.
  timer.StartCountdown({&timer, [&] { ++passed; }});
  Pass(2);
  EXPECT_EQ(passed, 1);
}

TEST_F(Texts, SayHowLongAgoAndWhichVersion) {
  auto& elapsed = Make<TimeElapsedText>("TimeElapsedText");
  elapsed.SetTimestamp({}, {});  // shows nowhere
  // The dot ties the component to the Text on its own object, which is the one read in the loop.
  Templates::Add("Ago", ParseJson(R"({"Text": {}, "TimeElapsedText": {"text": "."}})"));
  auto& ago = *Instantiate(Templates::Named("Ago")).GetComponent<TimeElapsedText>();
  // Three numbers are hours, minutes and seconds; four begin with days. Minutes are rounded, so
  // 1:30 gives 2, but hours and days are cut: 23:59 stays at 23 hours.
  const std::pair<TimeSpan, const char*> cases[] = {
      {{23, 59, 0}, "23 hours ago"},          {{1, 0, 0}, "1 hours ago"},  {{0, 1, 30}, "2 minutes ago"},
      {{0, 0, 59}, "Less than a minute ago"}, {{1, 2, 0, 0}, "1 day ago"}, {{3, 0, 0, 0}, "3 days ago"}};
  for (const auto& [span, text] : cases) {
    ago.SetTimestamp(span, {});
    EXPECT_EQ(ago.GetComponent<Text>()->Content, text);
  }

  auto& version = Make<AppVersionText>("AppVersionText");
  RunFrame();
  EXPECT_TRUE(version.GetComponent<Text>()->Content.starts_with("v"));
  int raised = 0;
  // Of four quick taps only the third throws, so the count doesn't stay at its limit for the
  // fourth.
  for (int i = 0; i < 4; ++i) {
    Pass(0.1);
    try {
      version.OnPointerDown({});
    } catch (const std::runtime_error&) {
      ++raised;
      EXPECT_EQ(i, 2);
    }
  }
  EXPECT_EQ(raised, 1);

  auto& sprite = Make<InlineTextSprite>("InlineTextSprite");
  // Asked for twice before there is a text, yet the sprite stands in front of it just once.
  sprite.AddSprite();
  sprite.AddSprite();
  sprite.GetComponent<Text>()->Content = "5 h";
  RunFrame();
  EXPECT_EQ(sprite.GetComponent<Text>()->Content, "<sprite=0>5 h");
}

TEST_F(Texts, CoverTheScreenWhileTheServerIsAwaited) {
  Screen::Open({.width = 1080, .height = 1920, .isInMemory = true});
  using Indicator = LoadingIndicatorFullscreen;
  // Nothing exists yet that could be shown, and the call isn't remembered: the indicator is still
  // hidden after it has been created.
  Indicator::Show();
  EXPECT_FALSE(Indicator::IsVisible());
  GameObject& overlay = Instantiate(Templates::Named("LoadingIndicatorFullscreen"));
  RunFrame();
  EXPECT_FALSE(Indicator::IsVisible());
  // Points at the text inside the overlay, so each later read sees what it says at that moment. It
  // holds only as long as the overlay lives.
  const std::string* text = nullptr;
  overlay.ForEachBelow([&](GameObject& each) {
    if (each.Name == "Text") text = &each.GetComponent<Text>()->Content;
  });

  Indicator::Show();
  // The default time limit lies between 4.9 and 5.4 seconds.
  Pass(4.9);
  EXPECT_TRUE(Indicator::IsVisible());
  Pass(0.5);
  EXPECT_FALSE(Indicator::IsVisible());

  // With false the limit is lifted: the indicator is still up after 3 + 6 * 10.65 = 66.9 seconds.
  Indicator::Show(false, LoadingTextPosition::Bottom);
  std::set<std::string> seen;
  std::string last;
  Pass(3);
  // Each text must differ from the one before, and the set shows that none of the six returns. The
  // first is compared with an empty string, so it mustn't be empty.
  for (int i = 0; i < 6; ++i) {
    EXPECT_NE(*text, last);
    seen.insert(last = *text);
    // A picture is written only when the variable names a folder, so an ordinary run leaves no
    // file behind.
    if (i == 0)
      if (const char* folder = std::getenv("VEXMO_PICTURES")) Screen::SavePicture(std::string(folder) + "/waiting.png");
    Pass(10.65);
  }
  EXPECT_EQ(seen.size(), 6u);
  EXPECT_TRUE(Indicator::IsVisible());
  Indicator::Hide();
  Pass(0.1);
  Indicator::Show(true, LoadingTextPosition::Top);  // or nothing would cover what is tapped meanwhile
  Pass(0.3);
  EXPECT_TRUE(Indicator::IsVisible());
}

TEST_F(Texts, ActionsOfTheServerOpenNothingButTheWeb) {
  std::vector<std::string> errors;
  Log::SetHandler([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors.emplace_back(line);
  });
  auto& addresses = platform::AddressOpener::Use<privacy::NotedAddresses>();
  // Nine combinations leave a single entry in the list, the web address. The file and mail
  // addresses are passed over with every verb, and without an error in the log.
  for (const char* verb : {"open_url", "open_view", "open_store"})
    for (const char* address : {"file:///etc/passwd", "mailto:ann@example.invalid", "https://example.invalid/news"})
      GameActions::Execute({verb, address})();
  EXPECT_EQ(addresses.Opened, std::vector<std::string>{"https://example.invalid/news"});
  EXPECT_TRUE(errors.empty());
  // Verbs are told apart by case, so this one is unknown and is logged with its parameter.
  GameActions::Execute({"OPEN_URL", "https://example.invalid"})();
  EXPECT_EQ(errors,
            std::vector<std::string>{"[GameAction] Failed to execute: [GameActionData] action: OPEN_URL parameter: "
                                     "https://example.invalid"});
}

}  // namespace
}  // namespace vexmo::ui
