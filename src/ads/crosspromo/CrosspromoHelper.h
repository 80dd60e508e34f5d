#pragma once

#include <string>

namespace vexmo::ads {

// Brings a promotion after every so many games. It counts from the start of the program.
class CrosspromoHelper {
 public:
  static void Warmup(const std::string& placement);
  static void IncreaseSessionCount();
  static bool TryShowCrossPromoBySessionCount();  // true when one was due, even if the campaign holds it back

 private:
  static void CheckForSessionCountReset();
  static void ShowCrossPromoInterstitial();
};

}  // namespace vexmo::ads
