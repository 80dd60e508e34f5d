#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/core/Event.h"

namespace vexmo::ads {

class AdsService;
class IAdUnit;

enum class AdUnitState { ServiceNotAvailable, ReachedCap, NoFillOrLoading, Ready };

// Says whether a format can be offered at a placement, shows it, and counts it against the placement's daily cap.
class AdUnitHandler : public Owner {
 public:
  static constexpr const char* WatchedCountDayOfYearKey = "WatchedAdsDayOfYear";
  static constexpr double MinClickTimeDelay = 0.5;

  Event<> OnReady;  // a video was loaded

  AdUnitHandler();
  ~AdUnitHandler() override;

  virtual void Init(AdsService& service) = 0;
  virtual void Dispose();
  void Load();
  // True when it was handed to the network. It doesn't look at the cap: ask IsReady or GetState first.
  virtual bool TryShow(const std::string& placement);

  bool IsInitialized() const;
  bool IsEnabled() const { return IsInitialized() && IsConfigEnabled(); }
  bool IsCapped(const std::string& placement) const { return !IsInitialized() || GetRemainingUntilCap(placement) < 1; }
  bool IsReady(const std::string& placement) const;
  AdUnitState GetState(const std::string& placement) const;
  int GetRemainingUntilCap(const std::string& placement) const;  // -1 for a placement without a cap

  static std::string GetPlacementKey(const std::string& placement) { return "cap" + placement; }

 protected:
  virtual bool IsConfigEnabled() const = 0;
  void Begin(AdsService& service, std::unique_ptr<IAdUnit> unit);

  std::unique_ptr<IAdUnit> Unit;  // none before Init and after Dispose

 private:
  void Count(const std::string& placement);
  static bool IsOfToday();
  static void TryResetWatchedCountPersistence();

  AdsService* _service = nullptr;  // which holds the handler
  std::optional<double> _lastClickedTime;
};

}  // namespace vexmo::ads
