#pragma once

#include "engine/core/Promise.h"
#include "engine/screen/Texture.h"

namespace vexmo::services {

// Fetches a picture from the web, once and without a second try.
class RemoteTextureLoader {
 public:
  static Promise<TextureRef> Load(const std::string& textureUrl);
};

}  // namespace vexmo::services
