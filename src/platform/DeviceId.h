#pragma once

#include <string>

namespace vexmo::platform {

// Nothing else opens a guest's account, so it is kept twice, and each file restores the other.
std::string KeptDeviceId();
// For whoever still knows the id after both files were lost.
void RestoreDeviceId(const std::string& id);

}  // namespace vexmo::platform
