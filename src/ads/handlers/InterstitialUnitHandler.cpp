/*
 * Puts the player's own limits in front of the shared TryShow and passes the unit's static closed
 * event on to OnClosed.
 */
#include "ads/handlers/InterstitialUnitHandler.h"

#include "account/LocalPlayer.h"
#include "ads/AdsConfig.h"
#include "ads/AdsUserState.h"
#include "ads/units/VXInterstitial.h"

namespace vexmo::ads {

bool InterstitialUnitHandler::IsConfigEnabled() const { return AdsConfig::GetConfig().InterstitialsEnabled; }

void InterstitialUnitHandler::Init(AdsService& service) {
  // Removed before it is added, so a repeated Init doesn't make OnClosed fire twice for one
  // closing.
  VXInterstitial::OnInterstitialClosed().Remove({this, &InterstitialUnitHandler::OnInterstitialClosed});
  VXInterstitial::OnInterstitialClosed().Add({this, &InterstitialUnitHandler::OnInterstitialClosed});
  Begin(service, std::make_unique<VXInterstitial>());
}

bool InterstitialUnitHandler::TryShow(const std::string& placement) {
  auto& state = account::PrivateState();
  // The player's state is asked first, so a refusal here doesn't start the delay between taps.
  return AdsUserState::CanShowAd(state, false, true) && AdUnitHandler::TryShow(placement);
}

}  // namespace vexmo::ads
