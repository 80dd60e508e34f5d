#pragma once

#include <string>

namespace vexmo::solo {

void PlayPuzzleSound(const std::string& name, float pitch = 1);  // of assets/data/solo/BlasterSounds.table.json

}  // namespace vexmo::solo
