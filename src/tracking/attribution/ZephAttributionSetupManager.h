#pragma once

#include "platform/Attribution.h"

namespace vexmo::tracking {

// Starts the attribution service once, with the consent signals ahead of the start.
class ZephAttributionSetupManager {
 public:
  explicit ZephAttributionSetupManager(platform::AttributionConfig config) : _config(std::move(config)) {}

  static platform::PartnerSharing GetPartnerSharing();
  void StartAttribution();

  bool AttributionStarted = false;

 private:
  platform::AttributionConfig _config;
};

}  // namespace vexmo::tracking
