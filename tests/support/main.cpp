#include <gtest/gtest.h>

#include "engine/Engine.h"

namespace {
class FreshProcess : public testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo&) override { vexmo::EndProcess(); }
};
}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(new FreshProcess);
  return RUN_ALL_TESTS();
}
