#pragma once

#include <list>

#include "engine/canvas/Material.h"
#include "engine/canvas/Sprite.h"

namespace vexmo::social {

// Avatars merged into one round picture each. The latest are kept, so that a list that scrolls back finds them again.
class AvatarStills {
 public:
  struct Layer {
    SpriteRef sprite;
    MaterialRef material;  // may be none

    friend bool operator==(const Layer&, const Layer&) = default;
  };
  struct Recipe {
    std::vector<Layer> layers;  // from the back
    int pixels = 0;             // of the square that each layer fills
    float radius = 0;           // of what is left of it, as a share of its side

    friend bool operator==(const Recipe&, const Recipe&) = default;
  };

  TextureRef Get(const Recipe& recipe);

 private:
  std::list<std::pair<Recipe, TextureRef>> _stills;  // the latest first
  size_t _pixelCount = 0;
};

}  // namespace vexmo::social
