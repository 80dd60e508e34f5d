#pragma once

#include <string>
#include <string_view>

#include "server/core/Call.h"

namespace vexmo::server {

// The art of server/data/pictures is served as PNG, in the four densities that the game asks for.
struct PictureAddresses {
  PictureAddresses(const Call& call, std::string_view name);

  std::string ldpi, mdpi, hdpi, xdpi;
};

// As high as its proportions make it. Throws when the text is no SVG with a size.
std::string DrawAsPng(std::string_view svg, int width);

}  // namespace vexmo::server
