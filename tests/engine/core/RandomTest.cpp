/*
 * Feeds Random a fixed source or a seed and checks its bounds, repeatable shuffles and the shape
 * of its identifiers.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <vector>

#include "engine/core/Random.h"

namespace vexmo {

TEST(Random, KeepsToItsBounds) {
  for (const double fraction : {0.0, 0.5, 1.0}) {
    Random::Use([fraction] { return fraction; });
    // The upper bound is excluded even when the source returns exactly 1: fractions 0, 0.5 and 1
    // give 3, 4 and 5.
    EXPECT_EQ(Random::Whole(3, 6), 3 + std::min(int(3 * fraction), 2));
    EXPECT_EQ(Random::Whole(-5, -5), -5);
    EXPECT_FLOAT_EQ(Random::Between(-1, 1), float(2 * fraction - 1));
    const auto [x, y] = Random::InUnitDisc();
    // Leaves room for rounding in the coordinates.
    EXPECT_LE(x * x + y * y, 1.0001);
  }
  Random::Use([] { return 1; });
  // The width of this range does not fit into an int, so it has to be computed in a wider type.
  EXPECT_EQ(Random::Whole(INT32_MIN, INT32_MAX), INT32_MAX - 1);
}

TEST(Random, RepeatsItselfFromASeed) {
  const auto shuffled = [] {
    Random::Seed(7);
    std::vector<int> cards = {1, 2, 3, 4, 5, 6, 7, 8, 9};
    Random::Shuffle(cards);
    return cards;
  };
  const auto cards = shuffled();
  EXPECT_EQ(cards, shuffled());
  EXPECT_FALSE(std::is_sorted(cards.begin(), cards.end()));
  EXPECT_EQ(std::set(cards.begin(), cards.end()).size(), 9u);
}

TEST(Random, MakesNamesThatNobodyElseHas) {
  const std::string guid = Random::Guid();
  ASSERT_EQ(guid.size(), 36u);
  for (const size_t dash : {8, 13, 18, 23}) EXPECT_EQ(guid[dash], '-');
  EXPECT_EQ(guid.find_first_not_of("0123456789abcdef-"), guid.npos);
  std::set<std::string> names;
  for (int i = 0; i < 100; ++i) names.insert(Random::ShortGuid());
  EXPECT_EQ(names.size(), 100u);
  for (const std::string& name : names) {
    EXPECT_EQ(name.size(), 22u);
    // These characters of base64 have a meaning of their own in URLs or paths.
    EXPECT_EQ(name.find_first_of("+/="), name.npos);
  }
}

}  // namespace vexmo
