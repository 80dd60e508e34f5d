/*
 * Checks the running app's version against a required minimum.
 */
#include "services/core/VersionUtil.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/core/Version.h"
#include "platform/Device.h"

namespace vexmo::services {

bool VersionUtil::IsValidVersion(std::string_view minVersion) {
  const auto minimum = Version::Parse(minVersion);
  if (!minimum || minimum->Build() < 0)
    throw std::invalid_argument(fmt::format("\"{}\" is no version of three or four parts", minVersion));
  return minimum->ToThreeParts() <= Version::Parse(platform::Device::Get().AppVersion());
}

}  // namespace vexmo::services
