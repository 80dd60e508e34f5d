/*
 * Ties the player's privacy state to a login. Init binds the manager to a queue executor, notes
 * whether the player is new, clears what belonged to the login before and subscribes to settings
 * answers, so it has to run before any request. From then on each such answer passes through
 * OnSettings, which updates the preferences if it carries settings and then raises
 * OnServerSettingsReceived. Terms and tracking flags live in Preferences, while the latest request
 * status and the unanswered changes are held in memory.
 */
#pragma once

#include <set>

#include "connector/records/Settings.h"
#include "engine/data/Preferences.h"
#include "engine/objects/ComponentClass.h"
#include "platform/TrackingPermission.h"
#include "privacy/consent/IdfaOptInConfig.h"
#include "privacy/consent/PrivacyMethods.h"

namespace vexmo::privacy {

class IPrivacyManager {
 public:
  using Receiver = PrivacyMethods::Receiver;

  virtual ~IPrivacyManager() = default;
  // The receiver comes first here and the email second, the reverse of PrivacyMethods.
  virtual void RequestDataRemoval(const Receiver& receiver, const std::string& email) = 0;
  virtual void CancelDataRemoval(const Receiver& receiver) = 0;
};

// What the server and this device know of the player's terms, data and tracking. The preferences hold until the next
// settings come.
class PrivacyManager : public Component, public IPrivacyManager {
 public:
  // Names both the server's setting and the local preference, so changing it would also lose the
  // acceptance already stored on a device.
  static constexpr const char* HasAcceptedTermsSettingsKey = "HasAcceptedTerms";

  // Removal covers both asking for a removal and cancelling one. Copy is the first value, and so
  // what AbstractDataManagementView::Subject returns by default.
  enum class Change { Copy, Removal };

  Event<> OnTermsOfServiceNeedsAccepting;
  Event<> OnServerSettingsReceived;

  template <connector::IsRequest... CustomSettings>
  void Init(connector::QueueExecutor& queueExecutor) {
    _privacyMethods.emplace(queueExecutor);
    // Read before this login can accept the terms. It stays true after acceptance, which
    // ShouldPresentTracking relies on.
    _isNewUser = !HasAcceptedTermsOfService();
    _acceptedHere = false;
    _latestDataRequestStatus.reset();  // the last player's address and password
    _unanswered.clear();
    ListenTo<connector::RequestSettings>(queueExecutor);
    (ListenTo<CustomSettings>(queueExecutor), ...);
  }
  bool IsInitialized() const { return _privacyMethods.has_value(); }
  bool IsNewUser() const { return _isNewUser; }  // had accepted no terms when the game started

  void AcceptTermsOfService(const Receiver& receiver = {});
  void RequestDataDump(const std::string& email, const Receiver& receiver);
  void RequestDataRemoval(const Receiver& receiver, const std::string& email) override;
  void CancelDataRemoval(const Receiver& receiver) override;
  void GetPrivacyRequestStatus(const Receiver& receiver);
  bool IsUnanswered(Change change) const { return _unanswered.contains(change); }
  const std::optional<PrivacyResponseModel>& LatestDataRequestStatus() const { return _latestDataRequestStatus; }

  platform::AuthorizationStatus GetTrackingStatus() const { return platform::TrackingPermission::Get().GetStatus(); }
  bool HasConsented() const { return GetTrackingStatus() == platform::AuthorizationStatus::Authorized; }
  void RequestTrackingPermission(Action<platform::AuthorizationStatus> answered) const {
    platform::TrackingPermission::Get().Request(std::move(answered));
  }
  bool ShouldPresentTracking() const;
  const IdfaOptInConfig& IdfaOptInRemoteConfig() const { return _idfaOptInRemoteConfig; }

  bool HasAcceptedTermsOfService() const { return Flag(HasAcceptedTermsSettingsKey); }
  void SetHasAcceptedTermsOfService(bool hasAccepted) { SetFlag(HasAcceptedTermsSettingsKey, hasAccepted); }
  bool HasIdfaOptInPopupEnabled() const { return Flag("CoreIdfaOptInConfig"); }
  // Falls back to true, so until settings have been stored only new users can be asked.
  bool IdfaOnlyEnableForNewUsers() const { return Flag("CoreIdfaOptInConfig_OnlyEnableForNewUsers", true); }
  bool IdfaOnlyOpenNativePopup() const { return Flag("CoreIdfaOptInConfig_OnlyOpenNativePopup"); }
  privacy::IdfaPopupType IdfaPopupType() const;
  bool FanIdfaBypassEnabled() const { return Flag("CoreIdfaOptInConfig_FanIdfaBypassEnabled"); }
  Version FanIdfaBypassMaxIosVersion() const;
  bool HasAttemptedTrackingPresentation() const { return Flag("AttemptedTrackingPresentation"); }
  void SetHasAttemptedTrackingPresentation(bool hasAttempted) {
    SetFlag("AttemptedTrackingPresentation", hasAttempted);
  }

 private:
  Receiver Keeping(const Receiver& receiver);
  Receiver Changing(Change change, const Receiver& receiver);
  // Only a stored 1 is yes, any other number is no. A fallback of true is handed over as 1 and so
  // reads as yes.
  static bool Flag(const char* name, bool fallback = false) { return Preferences::GetInt(name, fallback) == 1; }
  static void SetFlag(const char* name, bool value) { Preferences::SetInt(name, value); }

  template <connector::IsRequest R>
  void ListenTo(connector::QueueExecutor& queueExecutor) {
    // Built the same way each time from this object and the method, so that the listener of an
    // earlier Init can be matched and removed; otherwise one answer would be handled twice.
    const Action<const typename R::Answer&> listener(this, &PrivacyManager::OnSettings<typename R::Answer>);
    queueExecutor.UnsubscribeFromRequests<R>(listener);  // the login scene may come again
    queueExecutor.ListenToRequests<R>(listener);
  }
  template <class Answer>
  void OnSettings(const Answer& answer) {
    // Decided at compile time: a custom answer that does not derive from Settings only raises the
    // event.
    if constexpr (std::is_base_of_v<connector::Settings, Answer>) ReadSettings(answer);
    OnServerSettingsReceived();
  }
  void ReadSettings(const connector::Settings& settings);
  void ReadTrackingConfig(const connector::Settings& settings);

  // Empty until Init, and the request methods use it without a check.
  std::optional<PrivacyMethods> _privacyMethods;
  bool _isNewUser = true;
  bool _acceptedHere = false;  // since this login
  std::optional<PrivacyResponseModel> _latestDataRequestStatus;
  std::set<Change> _unanswered;
  // Holds defaults until settings arrive in this run, unlike the preferences. It alone carries the
  // looks of the popup, which are not stored.
  IdfaOptInConfig _idfaOptInRemoteConfig;
};

}  // namespace vexmo::privacy
