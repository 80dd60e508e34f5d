/*
 * Runs the tests with data and cache folders under a fresh temporary folder, which a listener
 * empties after each test and removes at the end.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/Engine.h"

namespace {
// Each test finds no files of another one, let alone of the person who runs it.
class FreshProcess : public testing::EmptyTestEventListener {
 public:
  FreshProcess() {
    std::string folder = std::filesystem::temp_directory_path() / "vexmo-test-XXXXXX";
    // mkdtemp writes the final name over the six X in the string's own buffer, which is why it
    // needs data() of a variable.
    _folder = mkdtemp(folder.data());
    setenv("VEXMO_DATA", (_folder / "data").c_str(), true);
    setenv("VEXMO_CACHE", (_folder / "cache").c_str(), true);
    unsetenv("VEXMO_SECRETS");
  }
  ~FreshProcess() override { std::filesystem::remove_all(_folder); }

 private:
  // The game ends before the folders go; files written while it ends would otherwise be found by
  // the next test.
  void OnTestEnd(const testing::TestInfo&) override {
    vexmo::EndProcess();
    std::filesystem::remove_all(_folder / "data");
    std::filesystem::remove_all(_folder / "cache");
  }

  std::filesystem::path _folder;
};
}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  // The list owns the listener and deletes it at exit, which is when the temporary folder is
  // removed.
  testing::UnitTest::GetInstance()->listeners().Append(new FreshProcess);
  return RUN_ALL_TESTS();
}
