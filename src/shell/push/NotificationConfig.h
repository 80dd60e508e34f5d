/*
 * Holds the times and switches for reminders, each with an initial value. Nothing is converted or
 * checked here, so a reader of a field has to take its unit from the name: seconds, minutes or
 * hours.
 */
#pragma once

#include "engine/data/Fields.h"

namespace vexmo::shell {

// When the device reminds the player.
struct NotificationConfig {
  static constexpr std::string_view key = "NotificationConfig";

  int lowPrioMuteSec = 30;  // what would come sooner isn't scheduled
  int warnPartyEventEndMinutes = 60;
  int warnPartyEventEndDiff = 10;  // a random spread, in minutes
  int partyEventHasEndedMinutes = 10;
  int partyEventHasEndedDiff = 5;
  // In hours, unlike its neighbours: 1 here is sixty times as long as the 1 in
  // warnSoloEventEndMinutes.
  int reactivateSoloAfterHours = 1;
  int warnSoloEventEndMinutes = 1;
  bool vuduredEnergyFullEnabled = false;
  bool dailyQuizStreakLostEnabled = false;
  int warnDailyQuizStreakLostMinutes = 1;
  // Four hours, as 240 / 60 = 4.
  int warnDailyQuizStreakBeforeResetMinutes = 240;
  // Twelve hours, as 720 / 60 = 12.
  int warnGameEventEndMinutes = 720;  // 0 or less for no warning

  static constexpr auto Fields() {
    using C = NotificationConfig;
    // A new setting needs an entry here besides its member, or code that works through this table
    // doesn't see it.
    return FieldTable(Field("lowPrioMuteSec", &C::lowPrioMuteSec),
                      Field("warnPartyEventEndMinutes", &C::warnPartyEventEndMinutes),
                      Field("warnPartyEventEndDiff", &C::warnPartyEventEndDiff),
                      Field("partyEventHasEndedMinutes", &C::partyEventHasEndedMinutes),
                      Field("partyEventHasEndedDiff", &C::partyEventHasEndedDiff),
                      Field("reactivateSoloAfterHours", &C::reactivateSoloAfterHours),
                      Field("warnSoloEventEndMinutes", &C::warnSoloEventEndMinutes),
                      Field("vuduredEnergyFullEnabled", &C::vuduredEnergyFullEnabled),
                      Field("dailyQuizStreakLostEnabled", &C::dailyQuizStreakLostEnabled),
                      Field("warnDailyQuizStreakLostMinutes", &C::warnDailyQuizStreakLostMinutes),
                      Field("warnDailyQuizStreakBeforeResetMinutes", &C::warnDailyQuizStreakBeforeResetMinutes),
                      Field("warnGameEventEndMinutes", &C::warnGameEventEndMinutes));
  }
};

}  // namespace vexmo::shell
