#include "solo/blaster/popups/PuzzlePausePopup.h"

#include "solo/blaster/scene/LevelManager.h"

namespace vexmo::solo {

const RegisterComponent<PuzzlePausePopup> puzzlePausePopup("PuzzlePausePopup");

void PuzzlePausePopup::Awake() {
  PuzzlePopup::Awake();
  _resumeButton->OnClick.Add({this, &PuzzlePausePopup::OnClose});
  _giveUpButton->OnClick.Add({this, [this] { Hide({LevelManager::Instance(), &LevelManager::SetGameover}); }});
}

void PuzzlePausePopup::OnClose() { Hide({LevelManager::Instance(), &LevelManager::Resume}); }

}  // namespace vexmo::solo
