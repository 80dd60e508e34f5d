#include <gtest/gtest.h>

#include "engine/canvas/Sprite.h"
#include "engine/core/Clock.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/World.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"
#include "platform/ShareSheet.h"
#include "services/core/GameId.h"
#include "services/core/Locale.h"
#include "services/device/ApplicationPauseListener.h"
#include "services/device/LowMemoryListener.h"
#include "services/device/SharingHelper.h"
#include "services/extensions/StringExtensions.h"
#include "services/files/ConcurrentPersistentStorageRepository.h"

namespace vexmo::services {
namespace {

// Keeps only the keys, the latest value for each, which is all that these tests read.
struct Reporter : platform::CrashReporter {
  std::map<std::string, std::string> keys;
  void Log(const std::string&) override {}
  void Report(const std::exception_ptr&) override {}
  void SetKey(const std::string& key, const std::string& value) override { keys[key] = value; }
  void SetUserId(const std::string&) override {}
  void SetCollection(bool) override {}
};

TEST(ApplicationPauseListener, TellsEachChangeOnce) {
  ManualClock clock;
  Clock::Use(&clock);
  // Zone and clock are both set here, so the expected "+2" and "02:00:00" don't depend on the
  // machine.
  TimeZone::Use("Africa/Cairo");
  auto& reporter = platform::CrashReporter::Use<Reporter>();
  std::string heard;
  ApplicationPauseListener::OnPauseEvent().Add([&] { heard += "pause "; });
  ApplicationPauseListener::OnResumeEvent().Add([&] { heard += "resume "; });
  ApplicationPauseListener::OnAppPauseEvent().Add([&](bool isPaused) { heard += isPaused ? "+ " : "- "; });
  // Two listeners exist at once, yet each change must be heard once and not once per copy.
  for (int copies = 0; copies < 2; ++copies) GameObject::Make("Listener").AddComponent<ApplicationPauseListener>();
  World::Get().Focus(false);
  World::Get().Pause(true);
  World::Get().Pause(false);
  World::Get().Focus(true);
  EXPECT_EQ(heard, "pause + - resume ");
  EXPECT_EQ(reporter.keys["Background"], "false");
  EXPECT_EQ(reporter.keys["TimeZone"], "+2");
  EXPECT_EQ(reporter.keys["TimeDiff"], "02:00:00");
  // Drops the handlers, so heard stays as it was, but the reporter still learns of the change.
  ApplicationPauseListener::DisposeAll();
  World::Get().Focus(false);
  EXPECT_EQ(heard, "pause + - resume ");
  EXPECT_EQ(reporter.keys["Background"], "true");
}

TEST(LowMemoryListener, DropsUnusedArtAndSaysSo) {
  auto& reporter = platform::CrashReporter::Use<Reporter>();
  // A weak pointer doesn't keep the sprite alive, so it can show that the last owner let go.
  const std::weak_ptr<Sprite> unused = Sprite::Named("nothing/of/this/name");
  GameObject::Make("Listener").AddComponent<LowMemoryListener>();
  platform::Device::Get().LowMemory();
  EXPECT_TRUE(unused.expired());
  EXPECT_EQ(reporter.keys["LowMem"], "true");
}

// Returns a promise that stays open until the test resolves it, as a real sheet waits for the
// user.
struct Sheet : platform::ShareSheet {
  platform::SharedContent content;
  Promise<platform::ShareResult> result;
  Promise<platform::ShareResult> Share(const platform::SharedContent& shared) override {
    content = shared;
    return result;
  }
};

TEST(Sharing, ReportsWhatBecameOfIt) {
  auto& helper = Assets::Make<SharingHelper>("helper");
  EXPECT_EQ(helper.Get(), nullptr);
  // Only Shared becomes true. An unknown outcome is told as not shared, and the target is passed
  // on in each case.
  for (const auto& [outcome, expected] :
       {std::pair(platform::ShareOutcome::Shared, "1mail"), std::pair(platform::ShareOutcome::NotShared, "0mail"),
        std::pair(platform::ShareOutcome::Unknown, "0mail")}) {
    // Each round needs a new sheet, because the promise of the last one is already settled.
    auto& sheet = platform::ShareSheet::Use<Sheet>();
    std::string heard;
    helper.ShareText("Duel?", "Play!", "https://vexmo.example/1",
                     [&](bool isShared, const std::string& target) { heard = std::to_string(isShared) + target; });
    EXPECT_EQ(sheet.content.link, "https://vexmo.example/1");
    sheet.result.Resolve({outcome, "mail"});
    EXPECT_EQ(heard, expected);
  }
}

TEST(TextFiles, TurnFailuresIntoAnswers) {
  using Repository = ConcurrentPersistentStorageRepository;
  Files::CreateFolder(Folders::Data());
  const Repository files(Folders::Data(), Folders::Cache(), Folders::Assets());
  const auto kept = Repository::FileType::Persistent;
  EXPECT_FALSE(files.HasFile(kept, "record", true));
  EXPECT_EQ(files.LoadFile(kept, "record", false), std::nullopt);
  EXPECT_TRUE(files.SaveFile(kept, "record", "Grüße", true));
  // The file on disk starts with a byte order mark, which LoadFile takes off again.
  EXPECT_EQ(Files::Read(Folders::Data() / "record"), "\ufeffGrüße");
  EXPECT_EQ(files.LoadFile(kept, "record", true), "Grüße");
  EXPECT_TRUE(files.DeleteFile(kept, "record", true));
  // Deleting a file that is already gone counts as success, but a path in a missing folder
  // doesn't.
  EXPECT_TRUE(files.DeleteFile(kept, "record", true));
  EXPECT_FALSE(files.DeleteFile(kept, "nowhere/record", false));
  EXPECT_FALSE(files.SaveFile(kept, "nowhere/record", "", false));
  // For this type the name comes back as it was, with no folder put before it.
  EXPECT_EQ(files.UpdateFilename(Repository::FileType(7), "record"), "record");
}

TEST(Ids, AreRead) {
  // Spaces at the start and the case of the letters don't matter.
  EXPECT_EQ(GameId::ParseGameIdString(" word LARK").GetAbbreviation(), "WL");
  EXPECT_EQ(GameId::ParseGameIdString("nothing"), GameId::Unknown());
  EXPECT_EQ(GameId::ParseGameIdString(""), GameId());
  EXPECT_EQ(GameId::All().size(), 10u);
  // Case and region are ignored, with either separator. A language that isn't known, such as ms,
  // becomes English, and so does an empty text.
  const std::pair<const char*, core::Locale> cases[] = {
      {"sv_SE", core::Locale::Swedish}, {"SV", core::Locale::Swedish},      {"nb-NO", core::Locale::Norwegian},
      {"ms_MY", core::Locale::English}, {"default", core::Locale::Default}, {"", core::Locale::English}};
  for (const auto& [text, locale] : cases) EXPECT_EQ(core::Locale::Parse(text), locale) << text;
  EXPECT_EQ(core::Locale::English, "EN");
}

TEST(StringExtensions, TestTexts) {
  // The last text passes with "c:d" as its ending, while "c" alone and "c-d" are refused below.
  for (const char* valid : {"a@b.co", "a.b-c+d@x-y.z1.info", "a@b.c:d"}) EXPECT_TRUE(IsValidEmail(valid)) << valid;
  for (const char* invalid : {"", "a", "a@b", "@b.co", "a@b.c", "a@.co", "a@b..co", "a@b@c.co", "a b@c.co", "a@b.c-d"})
    EXPECT_FALSE(IsValidEmail(invalid)) << invalid;
  // A matcher that backtracks or recurses for each character could stall or exhaust the stack on
  // this length.
  EXPECT_FALSE(IsValidEmail("a@b." + std::string(100'000, 'c') + "!")) << "and at once";
  for (const char* valid : {"http://a.example", "https://a.example/b c?d=e#f"}) EXPECT_TRUE(IsValidUri(valid)) << valid;
  // Both an http or https scheme and a host are needed, while the space in the path above is
  // accepted.
  for (const char* invalid : {"", "a.example", "/a/b", "ftp://a.example", "http://", "http:a"})
    EXPECT_FALSE(IsValidUri(invalid)) << invalid;
}

TEST(StringExtensions, ChangeTexts) {
  EXPECT_EQ(Escape("a/b c+d"), "a%2fb%20c%2bd");
  // Escaping works on UTF-8 bytes, so é becomes two escapes, with lower-case hex digits.
  EXPECT_EQ(Escape("-._~*()é"), "-._~*()%c3%a9");
  // %s and %d share one count that starts at 0. %i and %% are left alone.
  EXPECT_EQ(ConvertToCSharpFormat("%s beat %i of %d%%"), "{0} beat %i of {1}%%");
  // The line break, U+0085 and U+007F are removed, while the narrow space U+202F becomes the
  // no-break space U+00A0.
  EXPECT_EQ(RemoveUnsupportedCharactersForTextComponent("a\n b\u0085\u202fc\x7f é"), "a b\u00a0c é");
  // The first letter takes two bytes in UTF-8, so changing the first byte alone wouldn't do.
  EXPECT_EQ(Capitalize("état"), "État");
  EXPECT_EQ(Capitalize(""), "");
  EXPECT_EQ(TryParseColor("#FF0000", Colour{}), (Colour{1, 0, 0, 1}));
  // A text that isn't a colour gives back the fallback.
  EXPECT_EQ(TryParseColor("red?", Colour{0, 0, 0, 0}), (Colour{0, 0, 0, 0}));
}

}  // namespace
}  // namespace vexmo::services
