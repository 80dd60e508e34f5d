#pragma once

#include <string>

#include "engine/core/Routine.h"
#include "engine/screen/Texture.h"

namespace vexmo::services {

// On another thread, since a large picture takes longer than a frame. Decoding throws when the bytes are no picture.
Routine DecodeAside(std::string bytes, Bitmap& picture);
Routine EncodeAside(Bitmap picture, std::string& png);

}  // namespace vexmo::services
