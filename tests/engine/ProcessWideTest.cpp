/*
 * A value changed through ProcessWide stays until ResetProcess, after which it starts again from
 * its default.
 */
#include <gtest/gtest.h>

#include "engine/core/ProcessWide.h"

namespace vexmo {

TEST(ProcessWide, IsMadeAnewAfterAReset) {
  struct Counter {
    int value = 0;
  };
  ProcessWide<Counter>().value = 3;
  EXPECT_EQ(ProcessWide<Counter>().value, 3);
  ResetProcess();
  EXPECT_EQ(ProcessWide<Counter>().value, 0);
}

}  // namespace vexmo
