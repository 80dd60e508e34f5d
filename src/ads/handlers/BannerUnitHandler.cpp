/*
 * Runs a VXBanner through the shared handler while the config enables banners.
 */
#include "ads/handlers/BannerUnitHandler.h"

#include "ads/AdsConfig.h"
#include "ads/units/VXBanner.h"

namespace vexmo::ads {

bool BannerUnitHandler::IsConfigEnabled() const { return AdsConfig::GetConfig().BannersEnabled; }

void BannerUnitHandler::Init(AdsService& service) { Begin(service, std::make_unique<VXBanner>()); }

void BannerUnitHandler::Hide() const {
  // The cast holds because Init gives Begin a VXBanner. Before Init and after Dispose there is
  // nothing to hide.
  if (Unit) static_cast<const VXBanner&>(*Unit).Hide();
}

}  // namespace vexmo::ads
