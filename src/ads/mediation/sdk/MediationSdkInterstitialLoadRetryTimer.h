/*
 * Declares the retry timer, which holds one wait at a time and counts failures until Reset.
 */
#pragma once

#include "engine/core/DelayedCall.h"

namespace vexmo::ads {

// Waits 2, 4, 8 … 64 real seconds.
class MediationSdkInterstitialLoadRetryTimer : public Owner {
 public:
  void StartRetryTimer(Action<> callback);
  void Reset();

 private:
  int _interstitialRetryAttempt = 0;
  DelayedCall _wait;
};

}  // namespace vexmo::ads
