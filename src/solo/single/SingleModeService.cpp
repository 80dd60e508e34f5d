#include "solo/single/SingleModeService.h"

#include "ads/PlacementName.h"
#include "connector/Transaction.h"
#include "economy/currency/Buy.h"
#include "services/language/VXLanguageHelper.h"
#include "solo/Lists.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::solo {

using tracking::TrackingParameters;

const RegisterAsset<SingleModeService> singleModeService("SingleModeService");

SingleModeService::SingleModeService()
    : ChapterModeService({.viewFolder = "SoloChapterPrefabs",
                          .videoPlacement = ads::PlacementName::RewardedVideoSoloEntry,
                          .entryReason = economy::ChangeCoinBalanceData::ReasonSoloModeEntry,
                          .rewardReason = economy::ChangeCoinBalanceData::ReasonSoloModeLevelReward}) {}

SingleModeService& SingleModeService::Instance() { return Assets::Named<SingleModeService>("SingleModeService"); }

void SingleModeService::Dispose() {
  ChapterModeService::Dispose();
  _localData.reset();
}

void SingleModeService::ResetOwnProgress() {
  Progress().currentCategories.emplace();
  Progress().failStreak = 0;
}

bool SingleModeService::StartSingleMode(const std::string& entryPoint) {
  if (!PinEvent()) {
    tracking::CrashReportModule::LogError("Trying to start Single Mode when Single Mode isn't active");
    return false;
  }
  tracking::Tracking::TrackSinglePlayerEventScreenEntered(entryPoint);
  OpenMap();

  tracking::RuntimeParameters game = DescribeGame("Solo", entryPoint);
  game.HappeningTypeTier2 = GetEventNameKey();
  game.GetGameModeTier2 = {this,
                           [this] { return std::string(EventConfig() ? NameOf(GetCurrentLevel().levelType) : ""); }};
  GameMode = TrackingParameters::EnterGameMode(std::move(game));

  if (!std::exchange(Progress().startedSingleMode, true)) {
    Save();
    TrackFirstVisit();
  }
  return true;
}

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

bool SingleModeService::PurchaseEntry() {
  if (GetCurrentFreeRetries() > 0) {
    FreeTriesController().RegisterFreeTryUse();
    return true;
  }
  const int price = GetCurrentRetryCost();
  const std::string& reason = names.entryReason;
  return economy::Buy({.Reason = reason,
                       .Price = price,
                       .Deliver = [price] { tracking::Tracking::TrackEntryPurchase(price); },
                       .RefundReason = reason});
}

void SingleModeService::RegisterVictory() {
  const connector::Transaction together;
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

}  // namespace vexmo::solo
