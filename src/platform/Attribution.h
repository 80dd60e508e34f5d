#pragma once

#include <string>
#include <vector>

#include "engine/core/Function.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

struct AttributionConfig {
  std::string appToken, environment;
  bool sendsInBackground = false;
  double startDelaySeconds = 0;
  Action<const std::string&> onDeferredLink = {};  // the link that led to the installation
};

struct PartnerSharing {
  struct Option {
    std::string partner, key, value;
  };
  bool isEnabled = false;
  std::vector<Option> options;
};

struct AdRevenue {
  std::string source;
  double revenue = 0;
  std::string currency, network, adUnit, placement;
};

// Relates installations and milestones to the campaign that brought the player. On a desktop what it would send stands
// in the diary attribution.log, and an installer leaves the deferred link as the file "device/deferred-link".
class Attribution : public Replaceable<Attribution> {
 public:
  virtual void RecordPartnerSharing(const PartnerSharing& sharing) = 0;
  virtual void RecordMeasurementConsent(bool isGiven) = 0;
  virtual void Start(const AttributionConfig& config) = 0;
  virtual void SetOffline(bool isOffline) = 0;  // nothing leaves the device meanwhile
  virtual void AddSessionParameter(const std::string& key, const std::string& value) = 0;
  virtual void TrackEvent(const std::string& eventToken) = 0;
  virtual std::string DeviceId() = 0;  // by which the service knows this device
  virtual void TrackAdRevenue(const AdRevenue& revenue) = 0;

  static std::unique_ptr<Attribution> Make();
};

}  // namespace vexmo::platform
