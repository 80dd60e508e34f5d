#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

void PlayBoxSound(const std::string& id);  // as the clips of boxes and locks name it

// A box or chest that trembles until it is opened, and then shows the product in it.
class ClaimEventChestAnimationController : public Component {
 public:
  void Reset(const SpriteRef& product, int boxNumber);  // the first box looks different
  void OpenChest() { _animator->Play("ShowRewardEvent"); }
  void SetChest(const SpriteRef& closed, const SpriteRef& open);
  void PlaySound(const std::string& id) { PlayBoxSound(id); }

  static constexpr auto Fields() {
    using C = ClaimEventChestAnimationController;
    return FieldTable(Field("animator", &C::_animator), Field("product", &C::_productImage),
                      Optional("boxBottom", &C::_boxBottom), Optional("boxTop", &C::_boxTop),
                      Field("boxSpriteBottom1", &C::_boxSpriteBottom1), Field("boxSpriteTop1", &C::_boxSpriteTop1),
                      Field("boxSpriteBottom2", &C::_boxSpriteBottom2), Field("boxSpriteTop2", &C::_boxSpriteTop2),
                      Optional("closedChest", &C::_closedChest), Optional("openChest", &C::_openChest));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("PlaySound", &ClaimEventChestAnimationController::PlaySound));
  }

 private:
  Ref<Animator> _animator;
  Ref<Image> _productImage, _boxBottom, _boxTop, _closedChest, _openChest;
  SpriteRef _boxSpriteBottom1, _boxSpriteTop1, _boxSpriteBottom2, _boxSpriteTop2;
};

}  // namespace vexmo::economy
