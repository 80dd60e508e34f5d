/*
 * Remembers the colours of a strip and a glow in Awake and restores them at each change of state,
 * hiding the strip while an opponent is sought.
 */
#include "duel/header/ClassicHeaderSafeArea.h"

namespace vexmo::duel {

namespace {
const RegisterComponent<ClassicHeaderSafeArea> registered("ClassicHeaderSafeArea");
}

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

}  // namespace vexmo::duel
