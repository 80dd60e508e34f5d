#include <gtest/gtest.h>

#include "engine/motion/Clip.h"
#include "engine/objects/Template.h"

namespace vexmo {
namespace {

// Each file is read as the game would; what is missing, unknown or ambiguous is named by the error.
TEST(ViewFiles, CanAllBeRead) {
  const auto read = [](const std::vector<std::string>& names, const auto& read) {
    for (const std::string& name : names) EXPECT_NO_THROW(read(name)) << name;
  };
  read(Templates::Names(), [](const std::string& name) { Templates::Named(name); });
  read(Clips::Names(), [](const std::string& name) { Clips::Named(name); });
}

}  // namespace
}  // namespace vexmo
