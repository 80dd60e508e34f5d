/*
 * Turns the server's answers and settings into stored preferences and a latest known status.
 * Requests go out through _privacyMethods with the caller's receiver wrapped, so that this
 * object's own state is up to date before the caller hears the answer. Settings come in through
 * ReadSettings, which settles the terms first and the tracking config after them. The getters read
 * the preferences back, so they can also work from what an earlier run stored.
 */
#include "privacy/consent/PrivacyManager.h"

#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "privacy/texts/ZephLogger.h"

namespace vexmo::privacy {

// Acceptance counts at once, before the server answers. A failed answer takes both the preference
// and _acceptedHere back to false.
void PrivacyManager::AcceptTermsOfService(const Receiver& receiver) {
  SetHasAcceptedTermsOfService(_acceptedHere = true);
  _privacyMethods->AcceptTermsOfService({this, [this, receiver](const PrivacyResponseModel& answer) {
                                           SetHasAcceptedTermsOfService(_acceptedHere = answer.Success());
                                           receiver(answer);
                                         }});
}

void PrivacyManager::RequestDataDump(const std::string& email, const Receiver& receiver) {
  // Changing runs while the arguments are built, so the change is already marked unanswered when
  // the request is queued.
  _privacyMethods->RequestDataDump(email, Changing(Change::Copy, receiver));
}
void PrivacyManager::RequestDataRemoval(const Receiver& receiver, const std::string& email) {
  _privacyMethods->RequestDataRemoval(email, Changing(Change::Removal, receiver));
}
void PrivacyManager::CancelDataRemoval(const Receiver& receiver) {
  _privacyMethods->CancelDataRemoval(Changing(Change::Removal, receiver));
}
void PrivacyManager::GetPrivacyRequestStatus(const Receiver& receiver) {
  _privacyMethods->GetPrivacyRequestStatus(Keeping(receiver));
}

// Each answer tells the whole status.
PrivacyManager::Receiver PrivacyManager::Keeping(const Receiver& receiver) {
  return {this, [this, receiver](const PrivacyResponseModel& answer) {
            // A failed answer leaves the last good status in place. Storing comes before the
            // receiver, which may read LatestDataRequestStatus.
            if (answer.Success()) _latestDataRequestStatus = answer;
            receiver(answer);
          }};
}

PrivacyManager::Receiver PrivacyManager::Changing(Change change, const Receiver& receiver) {
  _unanswered.insert(change);
  // On an answer the status is stored, then the mark erased, then the receiver called; a view that
  // redraws in its receiver would otherwise still find the change unanswered. A failure erases the
  // mark too.
  return Keeping({this, [this, change, receiver](const PrivacyResponseModel& answer) {
                    _unanswered.erase(change);
                    receiver(answer);
                  }});
}

bool PrivacyManager::ShouldPresentTracking() const {
  // IsNewUser is fixed at Init while acceptance is read live, so a player who accepts the terms
  // after Init passes both tests.
  return (!IdfaOnlyEnableForNewUsers() || IsNewUser()) && HasIdfaOptInPopupEnabled() && HasAcceptedTermsOfService() &&
         GetTrackingStatus() == platform::AuthorizationStatus::NotDetermined;
}

IdfaPopupType PrivacyManager::IdfaPopupType() const {
  const int stored = Preferences::GetInt("CoreIdfaOptInConfig_IdfaPopupType");
  // The preference holds 0 for Plate, 1 for CustomPopup and 2 for OnlyNative, so reordering the
  // enum would change the meaning of stored values. A stored 3 gives CustomPopup. The cast needs
  // privacy:: because this method's name hides the enum's.
  return stored < 0 || stored > 2 ? IdfaPopupType::CustomPopup : static_cast<privacy::IdfaPopupType>(stored);
}

Version PrivacyManager::FanIdfaBypassMaxIosVersion() const {
  return VersionParser::Parse(Preferences::GetText("CoreIdfaOptInConfig_FanIdfaBypassMaxIosVersion", "14.4"));
}

void PrivacyManager::ReadSettings(const connector::Settings& settings) {
  // A value that is neither yes nor no says nothing about the player, nor do settings that were asked for before the
  // terms were accepted and come after it.
  if (const auto* accepted = settings.GetProperty(HasAcceptedTermsSettingsKey))
    Guarded(HasAcceptedTermsSettingsKey, [&] { SetHasAcceptedTermsOfService(accepted->ToBool() || _acceptedHere); });
  // Raised at each reading of settings while the terms are not accepted, and before the tracking
  // config is read, so listeners still see the earlier tracking preferences.
  if (!HasAcceptedTermsOfService()) OnTermsOfServiceNeedsAccepting();
  Guarded("CoreIdfaOptInConfig", [&] { ReadTrackingConfig(settings); });
}

void PrivacyManager::ReadTrackingConfig(const connector::Settings& settings) {
  const auto* property = settings.GetProperty("CoreIdfaOptInConfig");
  // Without the setting, the earlier preferences and the config in memory stay as they are.
  if (!property)
    return ZephLogger::LogError(
        "Could not find a 'CoreIdfaOptInConfig' setting. Make sure you have it in Orvanne > Application > Client "
        "Settings for all environments you use.",
        "PrivacyManager");
  const auto config = property->GetValue<IdfaOptInConfig>();
  const std::string maxIos = config.fanIdfaBypass.maxIos.ToString();  // refuses a bad one before anything is stored
  _idfaOptInRemoteConfig = config;
  SetFlag("CoreIdfaOptInConfig_OnlyEnableForNewUsers", config.onlyEnableForNewUsers);
  SetFlag("CoreIdfaOptInConfig_OnlyOpenNativePopup", config.onlyOpenNativePopup);
  SetFlag("CoreIdfaOptInConfig", config.enabled);
  Preferences::SetInt("CoreIdfaOptInConfig_IdfaPopupType", static_cast<int>(config.GetPopupType()));
  SetFlag("CoreIdfaOptInConfig_FanIdfaBypassEnabled", config.fanIdfaBypass.enabled);
  Preferences::SetText("CoreIdfaOptInConfig_FanIdfaBypassMaxIosVersion", maxIos);
}

const Register<PrivacyManager> registered;

}  // namespace vexmo::privacy
