/*
 * Runs the solo side of a chapter mode: it opens the map, offers entry to a level and books the
 * outcome. StartSingleMode needs warmed-up data and a pinned event before it opens the map and
 * describes the game to tracking. OfferEntry bundles the price, the delivery and a check that the
 * offer still holds. The outcome comes back through RegisterVictory or RegisterLoss, which change
 * the shared progress and then save it.
 */
#include "solo/single/SingleModeService.h"

#include "ads/PlacementName.h"
#include "connector/Transaction.h"
#include "economy/currency/Buy.h"
#include "economy/rewards/EntryFee.h"
#include "services/language/VXLanguageHelper.h"
#include "solo/Lists.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::solo {

using tracking::TrackingParameters;

SingleModeService::SingleModeService()
    : ChapterModeService({.viewFolder = "SoloChapterPrefabs",
                          .videoPlacement = ads::PlacementName::RewardedVideoSoloEntry,
                          .entryReason = economy::ChangeCoinBalanceData::ReasonSoloModeEntry,
                          .rewardReason = economy::ChangeCoinBalanceData::ReasonSoloModeLevelReward}) {}

SingleModeService& SingleModeService::Instance() { return Assets::Named<SingleModeService>("SingleModeService"); }

void SingleModeService::Dispose() {
  ChapterModeService::Dispose();
  // The next call of SingleModeLocalDataWrapper() builds a new one, which reads the file again.
  _localData.reset();
}

void SingleModeService::ResetOwnProgress() {
  // Leaves an empty list, not an absent one. Its size matches neither two nor three, so the
  // category screen doesn't take it for a remembered offer.
  Progress().currentCategories.emplace();
  Progress().failStreak = 0;
}

bool SingleModeService::StartSingleMode(const std::string& entryPoint) {
  // The order matters: the event is pinned only when the service is warmed up.
  if (!WarmedUp() || !PinEvent()) {
    tracking::CrashReportModule::LogError("Trying to start Single Mode when Single Mode isn't active");
    return false;
  }
  tracking::Tracking::TrackSinglePlayerEventScreenEntered(entryPoint);
  OpenMap();

  tracking::RuntimeParameters game = DescribeGame("Solo", entryPoint);
  game.HappeningTypeTier2 = GetEventNameKey();
  // The level type is looked up each time it is asked for, so it follows the progress. Without an
  // event config it is empty, and GetCurrentLevel isn't called.
  game.GetGameModeTier2 = {this,
                           [this] { return std::string(EventConfig() ? NameOf(GetCurrentLevel().levelType) : ""); }};
  GameMode = TrackingParameters::EnterGameMode(std::move(game));

  // The exchange sets the flag and tells its old value at once, so the first visit is tracked a
  // single time. It is saved before the tracking.
  if (!std::exchange(Progress().startedSingleMode, true)) {
    Save();
    TrackFirstVisit();
  }
  return true;
}

// Gives an empty string when no event runs or the event has no name in the current locale; it
// doesn't fall back to another language.
std::string SingleModeService::GetEventName() {
  if (const auto event = EventConfig())
    for (const auto& [locale, name] : event->LocalizedNames)
      if (locale == services::VXLanguageHelper::GetCurrentLocale()) return name;
  return {};
}

const SingleModeLevelConfig& SingleModeService::GetCurrentLevel() {
  const auto& levels = GetCurrentChapter().levels;
  return AtOrLast(levels, GetCurrentLevelNumber());
}

bool SingleModeService::ChapterCompletedAndSeen() {
  return GetNumLevels(GetCurrentSeenChapterNumber()) == Progress().seenCompletedLevels;
}

economy::Offer SingleModeService::OfferEntry() {
  const bool isFree = GetCurrentFreeRetries() > 0;
  const int price = isFree ? 0 : GetCurrentRetryCost();
  const auto enter = [this, isFree, price] {
    if (!isFree) return tracking::Tracking::TrackEntryPurchase(price);
    economy::EntryFee::WhenKept({this, [this] { FreeTriesController().RegisterFreeTryUse(); }});
  };
  // The offer lapses when its terms change before it is taken: a free one when the free retries
  // reach 0, a paid one when a free retry turns up or the cost is no longer the price quoted.
  const auto isStillOffered = [this, isFree, price] {
    return isFree == (GetCurrentFreeRetries() > 0) && (isFree || GetCurrentRetryCost() == price);
  };
  return {.Reason = names.entryReason,
          .Price = price,
          .Deliver = {this, enter},
          .IsStillOffered = {this, isStillOffered},
          .RefundReason = names.entryReason};
}

void SingleModeService::RegisterVictory() {
  // Lives until the method returns, so it spans the progress, the tracking and the save.
  const connector::Transaction together;
  // The next chapter is entered first, so the check below already judges the new position.
  if (CompleteLevel()) EnterNextChapter();
  if (!CanProgressToNewChapter()) {
    tracking::TrackingApi::Trackhappening_finished();
    tracking::VXStatsService::Instance().TrackGameEnded(TrackingParameters::GetGameType());
  }
  Progress().failStreak = 0;
  Save();
}

void SingleModeService::RegisterLoss() {
  ++Progress().failStreak;
  Save();
}

const Register<SingleModeService> registered;

}  // namespace vexmo::solo
