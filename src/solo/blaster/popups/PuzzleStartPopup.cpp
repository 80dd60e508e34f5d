#include "solo/blaster/popups/PuzzleStartPopup.h"

#include "services/texts/Localisation.h"
#include "solo/blaster/scene/LevelManager.h"

namespace vexmo::solo {

const RegisterComponent<PuzzleStartPopup> puzzleStartPopup("PuzzleStartPopup");

void PuzzleStartPopup::Awake() {
  PuzzlePopup::Awake();
  const LevelManager& manager = *LevelManager::Instance();
  _title->Content = fmt::format("{} {}", services::Localisation::Text("GAME_LEVEL"), manager.NodeNumber());
  _targets->Show(manager.Level().targets);
  _playButton->OnClick.Add({this, &PuzzleStartPopup::Play});
}

void PuzzleStartPopup::Play() {
  std::vector<puzzle::Boost> boosts;
  for (BoostButton* button : Object().GetComponentsInChildren<BoostButton>()) {
    if (!button->IsChosen()) continue;
    boosts.push_back(button->Type());
    button->Spend();
  }
  Hide([boosts] { LevelManager::Instance()->Begin(boosts); });
}

}  // namespace vexmo::solo
