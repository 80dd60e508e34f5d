#pragma once

#include "engine/canvas/Image.h"
#include "social/avatar/catalogue/Requirement.h"

namespace vexmo::social {

// The badge on a cell of the avatar editor that tells whether the player may use what it shows.
class CosmeticLock : public Component {
 public:
  void UpdateLock(const std::vector<Requirement>& requirements);
  void SetSprite(SpriteRef sprite);

  static constexpr auto Fields() {
    using L = CosmeticLock;
    return FieldTable(Field("image", &L::_image), Field("locked", &L::_lockedSprite),
                      Field("unlocked", &L::_unlockedSprite));
  }

 private:
  Ref<Image> _image;
  SpriteRef _lockedSprite;
  SpriteRef _unlockedSprite;  // may be none
};

}  // namespace vexmo::social
