/*
 * Checks the debug panel and the options behind it: how it opens, how inputs are limited, what its
 * commands do, which options a build for players offers, and what the shared log contains. The
 * tests rarely touch the panel itself. They look an option up by its name and call the function it
 * holds, with the game already on the home page.
 */
#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "questions/answers/HighlightCorrectAnswerHelper.h"
#include "shell/debug/DebugHelper.h"
#include "shell/debug/DebugOptions.h"
#include "shell/debug/DebugPanel.h"
#include "solo/single/SingleModeService.h"
#include "tests/support/WholeGame.h"

namespace vexmo::shell {
namespace {

class DebugPanelTest : public testing::Test {
 protected:
  DebugPanelTest() { _game.Do("do begin-at-home"); }

  // Goes through the current categories on each call, so a change of device in the middle of a
  // test shows in the result. The first option of that name wins.
  static std::optional<DebugOption> Find(const std::string& name) {
    for (const DebugCategory& category : DebugOptions::Current().Categories())
      for (const DebugOption& option : category.options)
        if (option.name == name) return option;
    return std::nullopt;
  }
  // An unknown name or an option of another kind throws, so a renamed option fails the test with
  // an exception.
  static void Run(const std::string& name) { std::get<DebugOption::Command>(Find(name).value().kind)(); }
  static DebugOption::Value<int> Number(const std::string& name) {
    return std::get<DebugOption::Value<int>>(Find(name).value().kind);
  }

  support::WholeGame _game;
};

TEST_F(DebugPanelTest, FourFingersToggleItOnceHoweverLongTheyStay) {
  // The rows build on each other: three fingers leave the panel hidden, four show it, four more
  // hide it. Each touch lasts half a second, and a panel that toggled again in that time would end
  // in the wrong state.
  for (const auto& [fingers, isVisible] : {std::pair{3, false}, {4, true}, {4, false}}) {
    for (int finger = 0; finger < fingers; ++finger) Input::PointerDown({5, 900}, finger);
    _game.Pass(0.5);
    for (int finger = 0; finger < fingers; ++finger) Input::PointerUp({5, 900}, finger);
    _game.Pass(0.1);
    EXPECT_EQ(DebugPanel::IsVisible(), isVisible);
  }
}

TEST_F(DebugPanelTest, InputsAreKeptWithinWhatThereIs) {
  Number("RidMeOfTicketsNumber").set(5000);
  // 5000 is cut to 10 as soon as it is set. Taking those 10 away leaves 0, so the limit is what
  // the player has.
  EXPECT_EQ(Number("RidMeOfTicketsNumber").get(), 10);
  Run("RidMeOfTickets");
  EXPECT_TRUE(_game.RunUntil(
      [] { return std::get<DebugOption::Value<std::string>>(Find("CurrentTickets")->kind).get() == "0"; }));

  auto& solo = solo::SingleModeService::Instance();
  ASSERT_TRUE(_game.RunUntil([&] { return solo.IsEnabledAndOngoing(); }));
  // Level and SeenLevel are out of range on purpose. Chapter 2 means one completed chapter; level
  // 999 is held to one less than the chapter has; the seen chapter 3 may not pass the completed
  // one and becomes 1; the seen level -4 becomes 0.
  for (const auto& [name, value] : {std::pair{"Chapter", 2}, {"Level", 999}, {"SeenChapter", 3}, {"SeenLevel", -4}})
    Number(name).set(value);
  Run("AdvanceToChapterAndLevel");
  const auto& progress = solo.Progress();
  EXPECT_EQ(std::tuple(progress.completedChapters, progress.completedLevels, progress.seenCompletedChapters,
                       progress.seenCompletedLevels),
            std::tuple(1, solo.GetNumLevels(1) - 1, 1, 0));
  // Nothing has been entered for this command, and it must say so by throwing.
  EXPECT_THROW(Run("InviteUser"), std::invalid_argument);
}

TEST_F(DebugPanelTest, TheRatingPopupShowsWhateverItsRulesSay) {
  Run("TriggerRateUsPopup");
  _game.Do("wait for RateUsPopup");
}

TEST_F(DebugPanelTest, ABuildForPlayersHasNoCheats) {
  struct PlayersPhone : platform::Device {
    std::string Id() override { return "phone"; }
    std::string Model() override { return ""; }
    std::string OperatingSystem() override { return ""; }
    std::string Language() override { return "English"; }
    std::string Locale() override { return "en_GB"; }
    Promise<std::string> AdvertisingId() override { return Promise<std::string>::Resolved(""); }
    std::string AppVersion() override { return "1"; }
    bool IsDebugBuild() override { return false; }
    bool IsOnline() override { return true; }
    int64_t AllocatedMemory() override { return 0; }
  };
  using Highlight = questions::HighlightCorrectAnswerHelper;
  // Switched on while the build still counts as a debug build. The setting is not taken back
  // later, so the getter itself has to answer no on a player's phone.
  Highlight::SetHighlightCorrectAnswer(true);
  EXPECT_TRUE(Highlight::HighlightCorrectAnswer());
  platform::Device::Use<PlayersPhone>();
  EXPECT_FALSE(Highlight::HighlightCorrectAnswer());
  for (const char* cheat :
       {"GiveMeFiveTickets", "AddStars10", "NextDailyReward", "Days", "SetBlasterProgress", "AdvanceToBossLevel",
        "ShowRewardedVideo", "TestDeepLinking", "GetImageQuestion", "WinOpenBlasterLevel"})
    EXPECT_FALSE(Find(cheat)) << cheat;
  // Shows that the list is not simply empty, in which case the checks above would pass as well.
  EXPECT_TRUE(Find("ShareLog"));
}

TEST_F(DebugPanelTest, TheSharedLogCountsRepeatsAndKeepsSecrets) {
  for (int i = 0; i < 3; ++i) Log::Warning("again password=hunter2");
  Run("ShareLog");
  const std::string shared = Files::Read(Folders::Cache() / DebugHelper::LOG_FILE_NAME);
  // Three equal warnings become one entry with the count in brackets, and the value after
  // password= is masked. It has to be the last entry, so nothing else may be logged between the
  // warnings and the command.
  EXPECT_EQ(ParseJson(shared).back(), Json::array({"[W](3)again password=***", ""}));
}

}  // namespace
}  // namespace vexmo::shell
