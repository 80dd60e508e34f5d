/*
 * Runs one ad unit for a format and keeps a daily count of shows per placement in the persistent
 * store. A derived class calls Begin with its unit; from then on the unit reports a show through
 * OnShown, and Count adds it to the placement's number. The counts share one stored day, and they
 * are valid only while that day is today.
 */
#include "ads/handlers/AdUnitHandler.h"

#include "ads/AdsService.h"
#include "ads/units/IAdUnit.h"
#include "backend/Vantor.h"
#include "connector/Transaction.h"
#include "services/time/CommonHelper.h"

namespace vexmo::ads {

namespace {
connector::IPersistence& Store() { return backend::Vantor::Instance()->Persistence(); }
int Today() { return services::CommonHelper::GetCurrentServerTime().DayOfYear(); }
}  // namespace

AdUnitHandler::AdUnitHandler() = default;
AdUnitHandler::~AdUnitHandler() = default;

void AdUnitHandler::Begin(AdsService& service, std::unique_ptr<IAdUnit> unit) {
  Unit = std::move(unit);
  Unit->OnShown = {this, &AdUnitHandler::Count};
  _service = &service;
  // Comes after _service is set, since IsEnabled reads its state. If the service isn't resolved
  // yet nothing is loaded, and Load must be called again later.
  Load();
}

void AdUnitHandler::Dispose() {
  // The unit is moved out first, so the handler already counts as uninitialised while the unit is
  // being disposed of.
  if (const auto unit = std::move(Unit)) unit->Dispose();
}

void AdUnitHandler::Load() {
  if (!IsEnabled()) return;
  if (!Unit->IsInitialized()) Unit->Init(AdsConfig::GetConfig().GetAppKey());
  Unit->Load();
}

bool AdUnitHandler::TryShow(const std::string& placement) {
  if (!IsEnabled()) return false;
  const double now = Clock::SinceStart();
  // A refused tap doesn't move the time. With taps at 10.0, 10.3 and 10.6 seconds the second is
  // refused, and the third passes because it is 0.6 after the first.
  if (_lastClickedTime && now - *_lastClickedTime < MinClickTimeDelay) return false;
  _lastClickedTime = now;
  if (Unit->TryShow(placement)) return true;
  Log::Warning("[AdService] Ad failed to show for {}", placement);
  return false;
}

void AdUnitHandler::Count(const std::string& placement) {
  // Must come before the increment, or the first show of a new day would be added to the old day's
  // count.
  TryResetWatchedCountPersistence();
  Store().Put(GetPlacementKey(placement), Store().Get(GetPlacementKey(placement), 0) + 1);
}

bool AdUnitHandler::IsInitialized() const { return Unit && _service->GetState() == PromiseState::Resolved; }

bool AdUnitHandler::IsReady(const std::string& placement) const {
  return IsEnabled() && Unit->IsReady() && !IsCapped(placement);
}

AdUnitState AdUnitHandler::GetState(const std::string& placement) const {
  if (!IsEnabled()) return AdUnitState::ServiceNotAvailable;
  // The cap is checked before the unit, so a capped placement reports ReachedCap even when an ad
  // is loaded.
  if (IsCapped(placement)) return AdUnitState::ReachedCap;
  return Unit->IsReady() ? AdUnitState::Ready : AdUnitState::NoFillOrLoading;
}

int AdUnitHandler::GetRemainingUntilCap(const std::string& placement) const {
  const AdsConfig config = AdsConfig::GetConfig();
  // A cap of 5 with 2 shows counted today leaves 3. If the stored day isn't today, the old count
  // is taken as 0 and the full 5 remain, without writing to the store.
  for (const PlacementCap& cap : config.PlacementCaps)
    if (cap.Placement == placement) return cap.Cap - (IsOfToday() ? Store().Get(GetPlacementKey(placement), 0) : 0);
  return -1;
}

// A store without a day gives -1, which is no day of the year, so the first count starts with a
// reset.
bool AdUnitHandler::IsOfToday() { return Store().Get(WatchedCountDayOfYearKey, -1) == Today(); }

void AdUnitHandler::TryResetWatchedCountPersistence() {
  if (IsOfToday()) return;
  // The new day and the removals belong together: with the day alone stored, yesterday's counts
  // would pass for today's.
  const connector::Transaction together;
  Store().Put(WatchedCountDayOfYearKey, Today());
  const AdsConfig config = AdsConfig::GetConfig();
  for (const PlacementCap& cap : config.PlacementCaps) Store().Remove(GetPlacementKey(cap.Placement));
}

}  // namespace vexmo::ads
