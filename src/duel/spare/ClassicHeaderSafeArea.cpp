/*
 * Keeps the colours that the strip and glow have on waking and restores them at each change of
 * view state, with the strip hidden while matching.
 */
#include "duel/spare/ClassicHeaderSafeArea.h"

namespace vexmo::duel {

void ClassicHeaderSafeArea::Awake() {
  _stripColour = _strip->Colour();
  _glowColour = _glow->Colour();
}

void ClassicHeaderSafeArea::SetViewState(RoundViewState state) {
  _strip->Object().SetActive(state != RoundViewState::Matching);
  ResetSafeArea();
}

void ClassicHeaderSafeArea::ResetSafeArea() {
  _strip->SetColour(_stripColour);
  _glow->SetColour(_glowColour);
}

const Register<ClassicHeaderSafeArea> registered;

}  // namespace vexmo::duel
