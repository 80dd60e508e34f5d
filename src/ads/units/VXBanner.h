#pragma once

#include "ads/units/IAdUnit.h"

namespace vexmo::ads {

class VXBanner : public IAdUnit {
 public:
  static Event<>& OnClickedEvent();

  VXBanner() : IAdUnit("banners", "Banner Ads") {}

  bool IsReady() const override;
  void Load() override {}  // for each placement, when it is shown
  bool TryShow(const std::string& placement) override;
  void Hide() const;

 private:
  void Attach() override;
  void ClearEvents() override;
};

}  // namespace vexmo::ads
