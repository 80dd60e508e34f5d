/*
 * Decides when a player is asked for a rating, and keeps the dates and the party counters for this
 * in the preferences. Once the settings are there, the first-attempt and next-attempt dates are
 * written a single time, and TryShowRateUsPopup refuses until both have come. After that the
 * conditions of the mode decide: party reads what RegisterPartyRoundCompleted has stored, so a
 * round must be registered before the question is asked, while classic looks at the rooms passed
 * in. SetPopupClosed finally moves the next-attempt date by an amount that depends on how the
 * dialog was left.
 */
#include "shell/rating/RateusPopupHelper.h"

#include "backend/HubModules.h"
#include "duel/DuelRules.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "engine/core/Numbers.h"
#include "engine/data/Preferences.h"
#include "services/time/CommonHelper.h"
#include "shell/rating/RateUsController.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

constexpr const char* FirstAttemptDateKey = "rateus_first_attempt_date";
constexpr const char* NextAttemptDateKey = "rateus_popup_next_attempt_date";
constexpr const char* PartiesPlayedTodayKey = "rateus_popup_party_rounds_played_today";
constexpr const char* PartyLastPlayedDayKey = "rateus_popup_party_last_played_date";
constexpr const char* PartyLastPositionKey = "rateus_party_position_in_last_game";
// Assumed when no round has been registered today. It passes the party check only if
// partyMinPosition is 5 or more.
constexpr int LastPlace = 5;

struct RatePopupConfig {
  bool classicEnabledAndroid = false;
  bool partyEnabledAndroid = false;
  int firstAttemptDays = 0;
  int partyMinPlayedGames = 0;
  int partyMinPosition = 0;  // the worst place that counts as a good one

  static std::optional<RatePopupConfig> TryGet() {
    return backend::ClientProperty<std::optional<RatePopupConfig>>("RatePopupConfig");
  }

  static constexpr auto Fields() {
    using C = RatePopupConfig;
    return FieldTable(
        Field("classicEnabledAndroid", &C::classicEnabledAndroid),
        Field("partyEnabledAndroid", &C::partyEnabledAndroid), Field("firstAttemptDays", &C::firstAttemptDays),
        Field("partyMinPlayedGames", &C::partyMinPlayedGames), Field("partyMinPosition", &C::partyMinPosition));
  }
};

DateTime Now() { return services::CommonHelper::GetCurrentServerTime(); }

void SetDateIn(const char* key, int days) { Preferences::SetText(key, std::to_string(Now().AddDays(days).Packed())); }

// Text that doesn't parse as a packed date counts as a date that hasn't come, so the popup stays
// away until TrySetFirstDates has written both.
bool HasDateCome(const char* key) {
  const auto packed = ParseInteger<int64_t>(Preferences::GetText(key));
  return packed && Now() >= DateTime::FromPacked(*packed);
}

// The first-attempt date also marks that both dates are set, so later settings don't move them.
// Without a config nothing is written, and the next settings update tries again.
void TrySetFirstDates() {
  if (Preferences::Has(FirstAttemptDateKey)) return;
  if (const auto config = RatePopupConfig::TryGet())
    for (const char* key : {FirstAttemptDateKey, NextAttemptDateKey}) SetDateIn(key, config->firstAttemptDays);
}

// Compares day numbers of the server's year. The stored day isn't changed here but only when a
// round is registered, so until then each call on a new day just writes the same defaults again.
void TryResetPartyPlayedCount() {
  if (Preferences::GetInt(PartyLastPlayedDayKey) == Now().DayOfYear()) return;
  Preferences::SetInt(PartiesPlayedTodayKey, 0);
  Preferences::SetInt(PartyLastPositionKey, LastPlace);
}

// The reset comes first, or yesterday's rounds would count. With partyMinPlayedGames 3 and
// partyMinPosition 2, three rounds today with a last place of 2 pass, and a last place of 3 fails.
bool MeetsPartyRequirements(const RatePopupConfig& config) {
  TryResetPartyPlayedCount();
  return Preferences::GetInt(PartiesPlayedTodayKey) >= config.partyMinPlayedGames &&
         Preferences::GetInt(PartyLastPositionKey, LastPlace) <= config.partyMinPosition;
}

// Only the finished classic duel with the latest update counts, so an earlier win doesn't help
// after a loss. Without a finished duel the answer is false.
bool MeetsClassicRequirements(const std::vector<multiplayer::RoomPtr>& rooms) {
  using duel::ClassicRoomExtensions;
  multiplayer::RoomPtr last;
  for (const multiplayer::RoomPtr& room : rooms)
    if (room->GameType == duel::DuelRules::GameType &&
        ClassicRoomExtensions::GetGameStatus(*room) == duel::ClassicGameStatusEnum::Finished &&
        (!last || ClassicRoomExtensions::LastUpdated(*room) > ClassicRoomExtensions::LastUpdated(*last)))
      last = room;
  return last && ClassicRoomExtensions::DidLocalUserWon(*last);
}

int DaysUntilNextAttempt(RateUsDialogClicked reason) {
  if (reason == RateUsDialogClicked::LaterClicked) return 7;
  // 270 days apply to both remaining answers, AppStoreRating and DidSendFeedback.
  return reason == RateUsDialogClicked::Dismissed ? 60 : 270;
}

}  // namespace

void RateusPopupHelper::Start() {
  auto* common = backend::FindModule<backend::CommonMethods>();
  if (!common) return;
  common->OnSettingsUpdated.Add({this, [](const backend::SettingsData&) { TrySetFirstDates(); }});
  if (common->SettingsAge()) TrySetFirstDates();  // they came before this scene
}

bool RateusPopupHelper::TryShowRateUsPopup(RateusGameMode mode, const std::vector<multiplayer::RoomPtr>& rooms) {
  if (!HasDateCome(FirstAttemptDateKey) || !HasDateCome(NextAttemptDateKey)) return false;
  const auto config = RatePopupConfig::TryGet();
  if (!config) return false;
  // Mode and switch are tested before the requirements, so the party counters are touched only for
  // an enabled party. Debug matches neither branch and is never due here.
  const bool isDue =
      (mode == RateusGameMode::Party && config->partyEnabledAndroid && MeetsPartyRequirements(*config)) ||
      (mode == RateusGameMode::Classic && config->classicEnabledAndroid && MeetsClassicRequirements(rooms));
  if (isDue) TriggerPopup(mode);
  return isDue;
}

void RateusPopupHelper::TriggerPopup(RateusGameMode mode) {
  const bool forced = mode == RateusGameMode::Party;  // the standings are a popup too, and it would wait behind them
  ui::UISystem::Instance()->ShowPopup<RateUsController>(std::make_shared<RateusPopupModel>(mode), forced);
}

void RateusPopupHelper::RegisterPartyRoundCompleted(int place) {
  // Must run before the day is stored below, or the old count would pass for today's. The first
  // round of a day thus goes from 0 to 1.
  TryResetPartyPlayedCount();
  Preferences::SetInt(PartiesPlayedTodayKey, Preferences::GetInt(PartiesPlayedTodayKey) + 1);
  Preferences::SetInt(PartyLastPlayedDayKey, Now().DayOfYear());
  Preferences::SetInt(PartyLastPositionKey, place);
}

void RateusPopupHelper::SetPopupClosed(RateUsDialogClicked reason, int stars, const std::string& feedback,
                                       RateusGameMode mode) {
  tracking::Tracking::TrackRateUsFeedbackRating(NameOf(reason), stars, feedback, NameOf(mode));
  SetDateIn(NextAttemptDateKey, DaysUntilNextAttempt(reason));
}

const Register<RateusPopupHelper> registered;

}  // namespace vexmo::shell
