/*
 * Compares a cosmetic's start date with the server's clock; the exact start moment already counts
 * as available.
 */
#include "social/avatar/catalogue/Cosmetic.h"

#include "services/time/CommonHelper.h"

namespace vexmo::social {

bool Cosmetic::IsAvailable() const { return _availabilityDate <= services::CommonHelper::GetCurrentServerTime(); }

}  // namespace vexmo::social
