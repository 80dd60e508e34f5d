/*
 * Shows one booster's stock or its lock, and turns a tap into a choice or a visit to the shop. The
 * active ring is the choice itself, so there is no second flag to keep in step. Refresh can take a
 * choice back, and tells OnChosen when it does.
 */
#include "solo/blaster/scene/BoostButton.h"

#include "economy/rewards/EntryFee.h"
#include "services/texts/Localisation.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/popups/BoostShopPopup.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/blaster/scene/PuzzleSettings.h"

namespace vexmo::solo {

void BoostButton::Awake() {
  _button->OnClick.Add({this, &BoostButton::OnTap});
  _spoken->Content = services::Localisation::Text(TermOf(_type));
}

void BoostButton::Refresh() {
  const int unlockLevel = PuzzleSettings::Instance().Of(_type).unlockLevel;
  const bool isLocked = BlockPuzzleBridge::GetLoadedLevel() < unlockLevel;
  // A locked booster counts as none, so one that is still chosen is let go below.
  const int amount = isLocked ? 0 : BlockPuzzleBridge::GetBoostAmount(NameOf(_type));
  _button->SetInteractable(!isLocked);
  _lock->SetActive(isLocked);
  _lockLevel->Content = std::to_string(unlockLevel);
  _count->Object().Parent()->SetActive(!isLocked);
  _count->Content = amount > 0 ? std::to_string(amount) : "+";
  if (amount > 0 || !IsChosen()) return;
  Choose(false);  // it was chosen again while the last one struck
  OnChosen(*this);
}

void BoostButton::OnTap() {
  if (BlockPuzzleBridge::GetBoostAmount(NameOf(_type)) < 1)
    return LevelManager::Instance()->Open<BoostShopPopup>(*_shop).Offer(_type, _icon->Sprite(),
                                                                        {this, &BoostButton::Refresh});
  Choose(!IsChosen());
  OnChosen(*this);
}

void BoostButton::Spend() {
  // The name is copied and the button checked, since the payment may run after the button has
  // gone. The stock is read only then, so a change in between isn't lost.
  const auto pay = [button = Ref(this), name = NameOf(_type)] {
    BlockPuzzleBridge::SetBoostAmount(name, BlockPuzzleBridge::GetBoostAmount(name) - 1);
    if (button) button->Refresh();
  };
  economy::EntryFee::WhenKept(pay);
  Choose(false);
}

const Register<BoostButton> registered;

}  // namespace vexmo::solo
