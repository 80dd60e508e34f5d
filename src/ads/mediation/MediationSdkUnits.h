/*
 * Declares the units that carry one network's interstitial, rewarded and banner ads, with the
 * subscription and the retry timer they are built from. A unit holds its subscription in an
 * optional, so Unsubscribe can end it while the unit itself lives on.
 */
#pragma once

#include "ads/mediation/AdMediator.h"
#include "engine/core/DelayedCall.h"
#include "platform/AdNetwork.h"

namespace vexmo::ads {

void LogMediation(std::string_view message);

// Hears the network's callbacks for one format, and logs each under its name, for as long as it lives.
class SdkSubscription : public Owner {
 public:
  SdkSubscription(platform::AdFormat format, std::string name);

  using Heard = Event<const platform::AdInfo&> platform::AdCallbacks::*;
  // The callback is chosen by a pointer to a member of AdCallbacks, so one method serves all those
  // that carry just an AdInfo.
  void On(Heard callback, std::string_view name, Action<const platform::AdInfo&> handler);
  void OnLoadFailed(Action<> handler);
  void OnDisplayFailed(std::string_view title, Action<const platform::AdInfo&> handler);
  void ReportRevenue(std::string_view name);

 private:
  // Belongs to the network and must outlive the subscription.
  platform::AdCallbacks& _callbacks;
  std::string _name;
};

// Waits 2, 4, 8 … 64 real seconds.
class MediationSdkInterstitialLoadRetryTimer : public Owner {
 public:
  void StartRetryTimer(Action<> callback);
  void Reset();

 private:
  // Failures in a row since the last Reset; it goes on counting past the longest wait.
  int _interstitialRetryAttempt = 0;
  DelayedCall _wait;
};

class MediationSdkInterstitial : public Interstitial {
 public:
  explicit MediationSdkInterstitial(const AdMediator& mediator);
  void Load() override;
  void Unsubscribe() override;

 private:
  // Not owned: the mediator must outlive the unit, which reads the unit id and AutoLoad from it at
  // each use.
  const AdMediator& _mediator;
  std::optional<SdkSubscription> _sdk;
  MediationSdkInterstitialLoadRetryTimer _retryTimer;
};

class MediationSdkRewarded : public Rewarded {
 public:
  explicit MediationSdkRewarded(const AdMediator& mediator);
  void Load() override;
  void Unsubscribe() override { _sdk.reset(); }

 private:
  const AdMediator& _mediator;
  std::optional<SdkSubscription> _sdk;
};

class MediationSdkBanner : public Banner {
 public:
  explicit MediationSdkBanner(const AdMediator& mediator);
  void Load(const std::string& placement) override;
  void Unsubscribe() override { _sdk.reset(); }

 private:
  const AdMediator& _mediator;
  std::optional<SdkSubscription> _sdk;
};

}  // namespace vexmo::ads
