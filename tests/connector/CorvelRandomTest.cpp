#include <gmock/gmock.h>

#include "connector/spare/CorvelRandom.h"

namespace vexmo::connector {
namespace {

TEST(CorvelRandomTest, RepeatsItselfForASeed) {
  CorvelRandom random(0), same(int64_t(1) << 32);  // only the low half of a seed counts
  EXPECT_EQ(random.Next(), 1013904223);
  EXPECT_EQ(random.Next(), uint32_t(uint64_t(1013904223) * 1664525 + 1013904223));
  same.NextInt(1);  // 0, yet a step
  std::vector<int> one = {1, 2, 3, 4, 5}, other = one;
  same.NextSample();
  random.Shuffle(one);
  same.Shuffle(other);
  EXPECT_EQ(one, other);
  EXPECT_THROW(random.NextInt(0), std::out_of_range);
}

}  // namespace
}  // namespace vexmo::connector
