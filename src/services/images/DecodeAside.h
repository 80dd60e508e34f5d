#pragma once

#include <string>

#include "engine/core/Routine.h"
#include "engine/screen/Texture.h"

namespace vexmo::services {

// Decodes on another thread, since a large picture takes longer than a frame. Throws when the bytes are no picture.
Routine DecodeAside(std::string bytes, Bitmap& picture);

}  // namespace vexmo::services
