#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "platform/ConsentManagement.h"

namespace vexmo::privacy {

enum class CmpInitializationState { NotInitialized, Initializing, Initialized, Failed };

// Whoever has to obey the player's answers listens here.
class ConsentEventPublisher {
 public:
  Event<bool> OnAttributionConsentChanged;  // whether the service that counts where players come from may be used
  bool IsAttributionRefused = false;
  void PublishAttributionConsentChanged(bool isAllowed) {
    IsAttributionRefused = !isAllowed;
    OnAttributionConsentChanged(isAllowed);
  }
};
class ConsentEventSubscriber {
 public:
  explicit ConsentEventSubscriber(ConsentEventPublisher& publisher) : _publisher(publisher) {}
  void SubscribeToAttributionConsentChanged(Action<bool> listener) {
    _publisher.OnAttributionConsentChanged.Add(std::move(listener));
  }
  bool IsAttributionRefused() const { return _publisher.IsAttributionRefused; }

 private:
  ConsentEventPublisher& _publisher;
};

class IConsentApi {
 public:
  virtual ~IConsentApi() = default;

  virtual CmpInitializationState CmpInitState() const = 0;
  virtual void StartConsentSdk(bool isAbTest) = 0;
  virtual void ApplyConsent(const std::vector<platform::ServiceConsent>& consents) = 0;
  virtual void ShowFirstLayer() = 0;
  virtual void EnableEssentialServices() = 0;
  virtual ConsentEventSubscriber* ConsentEventSub() = 0;  // none where nobody is asked
};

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
