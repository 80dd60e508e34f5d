/*
 * Checks a value that shows local changes before the server has answered them. Unanswered changes
 * stay in the order they began, on top of what the server last told.
 */
#include <gmock/gmock.h>

#include <string>

#include "services/caching/Predicted.h"

namespace vexmo::services {
namespace {

using Text = Predicted<std::string>;

Text::Change Append(const char* letter) {
  return [letter](std::string& text) { text += letter; };
}

TEST(PredictedStates, KeepWhatTheServerHasNotAnswered) {
  Text text("0");
  const auto before = text.Current();
  const auto a = text.Begin(Append("a")), b = text.Begin(Append("b")), c = text.Begin(Append("c"));
  EXPECT_EQ(*text.Current(), "0abc");
  // A state handed out earlier is a snapshot and must not change under its holder.
  EXPECT_EQ(*before, "0");

  text.Tell("1");  // asked for before any of them
  EXPECT_EQ(*text.Current(), "1abc");
  text.Accept(a, Append("!"));
  // The server's addition belongs to a, so it lands before b and c.
  EXPECT_EQ(*text.Current(), "1a!bc");
  text.Refuse(b);
  EXPECT_EQ(*text.Current(), "1a!c");
  text.Accept(c);
  text.Tell("2");
  EXPECT_EQ(*text.Current(), "2");
}

TEST(PredictedStates, LeaveOutAChangeThatFailsAndAnswersFromBeforeAReset) {
  Text text("0");
  const auto broken = text.Begin([](std::string& half) {
    half += "half";
    throw std::runtime_error("no such room");
  });
  const auto whole = text.Begin(Append("a"));
  // What the change wrote before it threw is dropped too: 0a, not 0halfa.
  EXPECT_EQ(*text.Current(), "0a");
  text.Accept(broken);
  EXPECT_EQ(*text.Current(), "0a");

  text.Reset("next player");
  text.Accept(whole, Append("!"));
  text.Refuse(whole);
  EXPECT_EQ(*text.Current(), "next player");
}

}  // namespace
}  // namespace vexmo::services
