/*
 * Shows the interstitial after a configured number of counted sessions, with one state for the
 * whole process. Init hands the needed modules to the API; counting a session and trying a show
 * both first warm up the placement and drop a count that is too old. Until the configuration has
 * come, sessions are counted but don't lead to a show.
 */
#include "ads/crosspromo/CrosspromoHelper.h"

#include "ads/AdsConfig.h"
#include "ads/crosspromo/CrossPromoApi.h"
#include "backend/HubModules.h"
#include "backend/happenings/HappeningsMethods.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::ads {

namespace {

constexpr const char* MainView = "main_view";

struct Sessions {
  std::optional<AdsConfig> config;  // the first that came; with it the warm-up is done
  std::string placement;
  int count = 0;
  double lastCounted = 0;
};

Sessions& State() { return ProcessWide<Sessions>(); }

Locale CurrentLocale() { return Locale::Parse(services::VXLanguageHelper::GetCurrentLocale()); }

}  // namespace

void CrosspromoHelper::Init() {
  if (auto* happenings = backend::FindModule<backend::HappeningsMethods>())
    CrossPromoApi::Instance()->Init(*happenings, &backend::Vantor::Instance()->QueueExecutor());
}

void CrosspromoHelper::WarmUpPlacement(const std::string& placement) {
  CrossPromoApi::Instance()->WarmUpPlacements({placement}, CurrentLocale());
}

// Runs again on each call until the settings have arrived and the configuration is kept; from then
// on the placement is fixed.
void CrosspromoHelper::Warmup(const std::string& placement) {
  if (State().config) return;
  if (Assets::Named<backend::CommonMethods>("CommonMethods").SettingsData().IsSet())
    State().config = AdsConfig::GetConfig();
  State().placement = placement;
  WarmUpPlacement(placement);
}

void CrosspromoHelper::CheckForSessionCountReset() {
  Warmup(MainView);
  const int hours = State().config ? State().config->CrossPromoSessionReset : 0;
  // With 4 hours, a gap of more than 14400 seconds since the last counted session clears the
  // count; 0 turns this off.
  if (hours > 0 && Clock::SinceStart() - State().lastCounted > hours * 3600.0) State().count = 0;
}

void CrosspromoHelper::IncreaseSessionCount() {
  CheckForSessionCountReset();
  // Renewed only after the reset check, which measures from the former time.
  State().lastCounted = Clock::SinceStart();
  ++State().count;
}

// True means that enough sessions were counted, not that something is on screen; a refusal is only
// logged.
bool CrosspromoHelper::TryShowCrossPromoBySessionCount() {
  CheckForSessionCountReset();
  const int needed = State().config ? State().config->CrossPromoGameSessions : 0;
  if (needed < 1 || State().count < needed) return false;
  ShowCrossPromoInterstitial();
  State().count = 0;
  return true;
}

void CrosspromoHelper::ShowCrossPromoInterstitial() {
  CrossPromoApi::Instance()
      ->ShowInterstitial(State().placement, CurrentLocale())
      .Then([](const CrossPromoResult& result) {
        Log::Information("Xpromo Result: {0}",
                         result.ResultStatus == CrossPromoResultStatus::Converted ? "Converted" : "Dismissed");
      })
      .Catch([](const std::exception& refusal) { Log::Information("XPromo Error: {}", refusal.what()); });
}

}  // namespace vexmo::ads
