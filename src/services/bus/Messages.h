#pragma once

#include <memory>

#include "services/bus/CosmeticsPublicData.h"
#include "services/bus/Courier.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::services {

// Messages that belong to no single feature. The others stand beside their publishers. ToString is for log lines.

struct CurrencyUpdatedMessage : IBroadcasterMessage {
  services::CurrencyType CurrencyType = services::CurrencyType::Undefined;
  bool Animate = false;
  float Duration = 0;  // seconds

  std::string ToString() const;
};

// While a currency flies to its counter no swipe turns the page.
struct DisableSwipeManagerMessage : IBroadcasterMessage {
  bool Disable = false;

  std::string ToString() const;
};

struct OpenCoinShopPopupMessage : IBroadcasterMessage {
  services::CurrencyType Missing = services::CurrencyType::Coins;

  std::string ToString() const;
};

struct UserCosmeticsDataUpdatedMessage : IBroadcasterMessage {
  std::shared_ptr<const CosmeticsPublicData> CosmeticsData;

  std::string ToString() const;
};

struct UserLiveDataUpdatedMessage : IBroadcasterMessage {};

struct UserCompletedWelcomeFTUE : IBroadcasterMessage {
  std::string ToString() const;
};

struct ServicesWarmUpCompleteMessage : IBroadcasterMessage {};

}  // namespace vexmo::services
