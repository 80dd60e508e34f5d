#pragma once

#include <string>

namespace vexmo::ads {

// Brings a promotion after every so many games. It counts from the start of the program.
class CrosspromoHelper {
 public:
  static void Init();                                         // with the hub's calendar and queue
  static void WarmUpPlacement(const std::string& placement);  // in the player's language

  static void Warmup(const std::string& placement);  // the placement that the games lead to
  static void IncreaseSessionCount();
  static bool TryShowCrossPromoBySessionCount();  // true when one was due, even if the campaign holds it back

 private:
  static void CheckForSessionCountReset();
  static void ShowCrossPromoInterstitial();
};

}  // namespace vexmo::ads
