#pragma once

namespace vexmo::tracking {

// The milestones that the attribution service hears of. Their counters belong to the device, not to the account.
class AttributionEventTracking {
 public:
  static void TrackFirstLaunch();
  static void TrackAppOpen();
  static void TrackWatchRewardedVideo();
  static void TrackAdClicked();
  static void TrackRoundsPlayed();          // the player's last round of a duel or special quiz
  static void TrackClassicRoundFinished();  // any round of a duel
  static void TrackPlayedAnyGameMode();
  static void TrackPartyLevelUp();
  static void TrackTicketSpent();
  static void TrackPlayedDailyQuiz();  // and won it
  static void TrackPlayedSoloMode();
  static void TrackSoloModeContinueButton();

  // Until then the milestones wait in a backlog.
  static void SetStarted();
};

}  // namespace vexmo::tracking
