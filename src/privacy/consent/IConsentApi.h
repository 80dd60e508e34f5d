/*
 * Lets the rest of the program start and drive consent without knowing whether a consent service
 * stands behind it; ConsentApiStub returns null from ConsentEventSub, so a caller checks that
 * pointer before subscribing.
 */
#pragma once

#include <vector>

#include "platform/ConsentManagement.h"
#include "privacy/consent/ConsentEventSubscriber.h"

namespace vexmo::privacy {

enum class CmpInitializationState { NotInitialized, Initializing, Initialized, Failed };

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

}  // namespace vexmo::privacy
