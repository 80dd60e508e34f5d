/*
 * Checks the small text helpers by fixed examples: numbers, versions, strings, encodings and
 * colours. Failure takes two forms: the parsers of numbers, versions and colours return an empty
 * result, while the hex and base64 decoders throw. Strings are UTF-8, where bytes, characters and
 * UTF-16 units give different lengths.
 */
#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

#include "engine/core/Encoding.h"
#include "engine/core/Geometry.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/core/Version.h"

namespace vexmo {

TEST(Numbers, RoundAndTruncateSafely) {
  const std::pair<double, double> rounded[] = {{0.5, 0}, {1.5, 2}, {2.5, 2}, {-0.5, 0}, {-1.5, -2}, {2.4999, 2}};
  for (const auto& [value, whole] : rounded) {
    EXPECT_EQ(RoundHalfToEven(value), whole);
    EXPECT_EQ(RoundHalfToEven(float(value)), float(whole));
  }
  EXPECT_EQ(ToInt(-2.9), -2);
  // Converting NaN or a number out of range to an integer is undefined in C++, so these cases need
  // answers of their own.
  EXPECT_EQ(ToInt(std::numeric_limits<double>::quiet_NaN()), 0);
  EXPECT_EQ(ToInt(3e9), INT32_MAX);
  EXPECT_EQ(ToInt(-3e9), INT32_MIN);
  EXPECT_EQ(ToInt64(9.3e18), INT64_MAX);
  EXPECT_EQ(ToInt64(9007199254740992.0), 9007199254740992);
  EXPECT_EQ(Clamp(5, 0, 3), 3);
  // With bounds the wrong way round the lower one is tested first: 5 is below 6 and gives 6, while
  // 7 is not and is cut to 3.
  EXPECT_EQ(Clamp(5, 6, 3), 6);
  EXPECT_EQ(Clamp(7, 6, 3), 3);
}

TEST(Numbers, ReadAndWriteWithAPoint) {
  EXPECT_EQ(NumberText(0.1), "0.1");
  EXPECT_EQ(NumberText(0.1f), "0.1");
  EXPECT_EQ(NumberText(3.0), "3");
  EXPECT_EQ(NumberText(1e20), "1E+20");
  EXPECT_EQ(ParseDouble(" +2.5 "), 2.5);
  EXPECT_EQ(ParseInteger<int64_t>("-9223372036854775808"), INT64_MIN);
  for (const char* text : {"", "2,5", "1 2", "nan", "+-1", "abc"}) EXPECT_FALSE(ParseDouble(text)) << text;
  for (const char* text : {"", "2.5", "3000000000", "0x1", "--1"}) EXPECT_FALSE(ParseInteger(text)) << text;
}

TEST(Version, ComparesPartByPart) {
  // A missing part ranks below 0, so 1.2 comes before 1.2.0; parts compare as numbers, so 1.10
  // follows 1.2.3.
  const char* ordered[] = {"1.2", "1.2.0", "1.2.0.0", "1.2.3", "1.10", "2.0"};
  for (size_t i = 1; i < std::size(ordered); ++i)
    EXPECT_LT(*Version::Parse(ordered[i - 1]), *Version::Parse(ordered[i])) << ordered[i];
  EXPECT_EQ(Version::Parse("1.2.3.4")->ToThreeParts(), Version(1, 2, 3));
  EXPECT_EQ(Version(1, 2, 3).ToString(), "1.2.3");
  for (const char* text : {"", "1", "1.2.3.4.5", "1..2", "1.-2", "1.a"}) EXPECT_FALSE(Version::Parse(text)) << text;
}

TEST(Strings, CountAndCutAsPlayersTypeThem) {
  // The é is one UTF-16 unit and the emoji two, so 1 + 2 + 1 = 4. A prefix of 2 units would split
  // the emoji and therefore stops before it.
  const std::string text = "é😀x";
  EXPECT_EQ(CharacterCount(text), 3u);
  EXPECT_EQ(Utf16Length(text), 4u);
  EXPECT_EQ(Utf16Prefix(text, 2), "é");
  EXPECT_EQ(Utf16Prefix(text, 3), "é😀");
  EXPECT_EQ(Utf16Prefix(text, 9), text);
  EXPECT_EQ(CharacterCount("\xff\xc3"), 2u) << "broken bytes are no reason to fail";
}

TEST(Strings, CompareWithoutCase) {
  EXPECT_TRUE(EqualsIgnoringCase("ÅSA", "åsa"));
  EXPECT_FALSE(EqualsIgnoringCase("asa", "åsa"));
  EXPECT_LT(CompareIgnoringCase("guest", "Guest#1"), 0);
  EXPECT_GT(CompareIgnoringCase("b", "A"), 0);
  EXPECT_TRUE(StartsWithIgnoringCase("GUEST#12", "guest#"));
  EXPECT_FALSE(StartsWithIgnoringCase("gue", "guest#"));
}

TEST(Strings, TrimSplitReplaceAndFillIn) {
  EXPECT_EQ(Trim(" \u00a0a b\n"), "a b");
  EXPECT_TRUE(IsBlank(" \t\u2003"));
  EXPECT_EQ(Split("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(Split("", ","), std::vector<std::string>{""});
  EXPECT_EQ(Replace("a--b--", "--", "-"), "a-b-");
  EXPECT_EQ(Replace("ab", "", "-"), "ab");
  EXPECT_EQ(Split("ab", ""), std::vector<std::string>{"ab"});
  // The inserted "{1}" is not filled in again, a format behind the colon is accepted, and braces
  // without an argument stay.
  EXPECT_EQ(FillIn("{1} of {0:D1} {2} { {0", {"{1}", "b"}), "b of {1} {2} { {0");
  // The invisible U+2060 behind < keeps the text from being read as a tag.
  EXPECT_EQ(EscapeMarkup("<b> & co"), "<\u2060b> & co");
}

TEST(Encoding, GoesThereAndBack) {
  const std::string bytes("\x0a\xff\x00z", 4);
  EXPECT_EQ(ToHex(bytes), "0aff007a");
  EXPECT_EQ(FromHex("0AFF007a5"), bytes);
  EXPECT_THROW(FromHex("0g"), std::invalid_argument);
  // Lengths 0 to 4 cover each amount of base64 padding.
  for (size_t length = 0; length <= bytes.size(); ++length)
    EXPECT_EQ(FromBase64(ToBase64(bytes.substr(0, length))), bytes.substr(0, length));
  EXPECT_EQ(ToBase64(bytes), "Cv8Aeg==");
  EXPECT_EQ(FromBase64("Cv8Aeg==\n"), bytes);
  EXPECT_THROW(FromBase64("?"), std::invalid_argument);
  EXPECT_EQ(EscapeUrl("a b+é"), "a%20b%2B%C3%A9");
}

TEST(Colours, AreReadAsOnTheWeb) {
  // Short forms double each digit, f80 to FF8800; without alpha the colour is opaque.
  const std::pair<const char*, const char*> colours[] = {{"#f80", "#FF8800FF"},
                                                         {"#F808", "#FF880088"},
                                                         {"#F99A24", "#F99A24FF"},
                                                         {"#F99A2480", "#F99A2480"},
                                                         {"Navy", "#000080FF"}};
  for (const auto& [text, meant] : colours) EXPECT_EQ(ColourText(ParseColour(text).value()), meant);
  for (const char* text : {"", "F99A24", "#F99A2", "#F99A2G", "#-F9A24"}) EXPECT_FALSE(ParseColour(text)) << text;
}

}  // namespace vexmo
