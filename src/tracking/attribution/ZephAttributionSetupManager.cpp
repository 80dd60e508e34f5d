/*
 * Sends partner sharing and measurement consent to the attribution service before starting it; a
 * flag in each object turns further calls into a log line.
 */
#include "tracking/attribution/ZephAttributionSetupManager.h"

#include "services/core/CoreLogger.h"

namespace vexmo::tracking {

// Every signal is a fixed "1", so consent has to be settled before this is sent.
platform::PartnerSharing ZephAttributionSetupManager::GetPartnerSharing() {
  return {
      .isEnabled = true,
      .options = {
          {"google_dma", "eea", "1"}, {"google_dma", "ad_personalization", "1"}, {"google_dma", "ad_user_data", "1"}}};
}

void ZephAttributionSetupManager::StartAttribution() {
  constexpr std::string_view tag = "ZephAttributionSetupManager";
  if (AttributionStarted) return services::CoreLogger::Log("The attribution service has already been started", tag);
  services::CoreLogger::Log("StartAttribution", tag);
  platform::Attribution& service = platform::Attribution::Get();
  service.RecordPartnerSharing(GetPartnerSharing());
  service.RecordMeasurementConsent(true);
  service.Start(_config);
  // Set last, so a throw above leaves the start open to another try.
  AttributionStarted = true;
}

}  // namespace vexmo::tracking
