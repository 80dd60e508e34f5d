/*
 * Gives the puzzle's popups their entrance, their fading exit and a way back to the map.
 */
#include "solo/blaster/popups/PuzzlePopup.h"

#include "engine/motion/Tween.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/scene/PuzzleSounds.h"

namespace vexmo::solo {

void PuzzlePopup::Awake() {
  // OnClose is virtual, so the tap reaches the derived popup's own version.
  _closeButton->OnClick.Add({this, &PuzzlePopup::OnClose});
  Tween::Alpha(*GetComponent<CanvasGroup>(), 1, 0.2).From(0);
  Tween::Scale(*Object().Find("Panel"), 1, 0.35).From(0.7f).Ease(Ease::OutBack);
  PlayPuzzleSound("PopupWindow");
}

void PuzzlePopup::Hide(Action<> hidden) {
  CanvasGroup& group = *GetComponent<CanvasGroup>();
  // Set before the fade, or a second tap could start another action while the popup is still
  // visible.
  group.IsInteractable = false;
  // An opening fade that is still running would pull the alpha back towards 1.
  Tween::StopAllOf(group);
  Tween::Alpha(group, 0, 0.18).OnComplete({this, [this, hidden] {
                                             Object().Destroy();
                                             hidden();
                                           }});
}

void PuzzlePopup::Leave() {
  Hide();
  // Closes at once, without waiting for the fade.
  BlockPuzzleBridge::CloseCore();
}

}  // namespace vexmo::solo
