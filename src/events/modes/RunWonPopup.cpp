/*
 * Runs the callback of a won run as its popup closes, and formats the score.
 */
#include "events/modes/RunWonPopup.h"

namespace vexmo::events {

void RunWonPopup::Navigateback(bool triggeredByAndroidBack) {
  // Taken out before it runs, so closing again from within it can't hand in the result twice.
  std::exchange(_continueCallback, {})();
  UIViewController::Navigateback(triggeredByAndroidBack);
}

void RunWonPopup::ShowScore(const std::string& prefix, int score, int target) {
  // Score 7 with target 10 reads "7/10"; with target 0 it reads "7".
  _scoreText->Content = prefix + std::to_string(score) + (target < 1 ? "" : "/" + std::to_string(target));
}

}  // namespace vexmo::events
