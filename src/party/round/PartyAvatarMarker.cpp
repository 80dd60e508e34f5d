#include "party/round/PartyAvatarMarker.h"

#include "engine/motion/Tween.h"

namespace vexmo::party {

void PartyAvatarMarker::DisableAndKill() {
  Tween::StopAllOf(_userAvatar->Object());
  Tween::StopAllOf(*_canvasGroup);
  Object().SetActive(false);
}

// The layout places the marker, so it is the face inside that slides.
void PartyAvatarMarker::EnableAndAnimateIn(int answerIndex) {
  Object().SetActive(true);
  _userAvatar->Transform().AnchoredPosition.x = answerIndex % 2 == 0 ? -100 : 100;
  Tween::AnchoredPosition(_userAvatar->Object(), OnlyX(0), 0.5).InWholeUnits();
  Tween::Alpha(*_canvasGroup, 1, 0.1).From(0).Delay(0.1);
}

const Register<PartyAvatarMarker> registered;

}  // namespace vexmo::party
