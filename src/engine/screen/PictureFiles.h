#pragma once

#include <string>
#include <string_view>

#include "engine/screen/Texture.h"

namespace vexmo {

// PNG, JPEG and the like. Throws when the bytes are no picture, or one of too many pixels.
Bitmap DecodePicture(std::string_view bytes);
std::string EncodePng(const Bitmap& bitmap);

}  // namespace vexmo
