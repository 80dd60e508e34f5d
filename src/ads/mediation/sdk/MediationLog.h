/*
 * Declares the two logging calls that the network's ad code shares.
 */
#pragma once

#include <string_view>

namespace vexmo::ads {

void LogMediation(std::string_view message);
void WarnOfMediation(std::string_view message);

}  // namespace vexmo::ads
