#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::social {

// The sprites of the old five-layer look, by legacy type and number.
class AvatarGraphics : public DataAsset {
 public:
  int GetCountForIndex(int type) const;
  SpriteRef GetSprite(int type, int number) const;  // none outside the sets
  const SpriteRef& NoAvatar() const { return _noAvatar; }

  static constexpr auto Fields() {
    return FieldTable(Field("sprites", &AvatarGraphics::_sprites), Field("noAvatar", &AvatarGraphics::_noAvatar));
  }

 private:
  std::vector<std::vector<SpriteRef>> _sprites;
  SpriteRef _noAvatar;
};

}  // namespace vexmo::social
