#pragma once

#include "account/VexmoUserMethods.h"
#include "ads/AdsConfig.h"
#include "ads/PlacementName.h"
#include "ads/handlers/BannerUnitHandler.h"
#include "ads/handlers/InterstitialUnitHandler.h"
#include "ads/handlers/RewardedVideoUnitHandler.h"
#include "backend/settings/CommonMethods.h"
#include "services/container/AbstractService.h"

namespace vexmo::ads {

// The way to all advertising. Ready once the settings are there, consent was asked for where that is wanted, and the
// mediation is started; until then its handlers say that nothing is available.
//   AdsService::Instance().RewardedVideo.TryShowWithCallback(PlacementName::RVStreakEntry, {this, &View::OnRewarded});
class AdsService : public services::AbstractService {
 public:
  static AdsService& Instance();

  InterstitialUnitHandler Interstital;
  RewardedVideoUnitHandler RewardedVideo;
  BannerUnitHandler Banner;

  AdsConfig GetConfig() const { return AdsConfig::GetConfig(); }

  static constexpr auto Fields() {
    return FieldTable(Field("commonMethods", &AdsService::_commonMethods),
                      Field("userMethods", &AdsService::_userMethods));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  void OnSettingsUpdated(const backend::SettingsData&);
  void CompleteInitialization();
  void NetworkInitialized();
  void OnPause(bool isPaused);

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoUserMethods> _userMethods;
};

}  // namespace vexmo::ads
