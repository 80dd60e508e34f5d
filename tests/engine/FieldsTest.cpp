/*
 * Checks how JSON text becomes structs and how structs become text again, driven by the table that
 * a struct's static Fields() returns. FromText lays the text over a freshly built struct, so
 * member defaults matter, and ToText writes the members in table order. The last tests turn to
 * ParseJson and JsonText themselves, to the limits on depth and member count, and to maps keyed by
 * an enum.
 */
#include <gtest/gtest.h>

#include "engine/data/Fields.h"

namespace vexmo {
namespace {

enum class Side { Left, Right };
// An enumerator is read by the names given here, so "Up" is refused, while ToText writes its
// number: Right becomes 1.
constexpr auto Enumerators(Side) {
  return std::to_array<std::pair<std::string_view, Side>>({{"Left", Side::Left}, {"Right", Side::Right}});
}

struct Wallet {
  int currency = 0;
  int64_t amount = 7;

  static constexpr auto Fields() {
    return FieldTable(Field("currency", &Wallet::currency), Field("amount", &Wallet::amount));
  }
};

struct Player {
  int64_t userId = 1;
  std::optional<std::string> email = "none";
  std::vector<Wallet> wallets = {{1, 1}};
  SingleOrArray<int> levels;
  std::map<std::string, double> scores;
  std::shared_ptr<const Wallet> best;
  Side side = Side::Left;
  std::string secret;

  static constexpr auto Fields() {
    // The wallets are read under either name but written as "wallets"; secret is written but stays
    // empty when read.
    return FieldTable(Field("userId", &Player::userId), Field("email", &Player::email),
                      Renamed("wallets", "purses", &Player::wallets), Field("levels", &Player::levels),
                      Field("scores", &Player::scores), Field("best", &Player::best), Field("side", &Player::side),
                      WriteOnly("secret", &Player::secret));
  }
};

TEST(Fields, TellsAbsentNullAndEmptyApart) {
  const auto absent = FromText<Player>("{}");
  EXPECT_EQ(absent.userId, 1);
  EXPECT_EQ(absent.email, "none");
  EXPECT_EQ(absent.wallets.size(), 1u);

  // Null clears a member instead of leaving its default: userId goes to 0, not back to 1.
  const auto null = FromText<Player>(R"({"userId":null,"email":null,"wallets":null})");
  EXPECT_EQ(null.userId, 0);
  EXPECT_FALSE(null.email);
  EXPECT_TRUE(null.wallets.empty());

  EXPECT_EQ(FromText<Player>(R"({"email":""})").email, "");
}

TEST(Fields, ReadsWhatServersSend) {
  // The text opens with a byte order mark, and 9007199254740993 is 2^53 + 1, which a double would
  // round to 9007199254740992.
  const auto player = FromText<Player>(
      "\xEF\xBB\xBF"
      R"({"USERID":"9007199254740993","purses":[{"currency":2}],"levels":3,"scores":{"a":1.5},"best":{"amount":4},
          "side":"Right","secret":"x","unknown":[]})");
  EXPECT_EQ(player.userId, 9007199254740993);
  EXPECT_EQ(player.wallets.at(0).amount, 7);
  EXPECT_EQ(player.levels->at(0), 3);
  EXPECT_EQ(player.scores.at("a"), 1.5);
  EXPECT_EQ(player.best->amount, 4);
  EXPECT_EQ(player.side, Side::Right);
  EXPECT_EQ(player.secret, "");
}

TEST(Fields, WritesMembersInTheOrderOfTheTable) {
  Player player{.userId = 5, .wallets = {}, .side = Side::Right, .secret = "s"};
  EXPECT_EQ(ToText(player),
            R"({"userId":5,"email":"none","wallets":[],"levels":null,"scores":{},"best":null,"side":1,"secret":"s"})");
}

TEST(Fields, NamesTheWayToAWrongMember) {
  try {
    FromText<Player>(R"({"wallets":[{"currency":"many"}]})");
    FAIL();
  } catch (const JsonError& error) {
    EXPECT_STREQ(error.what(), R"(wallets.currency: expected a whole number, got "many")");
  }
}

TEST(Fields, RefusesNumbersThatWouldChangeOnTheWay) {
  // Cut to 32 bits, 4294967297 would pass for 1 and 4294967296 for Left.
  for (const char* text :
       {R"({"best":{"currency":4294967297}})", R"({"best":{"currency":"-2147483649"}})",
        R"({"userId":9223372036854775808})", R"({"side":4294967296})", R"({"side":"Up"})", R"({"scores":{"a":"nan"}})"})
    EXPECT_THROW(FromText<Player>(text), JsonError) << text;
  EXPECT_EQ(FromText<Player>(R"({"userId":9223372036854775807})").userId, INT64_MAX);
  EXPECT_EQ(FromText<Wallet>(R"({"currency":-2147483648})").currency, INT32_MIN);
}

TEST(Fields, RefusesLevelsThatWouldOverflowTheStack) {
  // The nesting sits under a key that Player lacks, so skipped values count towards the depth as
  // well; inside a string, brackets do not, even after an escaped quote.
  const std::string deep = std::string(200'000, '[') + std::string(200'000, ']');
  EXPECT_THROW(FromText<Player>(R"({"a":)" + deep + R"(,"b":1,"c":2})"), JsonError);
  EXPECT_EQ(FromText<std::string>(R"("\")" + deep + '"'), '"' + deep);
}

TEST(Fields, RefusesAnObjectThatWouldStallTheParser) {
  const auto object = [](int members) {
    std::string text = "{";
    for (int i = 0; i < members; ++i) text += fmt::format(R"("{}":0,)", i);
    // Overwrites the last comma, so members must be at least 1.
    text.back() = '}';
    return text;
  };
  EXPECT_EQ(ParseJson(object(1000)).size(), 1000u);
  EXPECT_THROW(ParseJson(object(100'000)), JsonError);
}

TEST(Fields, ParsesEveryKindOfValueInItsOrder) {
  const std::string text = R"({"b":[1,-2,0.5,18446744073709551615,[],{}],"a":{"x":null,"y":[{"z":true}]},"":"é"})";
  EXPECT_EQ(JsonText(ParseJson(text)), text);
  // A repeated key keeps its first place but takes the last value whole.
  EXPECT_EQ(JsonText(ParseJson(R"({"a":1,"b":2,"a":{"c":3}})")), R"({"a":{"c":3},"b":2})");
  for (const char* broken : {"{", R"({"a"})", "[1,]", "1 2", "1e999"})
    EXPECT_THROW(ParseJson(broken), JsonError) << broken;
}

TEST(Fields, ReadsWhatItWrote) {
  using Shares = std::map<Side, float>;
  const Shares shares = {{Side::Left, 3}, {Side::Right, 0.1f}};
  EXPECT_EQ(ToText(shares), R"({"0":3.0,"1":0.1})");
  EXPECT_EQ(FromText<Shares>(ToText(shares)), shares);
}

}  // namespace
}  // namespace vexmo
