#include "tracking/attribution/AttributionTokens.h"

namespace vexmo::tracking {

namespace {
const RegisterAsset<AttributionTokens> registered("AttributionTokens");
}

const AttributionTokens& AttributionTokens::Instance() {
  return Assets::Named<AttributionTokens>("AndroidAttributionTokens");
}

}  // namespace vexmo::tracking
