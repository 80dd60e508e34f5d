/*
 * Holds the milestone counters and the first launch time as one value that is loaded and saved
 * whole. Load has to come before any counting or saving: it replaces every member, and a Save
 * without it writes whatever the object holds, which may be the defaults.
 */
#pragma once

#include "services/time/SerializableDateTime.h"

namespace vexmo::tracking {

// The counters behind the attribution milestones, in the hub's store.
class TrackingMemory {
 public:
  int VideosWatched = 0;
  int RoundsPlayed = 0;
  int TicketsSpent = 0;  // spendings, however many tickets each took
  int PartyLevelUps = 0;
  int PlayedSoloMode = 0;
  int SoloModeContinueButton = 0;
  int SoloModeContinueWithGlint = 0;
  int DailyQuizTotalStarsCollected = 0;
  int PlayedAnyGameMode = 0;
  services::SerializableDateTime FirstLaunchTime;
  int AppStarts = 0;

  void Load();  // once in a process
  void Save() const;

  // Stored counts are found by these names, which need not match the members: PartyLevelUps is
  // kept as _partyLevel. _isLoaded stays out, as it belongs to the process.
  static constexpr auto Fields() {
    using M = TrackingMemory;
    return FieldTable(Field("_videosWatched", &M::VideosWatched), Field("_roundsPlayed", &M::RoundsPlayed),
                      Field("_ticketsSpent", &M::TicketsSpent), Field("_partyLevel", &M::PartyLevelUps),
                      Field("_playedSoloMode", &M::PlayedSoloMode),
                      Field("_soloModeContinueButton", &M::SoloModeContinueButton),
                      Field("_soloModeContinueWithGlint", &M::SoloModeContinueWithGlint),
                      Field("_dailyQuizTotalStarsCollected", &M::DailyQuizTotalStarsCollected),
                      Field("_playedAnyGameMode", &M::PlayedAnyGameMode),
                      Field("_firstLaunchTime", &M::FirstLaunchTime), Field("_appStarts", &M::AppStarts));
  }

 private:
  // Stays false while there is no hub, so a later Load tries again.
  bool _isLoaded = false;
};

}  // namespace vexmo::tracking
