#include <gtest/gtest.h>

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Secrets.h"
#include "tests/support/WholeGame.h"

namespace vexmo::app {
namespace {

void UseKeysOfTheKeptFolders() {
  Files::Write(Folders::Data() / "secrets.json",
               ToText(Secrets{std::string(64, '1'), std::string(32, '2'), "tested", "testsalt"}));
}

// In the folder that holds this test's data and cache.
void Tar(const std::string& arguments) {
  const std::string command = fmt::format("tar -C '{}' {}", Folders::Data().parent_path().string(), arguments);
  ASSERT_EQ(std::system(command.c_str()), 0) << command;
}

// What that version left on a device and its server. Every later one has to open it, so it is never made anew.
TEST(DataFolder, OfAnEarlierVersionOpens) {
  UseKeysOfTheKeptFolders();
  Tar(fmt::format("-xzf '{}/tests/app/data-1.17.tar.gz'", Folders::Assets().parent_path().string()));
  support::WholeGame game;
  Log::SetHandler([](LogLevel level, std::string_view line) { EXPECT_NE(level, LogLevel::Error) << line; });
  game.Do("do open-data-folder");
}

// Run by hand, to keep the folder of another version.
TEST(DataFolder, DISABLED_IsPacked) {
  UseKeysOfTheKeptFolders();
  support::WholeGame().Do("do fill-data-folder");
  Tar("-czf data.tar.gz --owner=0 --group=0 --exclude=secrets.json --exclude=port --exclude='*.log' "
      "--exclude='*.png*' data cache");
}

TEST(DataFolder, KeepsItsGuestWithoutTheDevicesOwnFiles) {
  support::WholeGame game;
  game.Do("do begin-at-home");
  Files::Delete(Folders::Data() / "device");
  game.Do("restart\ndo arrive\nexpect player \"guest#1\"");
  game.Do("logout\nwait for \"Who's playing?\"\nrestart\ndo arrive\nexpect player \"guest#1\"");
}

}  // namespace
}  // namespace vexmo::app
