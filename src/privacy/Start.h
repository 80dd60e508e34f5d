#pragma once

namespace vexmo::privacy {

// Gives the folders below what they ask of the help and privacy centre.
void Start();

}  // namespace vexmo::privacy
