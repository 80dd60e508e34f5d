/*
 * Moves the round sign in from above its parent and out again downwards. Heights are worked out
 * from the parent at each call, so they follow its current size.
 */
#include "questions/view/RoundSignController.h"

#include "engine/motion/Tween.h"
#include "services/audio/GameSounds.h"
#include "services/texts/Localisation.h"

namespace vexmo::questions {

using services::Localisation;

void RoundSignController::ShowSign(int roundNumber, bool lastRound) {
  // A HideSign may still be waiting out its delay; left alone, it would take the new sign away.
  Tween::StopAllOf(Object());
  Tween::StopAllOf(*_canvasGroup);
  Object().SetActive(true);
  flags->SetActive(lastRound);
  _title->Content = lastRound ? Localisation::Text("GENERAL_FINAL_ROUND")
                              : Localisation::Text("GENERAL_ROUND") + " " + std::to_string(roundNumber);
  _canvasGroup->Alpha = 1;
  // Starts above its resting place: with a parent 1000 high, a sign 200 high and a center of 0.1,
  // it goes from 700 down to 135.
  Transform().AnchoredPosition.y = ParentHeight() / 2 + Transform().Size().y;
  Tween::AnchoredPosition(Object(), OnlyY(ParentHeight() * center + 35), 0.6).Ease(Ease::OutBack.Overshooting(0.4f));
  services::GameSounds::PlayArenaRoundXSwoosh();
}

// Ends 105 below the resting place, from +35 to -70, and then switches the object off.
void RoundSignController::HideSign(float delay) {
  Tween::AnchoredPosition(Object(), OnlyY(ParentHeight() * center - 70), 0.55)
      .Delay(delay)
      .Ease(Ease::InBack.Overshooting(0.25f))
      .OnComplete({this, [this] { Object().SetActive(false); }});
  Tween::Alpha(*_canvasGroup, 0, 0.4).Delay(delay + 0.25);
}

const Register<RoundSignController> registered;

}  // namespace vexmo::questions
