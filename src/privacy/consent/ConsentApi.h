#pragma once

#include <string_view>
#include <vector>

#include "privacy/consent/ConsentEventSubscriber.h"
#include "privacy/consent/IConsentApi.h"

namespace vexmo::privacy {

// Asks for the player's consent where it has to be asked for, and passes the answers on.
class ConsentApi : public IConsentApi, public Owner {
 public:
  static constexpr std::string_view AttributionTemplateId = "Jy6PlrM3";
  static constexpr std::string_view Tag = "ConsentApi";

  CmpInitializationState CmpInitState() const override { return _state; }
  void StartConsentSdk(bool isAbTest) override;  // in a test only some players are asked
  void ApplyConsent(const std::vector<platform::ServiceConsent>& consents) override;
  void ShowFirstLayer() override;
  void EnableEssentialServices() override;
  ConsentEventSubscriber* ConsentEventSub() override { return &_consentEventSub; }
  static void SetAnalyticsCollection(bool isOn);
  void RecallRefusal();  // of an earlier run, which holds even where nobody is asked any more

 private:
  void CollectOrApply(const platform::ConsentManagement::Status& status);
  void CompleteFlow();

  CmpInitializationState _state = CmpInitializationState::NotInitialized;
  ConsentEventPublisher _consentEventPub;
  ConsentEventSubscriber _consentEventSub{_consentEventPub};
};

// Where there is no consent service. It asks nobody, so the flow never completes.
class ConsentApiStub : public IConsentApi {
 public:
  CmpInitializationState CmpInitState() const override { return _state; }
  void StartConsentSdk(bool isAbTest) override;
  void ApplyConsent(const std::vector<platform::ServiceConsent>&) override { Note("ApplyConsent"); }
  void ShowFirstLayer() override { Note("ShowFirstLayer"); }
  void EnableEssentialServices() override { Note("EnableEssentialServices"); }
  ConsentEventSubscriber* ConsentEventSub() override { return nullptr; }

 private:
  static void Note(std::string_view line);

  CmpInitializationState _state = CmpInitializationState::NotInitialized;
};

}  // namespace vexmo::privacy
