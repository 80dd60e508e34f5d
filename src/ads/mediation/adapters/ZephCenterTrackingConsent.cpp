/*
 * Asks the privacy hub for consent; && keeps Instance() from being used before it is initialised.
 */
#include "ads/mediation/adapters/ZephCenterTrackingConsent.h"

#include "privacy/hub/ZephCenter.h"

namespace vexmo::ads {

bool ZephCenterTrackingConsent::HasConsented() const {
  return privacy::ZephCenter::IsInitialised() && privacy::ZephCenter::Instance()->Privacy().HasConsented();
}

}  // namespace vexmo::ads
