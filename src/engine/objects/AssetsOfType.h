#pragma once

#include <string>
#include <vector>

namespace vexmo {

// The names of the data files whose "type" is this, in alphabetical order. Loads none of the assets.
const std::vector<std::string>& AssetsOfType(const std::string& type);

}  // namespace vexmo
