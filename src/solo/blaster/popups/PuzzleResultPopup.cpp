#include "solo/blaster/popups/PuzzleResultPopup.h"

#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"

namespace vexmo::solo {

const RegisterComponent<PuzzleResultPopup> puzzleResultPopup("PuzzleResultPopup");

void PuzzleResultPopup::Awake() {
  PuzzlePopup::Awake();
  _restartButton->OnClick.Add({this, &PuzzleResultPopup::Restart});
  ShowEnergy();
}

void PuzzleResultPopup::ShowEnergy() {
  auto& service = BlasterModeService::Instance();
  if (service.Config()) _energyBar->UpdateEnergy(service.GetCurrentFreeRetries(), service.Config()->freeTriesCap);
}

void PuzzleResultPopup::Restart() {
  auto& service = BlasterModeService::Instance();
  if (!service.EventConfig()) return Leave();  // no refill is sold for an event that is over
  if (service.GetCurrentFreeRetries() < 1) return service.ShowEnergyPopup({this, &PuzzleResultPopup::ShowEnergy});
  Hide(BlockPuzzleBridge::RestartLevel);
}

}  // namespace vexmo::solo
