#include "engine/canvas/InlineSprites.h"

#include "engine/objects/Register.h"

namespace vexmo {

// A set stands for its first picture, and what the table doesn't know is taken for art.
SpriteRef InlineSprites::Find(std::string_view set, std::string_view name) {
  if (name == "0" && !set.empty()) name = {};
  if (Assets::Exists("InlineSprites")) {
    const auto& sprites = Assets::Named<InlineSprites>("InlineSprites")._sprites;
    for (const std::string_view each : {name, set})
      if (const auto found = sprites.find(std::string(each)); found != sprites.end())
        return Sprite::Named(found->second);
  }
  return Sprite::Named(std::string(set).append(set.empty() || name.empty() ? "" : "/").append(name));
}

const Register<InlineSprites> registered;

}  // namespace vexmo
