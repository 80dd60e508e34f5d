#pragma once

#include "ads/tracking/AdConfig.h"
#include "connector/QueueExecutor.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ads {

// Sends events about advertising at once, past the batches. Found or made when it is first asked for.
class AdsApi : public Component {
 public:
  static constexpr std::string_view LogTag = "AdsApi", EventPrefix = "CoreAds_";
  static constexpr int MINConversionValue = 0, MAXConversionValue = 63;

  static AdsApi* Instance();  // none once it was destroyed

  void Init(connector::QueueExecutor* queueExecutor);
  void TrackEvent(const std::string& eventName, const std::string& key = "", std::optional<int> value = {});
  void UpdateConversionValue(int conversionValue) const;
  int GetCurrentConversionValue() { return _adConfig.CurrentConversionValue(); }

  void OnDestroy() override;

 private:
  AdConfig _adConfig;
  connector::QueueExecutor* _queueExecutor = nullptr;  // the hub's, which outlives every scene
};

}  // namespace vexmo::ads
