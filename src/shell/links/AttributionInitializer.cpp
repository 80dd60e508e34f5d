/*
 * Starts attribution with deferred links routed to DeepLinkingService, then takes it offline
 * straight away. Each settings update renews the consent subscription and checks whether an answer
 * is needed or already there. Only FollowConsent can bring the service online from here.
 */
#include "ads/AdsConfig.h"
#include "backend/settings/CommonMethods.h"
#include "engine/objects/ComponentClass.h"
#include "privacy/hub/ZephCenter.h"
#include "shell/links/DeepLinkingService.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/attribution/AttributionTokens.h"
#include "tracking/attribution/ZephAttributionSetupManager.h"

namespace vexmo::shell {

using platform::Attribution;
using privacy::ZephCenter;
using tracking::AttributionEventTracking;
using tracking::AttributionTokens;
using tracking::ZephAttributionSetupManager;

namespace {

constexpr double StartDelaySeconds = 5;

}  // namespace

// Starts the attribution service, and keeps it offline until the player's consent allows more.
class AttributionInitializer : public Component {
 public:
  void Start() override {
    const AttributionTokens& account = AttributionTokens::Instance();
    ZephAttributionSetupManager(
        {.appToken = account.AppToken,
         .environment = account.Environment,
         .sendsInBackground = true,
         .startDelaySeconds = StartDelaySeconds,
         .onDeferredLink = {&DeepLinkingService::Instance(), &DeepLinkingService::OnDeferredDeeplink}})
        .StartAttribution();
    Attribution::Get().SetOffline(true);
    // Subscribing after the service went offline means that FollowConsent's decision can't be
    // overwritten by that step.
    _commonMethods->OnSettingsUpdated.Add({this, &AttributionInitializer::OnSettingsUpdated});
    if (const auto id = backend::Utils::GetClientGeneratedId().Value)
      Attribution::Get().AddSessionParameter("client_generated_id", *id);
    AttributionEventTracking::SetStarted();
  }

  static constexpr auto Fields() { return FieldTable(Field("commonMethods", &AttributionInitializer::_commonMethods)); }

 private:
  void OnSettingsUpdated(const backend::SettingsData&) {
    // It goes on listening, since the player can change the answer in the settings.
    ZephCenter::OnConsentFlowCompleted().Remove({this, &AttributionInitializer::FollowConsent});
    // The removal above keeps this at one subscription, however often the settings are updated.
    ZephCenter::OnConsentFlowCompleted().Add({this, &AttributionInitializer::FollowConsent});
    const bool mustAsk = _commonMethods->SettingsData().GetClientProperty("AdsConfig", ads::AdsConfig()).CmpEnabled;
    // If an answer is needed and still open, the state stays as it is until the consent event
    // calls FollowConsent.
    if (!mustAsk || (ZephCenter::Exists() && ZephCenter::Instance()->IsConsentFlowCompleted())) FollowConsent();
  }

  void FollowConsent() {
    // Only a recorded refusal keeps the service offline; without a ZephCenter there is none, and
    // it goes online.
    Attribution::Get().SetOffline(ZephCenter::Exists() &&
                                  ZephCenter::Instance()->ConsentEventSub().IsAttributionRefused());
  }

  Ref<backend::CommonMethods> _commonMethods;
};

const Register<AttributionInitializer> registered;

}  // namespace vexmo::shell
