/*
 * Carries what the ad formats share: their start and end, the checks that they were initialised,
 * and logging and tracking under their own names. Init makes the owner of the handlers and then
 * has the format attach them. Dispose drops that owner, and its absence is what marks a unit as
 * not initialised.
 */
#include "ads/units/IAdUnit.h"

#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::ads {

void IAdUnit::Init(const std::string&) {
  // A second call changes nothing, so no handler is attached twice.
  if (IsInitialized()) return Warn("already initialised");
  // Must come before Attach, since Listen adds the handlers under this owner's address.
  _listening.emplace();
  Attach();
  Note("initialised");
}

void IAdUnit::Dispose() {
  ClearEvents();
  _listening.reset();
}

bool IAdUnit::RequireInitialized(std::string_view operation) const {
  if (!IsInitialized()) Warn(fmt::format("{} - Not initialised", operation));
  return IsInitialized();
}

// Notes the attempt before the check, so a refused one is in the log with its placement.
bool IAdUnit::BeginShowing(const std::string& placement) const {
  Note("TryShow - " + placement);
  if (!IsInitialized()) Warn("TryShow - Not initialised - " + placement);
  return IsInitialized();
}

void IAdUnit::Note(std::string_view message) const { Log::Information("[{}] {}", _logPrefix, message); }
void IAdUnit::Warn(std::string_view message) const { Log::Warning("[{}] {}", _logPrefix, message); }

void IAdUnit::Track(std::string_view action, bool isGeneratingRevenue) const {
  tracking::Tracking::TrackAdShown(_adClass, _placement, action, isGeneratingRevenue);
}

void IAdUnit::TrackImpression(std::string_view action, std::string_view transactionId) const {
  tracking::TrackingApi::Trackshow_ad(_adClass, "", action, true, true, _placement, "", transactionId);
}

}  // namespace vexmo::ads
