/*
 * Dresses a reward box with its sprites, starts its trembling animation, and turns the sound names
 * that clips send into audio.
 */
#include "economy/claim/ClaimEventChestAnimationController.h"

#include "services/audio/AudioManager.h"

namespace vexmo::economy {

void ClaimEventChestAnimationController::Reset(const SpriteRef& product, int boxNumber) {
  _productImage->SetSprite(product);
  _animator->Play("RewardTension");
  // The box parts are optional and change only as a pair. The product and the animation are set
  // before this test, so they work without a box.
  if (!_boxBottom || !_boxTop) return;
  _boxBottom->SetSprite(boxNumber == 0 ? _boxSpriteBottom2 : _boxSpriteBottom1);
  _boxTop->SetSprite(boxNumber == 0 ? _boxSpriteTop2 : _boxSpriteTop1);
}

void ClaimEventChestAnimationController::SetChest(const SpriteRef& closed, const SpriteRef& open) {
  if (_closedChest) _closedChest->SetSprite(closed);
  if (_openChest) _openChest->SetSprite(open);
}

void PlayBoxSound(const std::string& id) {
  using enum services::AudioEnum;
  // A name may stand here twice: the loop runs through the whole table, so "Open" plays both
  // BoxOpen and MusicBoxOpen. An unknown name plays nothing.
  static constexpr std::pair<std::string_view, services::AudioEnum> sounds[] = {
      {"Idle", BoxIdle}, {"Open", BoxOpen}, {"Open", MusicBoxOpen}, {"Locks", LockLocks}, {"Unlocks", LockUnlocks}};
  auto* audio = services::AudioManager::Instance();
  for (const auto& [name, sound] : sounds)
    if (audio && name == id) audio->PlayAudio(sound);
}

const Register<ClaimEventChestAnimationController> registered;

}  // namespace vexmo::economy
