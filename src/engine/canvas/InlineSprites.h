#pragma once

#include <map>
#include <string>

#include "engine/canvas/Sprite.h"
#include "engine/objects/DataAsset.h"

namespace vexmo {

// What <sprite=0> and <sprite="set" name="x"> stand for in texts: assets/data/InlineSprites.json.
class InlineSprites : public DataAsset {
 public:
  static SpriteRef Find(std::string_view set, std::string_view name);

  static constexpr auto Fields() { return FieldTable(Field("sprites", &InlineSprites::_sprites)); }

 private:
  std::map<std::string, std::string> _sprites;
};

}  // namespace vexmo
