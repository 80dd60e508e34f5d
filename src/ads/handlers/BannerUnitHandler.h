/*
 * Adds hiding to the shared handler, which does the loading, showing and counting.
 */
#pragma once

#include "ads/handlers/AdUnitHandler.h"

namespace vexmo::ads {

class BannerUnitHandler : public AdUnitHandler {
 public:
  void Init(AdsService& service) override;
  void Hide() const;

 private:
  bool IsConfigEnabled() const override;
};

}  // namespace vexmo::ads
