/*
 * Spaces out repeated loads by doubling the wait after each failure, up to a limit.
 */
#include "ads/mediation/sdk/MediationSdkInterstitialLoadRetryTimer.h"

#include <algorithm>

namespace vexmo::ads {

void MediationSdkInterstitialLoadRetryTimer::StartRetryTimer(Action<> callback) {
  _wait.Cancel();
  // The third failure waits 1 << 3 = 8, the ninth 1 << 6 = 64.
  _wait = DelayedCall::After(1 << std::min(6, ++_interstitialRetryAttempt), {this, [callback] { callback(); }});
}

void MediationSdkInterstitialLoadRetryTimer::Reset() {
  _interstitialRetryAttempt = 0;
  _wait.Cancel();
}

}  // namespace vexmo::ads
