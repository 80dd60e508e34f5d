/*
 * Tries the desktop side of the platform services: opening addresses, the device's id, crash and
 * analytics logs, notifications, links, sharing and the screen reader. Where a service starts
 * another program, DesktopPrograms puts a small script in its place and the test reads which
 * arguments arrived. What must outlast a restart is checked by calling ResetProcess and getting
 * the service again. Services that work over time need RunFrame, often with a manual clock moved
 * on by hand.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

#include "engine/Engine.h"
#include "engine/canvas/Text.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/objects/ComponentClass.h"
#include "platform/AddressOpener.h"
#include "platform/Analytics.h"
#include "platform/AppLinks.h"
#include "platform/Clipboard.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"
#include "platform/DeviceFiles.h"
#include "platform/DynamicLinks.h"
#include "platform/LocalNotifications.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "platform/ShareSheet.h"

namespace vexmo::platform {

using testing::ElementsAre;

// A desktop whose programs only write down how they were called.
class DesktopPrograms : public testing::Test {
 protected:
  void Install(const std::string& name, int result = 0) {
    const auto program = _folder / name;
    // The script writes each argument in brackets on a line of its own, which shows where one ends
    // and the next begins. It writes to a .new file and renames it, so that CallOf never reads
    // half a call. The mv needs its full path because PATH holds nothing but the test folder.
    Files::Write(program, "#!/bin/sh\nfor each; do echo \"[$each]\"; done >'" + Calls(name).string() + ".new'\n" +
                              "/bin/mv '" + Calls(name).string() + ".new' '" + Calls(name).string() + "'\nexit " +
                              std::to_string(result) + "\n");
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
  }

  std::string CallOf(const std::string& name) {
    // The program runs on its own, so its file may come late. The wait is at most 500 times 10 ms,
    // five seconds, and a program that was never called gives an empty string.
    for (int i = 0; i < 500 && !Files::Exists(Calls(name)); ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return Files::Exists(Calls(name)) ? Files::Read(Calls(name)) : "";
  }

 private:
  // Replaces PATH instead of adding to it. A program that was not installed by the test is then
  // not found, even if the machine has it.
  void SetUp() override { setenv("PATH", _folder.c_str(), true); }
  void TearDown() override { setenv("PATH", _path.c_str(), true); }
  std::filesystem::path Calls(const std::string& name) const { return _folder / (name + ".calls"); }

  std::filesystem::path _folder = Folders::Data() / "programs";
  // Read when the fixture is built, before SetUp changes the variable, so that TearDown can put it
  // back.
  std::string _path = std::getenv("PATH");
};

using Addresses = DesktopPrograms;

TEST_F(Addresses, OpenOnlyAsWebOrMail) {
  Install("xdg-open");
  // Refused are other schemes, an address without a host, options, and anything with a space or
  // line break in or around it.
  for (const char* refused : {"", "file:///etc/passwd", "javascript:alert(1)", "ftp://a.example", "--help", "https://",
                              "https://a.example --x", "https://a.example\n", "market://details?id=a", " mailto:a@b"})
    EXPECT_FALSE(AddressOpener::Get().Open(refused)) << refused;
  EXPECT_FALSE(Files::Exists(Folders::Data() / "programs/xdg-open.calls"));

  // The scheme may be in capitals. Quotes, backticks and $( ) must reach the program unchanged as
  // a single argument, which shows that no shell has read them.
  EXPECT_TRUE(AddressOpener::Get().Open("HTTPS://a.example/?q=$(id);'`ls`\"&b=%20"));
  EXPECT_EQ(CallOf("xdg-open"), "[HTTPS://a.example/?q=$(id);'`ls`\"&b=%20]\n");
}

TEST_F(Addresses, AreToldWhenNoProgramTakesThem) {
  Install("xdg-open", 3);
  std::vector<std::string> told;
  AddressOpener::Get().OnNoProgram.Add([&](const std::string& address) { told.push_back(address); });
  for (const char* address : {"mailto:help@a.example?subject=Vexmo", "https://a.example/?q=1"}) {
    // Open says true although the program will fail with 3, because the result is not known yet.
    // The news comes in a later frame, so frames are run until the list grows or five seconds are
    // over.
    EXPECT_TRUE(AddressOpener::Get().Open(address));
    const size_t before = told.size();
    for (int i = 0; i < 500 && told.size() == before; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      RunFrame();
    }
  }
  // For mail, listeners get the bare address without scheme and subject, while a web address is
  // passed on whole.
  EXPECT_THAT(told, ElementsAre("help@a.example", "https://a.example/?q=1"));
}

TEST(Device, KeepsItsId) {
  const std::string id = Device::Get().Id();
  EXPECT_EQ(id.size(), 36u);
  ResetProcess();
  EXPECT_EQ(Device::Get().Id(), id);
  // The id is kept in two files, and either must be able to restore the other. Damaging the first
  // one again at the end works only if the copy was repaired after its own damage.
  for (const char* file : {"identity.json", "identity-copy.json", "identity.json"}) {
    ResetProcess();
    WriteDeviceFile(file, R"({"id": "dam)");
    EXPECT_EQ(Device::Get().Id(), id) << "after damage to " << file;
  }
}

TEST(Device, KnowsItself) {
  Device& device = Device::Get();
  EXPECT_THAT(device.Locale(), testing::MatchesRegex("[a-z]+_[A-Z]+"));
  EXPECT_FALSE(device.Language().empty());
  EXPECT_FALSE(device.Model().empty());
  EXPECT_FALSE(device.OperatingSystem().empty());
  EXPECT_GT(device.AllocatedMemory(), 1 << 20);
}

TEST(Crashes, AreWrittenDownWithoutSecrets) {
  CrashReporter& reporter = CrashReporter::Get();
  reporter.Log("answer {\"payload-session\": \"0AFF\", \"room\": 7}");
  reporter.SetKey("PushToken", "c0ffee");
  reporter.Report(std::make_exception_ptr(std::runtime_error("no room")));
  reporter.SetCollection(false);
  reporter.Log("unwanted");
  const std::string diary = Files::Read(Folders::Data() / "device/crashes.log");
  // Values under names such as payload-session and PushToken are masked, while the room number
  // stays readable. The report has to be the last line, so nothing logged after collection was
  // switched off may follow it.
  EXPECT_THAT(diary, testing::ContainsRegex("\"room\": 7.*\n.*PushToken: .*\n.*no room\n$"));
  for (const char* hidden : {"0AFF", "c0ffee", "unwanted"}) EXPECT_EQ(diary.find(hidden), diary.npos) << hidden;
}

TEST(Analytics, AreWrittenDownWhileThePlayerAllowsIt) {
  Analytics& analytics = Analytics::Get();
  analytics.SetUserId("7");
  analytics.LogEvent("game_started", {{"round", 1}});
  analytics.SetCollection(false);
  analytics.LogEvent("unwanted");
  // The line carries the user's id, and as the file must end with it, the event logged after the
  // refusal was not written.
  EXPECT_THAT(Files::Read(Folders::Data() / "device/analytics.log"),
              testing::EndsWith("game_started {\"round\":1} user 7\n"));
}

class Notifications : public DesktopPrograms {
 protected:
  static void Schedule(const std::string& title, double inSeconds) {
    LocalNotifications& notifications = LocalNotifications::Get();
    notifications.RegisterChannel({"1", "Vexmo", "Main VX Channel"});
    notifications.Schedule({title, "<text>", "notification_icon", Clock::LocalNow().AddSeconds(inSeconds)}, "1");
  }
  // Those that are shown within so many seconds, where the desktop has no corner for them.
  static std::vector<std::string> ShownWithin(int seconds) {
    // Starts at the real time, the one Schedule counted from. Every call therefore begins again
    // near the moment of scheduling, not where the call before it ended.
    ManualClock clock(ClockSource().UtcNow());
    Clock::Use(&clock);
    std::vector<std::string> shown;
    Log::SetHandler([&shown](LogLevel, std::string_view line) { shown.emplace_back(line); });
    // Getting the service makes it load what an earlier process had scheduled. Without this
    // nothing would be there to be shown.
    LocalNotifications::Get();
    for (int i = 0; i < seconds; ++i) {
      clock.Advance(1);
      RunFrame();
    }
    Log::SetHandler(nullptr);
    return shown;
  }
};

TEST_F(Notifications, AreShownAtTheirTimeAfterARestart) {
  Schedule("late", 100);
  Schedule("early", 50);
  ResetProcess();
  // The first 60 seconds reach the notification at 50 but not the one at 100. The next start runs
  // through 110 and must show the late one without repeating the early one.
  EXPECT_THAT(ShownWithin(60), ElementsAre("early: <text>"));
  ResetProcess();
  EXPECT_THAT(ShownWithin(110), ElementsAre("late: <text>"));
  ResetProcess();
  Schedule("cancelled", 5);
  LocalNotifications::Get().CancelAll();
  ResetProcess();
  EXPECT_THAT(ShownWithin(10), ElementsAre());
}

TEST_F(Notifications, AreHandedToTheDesktop) {
  Install("notify-send");
  Schedule("title", 0);
  ShownWithin(2);
  // The -- keeps a title that begins with a dash from being read as an option, and the < is
  // escaped because the desktop may treat the text as markup.
  EXPECT_EQ(CallOf("notify-send"), "[--app-name=Vexmo]\n[--]\n[title]\n[&lt;text>]\n");
}

TEST(Links, LeadIntoTheGame) {
  const std::string target = "https://a.example/?invitedby=abc&x=%20";
  const std::string link =
      DynamicLinks::Get().CreateShortLink({target, "https://short.example/i", "a", "b", "c"}).Get().url;
  AppLinks& links = AppLinks::Get();
  // Opened before anybody listens, and still its target must arrive. It takes some frames to
  // resolve, so the direct link opened later is received first.
  links.Open(link);

  std::vector<std::string> received;
  links.Activated.Add({[&](const std::string& url) { received.push_back(url); }});
  DynamicLinks::Get().Received.Add({[&](const DynamicLink& each) {
    EXPECT_EQ(each.match, LinkMatch::Perfect);
    received.push_back(each.url);
  }});
  links.Open("vexmo://shop");
  ManualClock clock;
  Clock::Use(&clock);
  for (int i = 0; i < 3; ++i) {
    clock.Advance(1);
    RunFrame();
  }
  EXPECT_THAT(received, ElementsAre("vexmo://shop", target));
}

using Sharing = DesktopPrograms;

TEST_F(Sharing, GoesToTheClipboard) {
  // The desktop shares by copying: text and address go to the clipboard on two lines, and the
  // title is left out.
  const auto result = ShareSheet::Get().Share({"Play!", "Come and play", "https://a.example"}).Get();
  EXPECT_EQ(result.outcome, ShareOutcome::Shared);
  EXPECT_EQ(Clipboard::Get().Text(), "Come and play\nhttps://a.example");
  EXPECT_EQ(vexmo::Clipboard::Text(), Clipboard::Get().Text()) << "text fields paste from there";
}

class Reader : public DesktopPrograms {
 protected:
  static ScreenReaderElement& Add(GameObject& parent, const std::string& text) {
    auto& element = GameObject::Make(text, &parent).AddComponent<ScreenReaderElement>();
    element.SpokenText = text;
    return element;
  }
};

TEST_F(Reader, ReadsThePageUnlessPaused) {
  std::vector<std::string> spoken;
  Log::SetHandler(
      [&spoken](LogLevel, std::string_view line) { spoken.emplace_back(line.substr(line.find(": ") + 2)); });
  GameObject& behind = GameObject::Make("behind");
  GameObject& page = GameObject::Make("page");
  Add(behind, "covered");
  Add(page, "first");
  Add(page, "off").SetEnabled(false);
  Add(page, "").Object().AddComponent<Text>().Content = "<b>second</b>";

  ScreenReader& reader = ScreenReader::Get();
  reader.Speak("unheard");
  reader.SetEnabled(true);
  reader.SetPage(&page);
  reader.FocusTop();
  Input::KeyDown(Key::Tab);
  RunFrame();
  reader.MoveFocus(1);
  reader.Pause();
  reader.FocusTop();
  reader.Speak("loading");
  // Tab skips the disabled element and reads the Text of the last one without its tags. Moving on
  // from the end reads it again. Pausing silences the focus but not Speak, and "covered" lies
  // outside the page.
  EXPECT_THAT(spoken, ElementsAre("first", "second", "second", "loading"));
  EXPECT_EQ(reader.Focused()->Object().Name, "");
  Log::SetHandler(nullptr);

  ResetProcess();
  // Being switched on is remembered over a restart.
  EXPECT_TRUE(ScreenReader::Get().IsActive());
}

TEST_F(Reader, SpeaksAloud) {
  Install("espeak-ng");
  ScreenReader::Get().SetEnabled(true);
  ScreenReader::Get().Speak("-w a file");
  // After -- the text cannot be taken for an option, although it begins like one.
  EXPECT_THAT(CallOf("espeak-ng"), testing::EndsWith("[--]\n[-w a file]\n"));
}

}  // namespace vexmo::platform
