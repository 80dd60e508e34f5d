/*
 * Puts the mediator's prefix before each message and sends it to the core logger under one tag, at
 * the plain or the warning level.
 */
#include "ads/mediation/sdk/MediationLog.h"

#include "services/core/CoreLogger.h"

namespace vexmo::ads {

namespace {
constexpr std::string_view LogTag = "Ads";

std::string Prefixed(std::string_view message) { return std::string("[MediationSdkAdMediator] ") += message; }
}  // namespace

void LogMediation(std::string_view message) { services::CoreLogger::Log(Prefixed(message), LogTag); }
void WarnOfMediation(std::string_view message) { services::CoreLogger::LogWarning(Prefixed(message), LogTag); }

}  // namespace vexmo::ads
