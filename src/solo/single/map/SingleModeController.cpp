/*
 * Ties the chapter map to the quiz levels, with SingleModeService as the source of progress and
 * levels. CanPlay decides whether the current level may be entered, OpenLevel shows the view for
 * its type, and IntroduceLevel explains a boss the player has just reached. Closing the map leaves
 * single mode in the service.
 */
#include "solo/single/map/SingleModeController.h"

#include "services/audio/AudioManager.h"
#include "shell/announcements/EventPopupService.h"
#include "solo/single/SingleModeService.h"
#include "solo/single/map/SingleModeLevelView.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/CrashReportModule.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using services::AudioEnum;

MapMode& SingleModeController::Mode() const { return SingleModeService::Instance(); }

// A level of an unknown type is refused before it is paid for.
bool SingleModeController::CanPlay() const {
  const SingleModeLevelConfig& level = SingleModeService::Instance().GetCurrentLevel();
  // The range check relies on the order of SingleModeLevelType, so a new type must lie between
  // these two to be playable. A reward node within the range is refused too, but without an
  // exception being logged.
  if (level.levelType >= SingleModeLevelType::SingleCategory && level.levelType <= SingleModeLevelType::DoubleTrouble)
    return !level.IsReward();
  tracking::CrashReportModule::LogException(
      std::out_of_range(fmt::format("No level of type {}", int(level.levelType))));
  return false;
}

void SingleModeController::OpenLevel(bool) {
  auto& service = SingleModeService::Instance();
  service.SingleModeLocalDataWrapper().SetActiveInSolo();

  const bool isBoss = service.GetCurrentLevel().levelType == SingleModeLevelType::Boss;
  ui::UISystem::Instance()->ShowFullScreen(isBoss ? _bossLevel.Get() : _standardLevel.Get());
  // The level opens without music when there is no audio manager.
  if (auto* audio = services::AudioManager::Instance())
    audio->PlayAudio(isBoss ? AudioEnum::MusicMatchBossStart : AudioEnum::MusicMatchStart);

  tracking::AttributionEventTracking::TrackPlayedSoloMode();
  shell::EventPopupService::Instance().RegisterTagAsSeen("LastPlayedSolo");
}

bool SingleModeController::IntroduceLevel(int node) {
  auto& service = SingleModeService::Instance();
  const SingleModeLevelConfig& level = service.GetCurrentSeenChapter().levels.at(node);
  // Only the boss at the player's current position in an unfinished chapter is introduced; one
  // already beaten or still further off returns false.
  const bool isAhead = !service.IsChapterCompleted() && node == service.GetCurrentLevelNumber();
  if (level.levelType != SingleModeLevelType::Boss || !isAhead) return false;
  SingleModeLevelView::ShowBossInfo(level);
  return true;
}

void SingleModeController::OnRewardPopupShown() {
  // The chapter is counted from one: with 2 completed chapters seen, "3" is sent.
  tracking::TrackingApi::Trackmagic("solo_mode_complete_chapter",
                                    std::to_string(Mode().Progress().seenCompletedChapters + 1));
}

void SingleModeController::Closed() { SingleModeService::Instance().LeaveSingleMode(); }

const Register<SingleModeController> registered;

}  // namespace vexmo::solo
