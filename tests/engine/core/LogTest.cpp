/*
 * Collects what Log passes to a handler and compares lines before and after their secrets are
 * masked.
 */
#include <gtest/gtest.h>

#include <vector>

#include "engine/core/Log.h"

namespace vexmo {

TEST(Log, HandsWantedLinesToItsHandler) {
  std::vector<std::string> lines;
  Log::SetHandler([&lines](LogLevel, std::string_view line) { lines.emplace_back(line); });
  // Without arguments the text is not a pattern, so its braces stay.
  Log::Information("a {0} stays");
  Log::SetLowestLevel(LogLevel::Warning);
  Log::Information("not {}", "wanted");
  Log::Warning("{} of {}", 1, 2);
  // The token is already masked when the handler gets the line.
  Log::Error("logged in with {}", R"({"token":"abc"})");
  EXPECT_EQ(lines, (std::vector<std::string>{"a {0} stays", "1 of 2", R"(logged in with {"token":"***"})"}));
}

TEST(Log, MasksSecrets) {
  // A masked value ends at its own closing quote: an escaped quote inside belongs to it, while
  // after a double backslash the quote closes it. Numbers, URL parameters and text cut off midway
  // are masked too. An empty value stays, and so does that of errorLocalizationKey.
  const std::pair<const char*, const char*> lines[] = {
      {R"({"userId":7,"session":"ab\"c","ticket" : "x","name":"Ann"})",
       R"({"userId":7,"session":"***","ticket" : "***","name":"Ann"})"},
      {R"({"body":"{\"accessToken\":\"abc\",\"x\":1}"})", R"({"body":"{\"accessToken\":\"***\",\"x\":1}"})"},
      {R"("{\"password\":\"a\\\"b\",\"x\":1}")", R"("{\"password\":\"***\",\"x\":1}")"},
      {R"({"password":123,"next":1})", R"({"password":***,"next":1})"},
      {"push/poll?token=0aff&after=3", "push/poll?token=***&after=3"},
      {"errorLocalizationKey = TAKEN, sharedKey = abc", "errorLocalizationKey = TAKEN, sharedKey = ***"},
      {"Session: abc def", "Session: *** def"},
      {R"({"session":"ends in a backslash\\","name":"Ann"})", R"({"session":"***","name":"Ann"})"},
      {"Set key: Language value: English", "Set key: Language value: English"},
      {"Set key: SessionToken value: abc", "Set key: SessionToken value: ***"},
      {R"({"token":"cut off)", R"({"token":"***)"},
      {R"({"session":"","keys":["a"],"time":"12:00:00"})", R"({"session":"","keys":["a"],"time":"12:00:00"})"},
  };
  for (const auto& [line, masked] : lines) EXPECT_EQ(Log::MaskSecrets(line), masked);
}

}  // namespace vexmo
