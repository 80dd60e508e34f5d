/*
 * Checks the minimum version against the app's own: a fourth part is ignored, a lower major
 * outweighs any minor, and fewer than three parts throw.
 */
#include <gtest/gtest.h>

#include "engine/core/Version.h"
#include "platform/Device.h"
#include "services/core/VersionUtil.h"

namespace vexmo::services {

namespace {

TEST(VersionUtil, AMinimumHasThreePartsThatCount) {
  // Taken from the device, so a new app version needs no change here.
  const Version app = Version::Parse(platform::Device::Get().AppVersion())->ToThreeParts();
  EXPECT_TRUE(VersionUtil::IsValidVersion(app.ToString() + ".9"));
  EXPECT_TRUE(VersionUtil::IsValidVersion(Version(app.Major() - 1, 99, 99).ToString()));
  EXPECT_FALSE(VersionUtil::IsValidVersion(Version(app.Major(), app.Minor(), app.Build() + 1).ToString()));
  for (const char* text : {"", "1.0", "one"}) EXPECT_THROW(VersionUtil::IsValidVersion(text), std::invalid_argument);
}

}  // namespace

}  // namespace vexmo::services
