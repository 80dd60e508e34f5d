/*
 * Reports the start and the end of a level to the tracking services. Both functions take the
 * category from the level data they are given, but ask SingleModeService for the level and chapter
 * numbers. The moment of the call therefore decides which numbers are sent.
 */
#include "solo/single/level/LevelTracking.h"

#include "solo/single/SingleModeService.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::solo {

using tracking::Tracking;
using tracking::TrackingApi;
using tracking::TrackingParameters;
using tracking::VXStatsService;

namespace {

// Only a level with exactly one category is told by its id; several categories, or none, count as
// "All".
std::string CategoryId(const SingleModeGameData& level) {
  return level.CategoryData.size() == 1 ? level.CategoryData.front().id : "All";
}

}  // namespace

void TrackLevelStarted(const SingleModeGameData& level) {
  const auto& service = SingleModeService::Instance();
  const std::string category = CategoryId(level);
  Tracking::TrackSinglePlayerEventRoundStarted(category, service.GetCurrentLevelNumber(),
                                               service.GetCurrentChapterNumber());
  // LevelViewController::Navigateback ends the round that is started here.
  TrackingParameters::StartGameRound(category);
  TrackingApi::Trackhappening_tier2_started();
  TrackingApi::Trackgame_started(category);
  VXStatsService::Instance().TrackGameTier2Started(TrackingParameters::GetGameType());
  VXStatsService::Instance().TrackQCategorySelected(category);
}

void TrackLevelFinished(const SingleModeGameData& level, bool won, int score, int opponentScore) {
  const auto& service = SingleModeService::Instance();
  Tracking::QuestionIds ids;
  // The questions must have been fetched by now, since value() throws on an empty optional.
  for (const auto& question : level.Questions.value()) ids.push_back(question.id);
  Tracking::TrackSinglePlayerEventRoundFinished(CategoryId(level), service.GetCurrentLevelNumber(), ids, won,
                                                service.GetCurrentChapterNumber());
  TrackingApi::Trackhappening_tier2_finished(won);
  VXStatsService::Instance().TrackGameTier2Ended(TrackingParameters::GetGameType());
  // A won boss level ends the first tier as well as the second, while a lost one ends only the
  // second.
  if (won && level.LevelConfig.levelType == SingleModeLevelType::Boss) {
    TrackingApi::Trackhappening_tier1_finished(true);
    VXStatsService::Instance().TrackGameTier1Ended(TrackingParameters::GetGameType());
  }
  TrackingApi::Trackgame_finished(CategoryId(level), score, won, opponentScore, score - opponentScore);
  tracking::AttributionEventTracking::TrackPlayedAnyGameMode();
}

}  // namespace vexmo::solo
