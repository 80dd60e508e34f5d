#pragma once

#include "engine/objects/GameObject.h"

namespace vexmo::solo {

// The template at a path like "SoloChapterPrefabs/summit/WinScreen". An event's own is the view file
// "SoloChapterPrefabs-summit-WinScreen"; without one it is "WinScreen", which all events share. Else none.
GameObject* FindEventView(std::string path);

}  // namespace vexmo::solo
