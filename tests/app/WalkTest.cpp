/*
 * Plays short scripts through a Walk and compares the reason it gives for failing, including the
 * file and line of the step at fault.
 */
#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/screen/Screen.h"
#include "walks/Walk.h"

namespace vexmo::walks {
namespace {

using testing::HasSubstr;

// Why the walk fails; empty when it doesn't.
std::string FailureOf(const std::string& steps) {
  const auto file = Folders::Data() / "test.walk";
  Files::Write(file, steps);
  Screen::Open({"test", 54, 96, true});
  Walk walk(Folders::Data());
  // Lets a script log an error on demand: a walk fails on a logged error unless an earlier allow
  // step covers its text.
  walk.Teach("complain", [](const Step& step) { Log::Error(step.Word(1)); });
  try {
    walk.Play(file);
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

TEST(Walk, FailsAtTheLineWhereTheGameDoesSomethingElse) {
  EXPECT_EQ(FailureOf("allow error full\ncomplain \"the disk is full\"\nexpect no Cover"), "");
  EXPECT_THAT(FailureOf("allow error full\ncomplain broken"),
              HasSubstr("test.walk:2: the game logged an error: broken"));
  EXPECT_THAT(FailureOf("# a remark\ntap Nothing"), HasSubstr("test.walk:2: Nothing is not on the screen"));
  EXPECT_THAT(FailureOf("dance"), HasSubstr("unknown step dance"));
}

}  // namespace
}  // namespace vexmo::walks
