#include "solo/blaster/scene/BoostButton.h"

#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/popups/BoostShopPopup.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/blaster/scene/PuzzleSettings.h"

namespace vexmo::solo {

void BoostButton::Awake() { _button->OnClick.Add({this, &BoostButton::OnTap}); }

void BoostButton::Refresh() {
  const int unlockLevel = PuzzleSettings::Instance().Of(_type).unlockLevel;
  const bool isLocked = BlockPuzzleBridge::GetLoadedLevel() < unlockLevel;
  const int amount = isLocked ? 0 : BlockPuzzleBridge::GetBoostAmount(NameOf(_type));
  _button->SetInteractable(!isLocked);
  _lock->SetActive(isLocked);
  _lockLevel->Content = std::to_string(unlockLevel);
  _count->Object().Parent()->SetActive(!isLocked);
  _count->Content = amount > 0 ? std::to_string(amount) : "+";
}

void BoostButton::OnTap() {
  if (BlockPuzzleBridge::GetBoostAmount(NameOf(_type)) < 1)
    return LevelManager::Instance()->Open<BoostShopPopup>(*_shop).Offer(_type, _icon->Sprite(),
                                                                        {this, &BoostButton::Refresh});
  Choose(!IsChosen());
  OnChosen(*this);
}

void BoostButton::Spend() {
  BlockPuzzleBridge::SetBoostAmount(NameOf(_type), BlockPuzzleBridge::GetBoostAmount(NameOf(_type)) - 1);
  Choose(false);
  Refresh();
}

const Register<BoostButton> registered;

}  // namespace vexmo::solo
