/*
 * Fetches the attribution account from the assets under a fixed name, and registers its type.
 */
#include "tracking/attribution/AttributionTokens.h"

namespace vexmo::tracking {

const AttributionTokens& AttributionTokens::Instance() {
  return Assets::Named<AttributionTokens>("AndroidAttributionTokens");
}

const Register<AttributionTokens> registered;

}  // namespace vexmo::tracking
