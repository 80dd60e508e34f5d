/*
 * Supplies the common variables of events from the current game mode, the current round, the
 * user's data and the managers. Mode and round live in one process-wide GameModeState that the
 * instances share, and State() tidies it on each access. Modes form a stack of weak pointers:
 * whoever holds the GameMode keeps it alive, and the last live entry counts. The usual order is
 * EnterGameMode, InitGameRound if the id is needed early, StartGameRound, EndGameRound, then
 * release of the mode or ExitGameMode.
 */
#include "tracking/typed/TrackingParameters.h"

#include "account/VexmoUserData.h"
#include "account/state/Documents.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/levels/ProgressionManager.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Random.h"
#include "services/language/VXLanguageHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::tracking {

namespace {

using Text = ITrackingParameters::Text;
using Number = ITrackingParameters::Number;
using Flag = ITrackingParameters::Flag;

struct GameModeState {
  std::vector<std::weak_ptr<IRuntimeParameters>> modes;  // the current one last
  GameMode override;
  std::string roundGameId, roundCategory, roundRoomId;
};

GameModeState& State() {
  GameModeState& state = ProcessWide<GameModeState>();
  // Only the tail is checked, as only the last entry counts. With A, B and C, where B has expired,
  // B stays until C goes; then both are removed and A is current again.
  while (!state.modes.empty() && state.modes.back().expired()) {
    state.modes.pop_back();
    // The round ends with the last mode. A round begun without a mode is left alone, because this
    // runs only after a removal.
    if (state.modes.empty()) state.roundGameId = state.roundCategory = state.roundRoomId = "";
  }
  return state;
}

IRuntimeParameters& Context() {
  static const RuntimeParameters none;
  // The locked pointer is gone once this returns, so the reference lasts only as long as somebody
  // holds the mode. Use it at once and do not store it.
  return State().modes.empty() ? none : *State().modes.back().lock();
}

// A stored text wins; the function is asked only when that text is empty.
Text TextOr(const std::string& text, const Function<std::string()>& get) { return text.empty() ? get() : text; }
Number NumberOf(const Function<int()>& get) { return get && !get.IsGone() ? Number(get()) : std::nullopt; }
Number BalanceOf(economy::CurrencyType type) {
  using economy::CurrencyManager;
  return CurrencyManager::HasInstance() ? CurrencyManager::Instance()->GetBalance(type, true) : std::nullopt;
}
Text TimeText(const std::optional<DateTime>& time) {
  return time ? time->ToString("yyyy-MM-dd HH:mm:ss.ffffff UTC") : "";
}

}  // namespace

GameMode TrackingParameters::EnterGameMode(RuntimeParameters runtimeParameters) {
  const auto mode = std::make_shared<IRuntimeParameters>(std::move(runtimeParameters));
  // Only a weak pointer is kept, so dropping the returned GameMode leaves the mode even without
  // ExitGameMode.
  State().modes.push_back(mode);
  return mode;
}

void TrackingParameters::ExitGameMode() {
  GameModeState& state = State();
  // If the last mode has already expired, State() has emptied these texts and no error is logged.
  if (!state.roundGameId.empty() || !state.roundCategory.empty() || !state.roundRoomId.empty()) {
    Log::Error("GameRound not ended when exiting GameMode");
    EndGameRound();
  }
  // The objects live on with their holders but no longer count; an override stays held until
  // ClearOverride.
  state.modes.clear();
}

void TrackingParameters::OverrideRuntime(RuntimeParameters runtimeParameters) {
  // The state itself holds this mode, so it lasts without a pointer at the caller. It goes on top
  // of the stack, and a mode entered later covers it.
  State().override = EnterGameMode(std::move(runtimeParameters));
}

// Releasing the pointer lets the entry expire; the next State() removes it and so brings back the
// mode beneath.
void TrackingParameters::ClearOverride() { State().override = nullptr; }

void TrackingParameters::InitGameRound() {
  // Takes the mode's id if there is one, else makes a new one, so a second call can change the id
  // of a running round.
  State().roundGameId = Context().GameId.empty() ? Random::Guid() : Context().GameId;
}

void TrackingParameters::StartGameRound(std::string category, std::string roomId) {
  // Keeps an id that InitGameRound has made, so that events before and after the start share it. A
  // round that was not ended passes its id on in the same way.
  if (State().roundGameId.empty()) InitGameRound();
  State().roundCategory = std::move(category);
  State().roundRoomId = std::move(roomId);
}

void TrackingParameters::EndGameRound() { State().roundGameId = State().roundCategory = State().roundRoomId = ""; }

std::string TrackingParameters::GetGameType() { return Context().GameModeTier1; }
std::string TrackingParameters::GetGameId() {
  // The id of the round wins, since it may be a generated one that the mode does not know.
  return State().roundGameId.empty() ? Context().GameId : State().roundGameId;
}
std::string TrackingParameters::GetCategory() { return State().roundCategory; }

Text TrackingParameters::GetCore_level() const {
  return std::to_string(economy::ProgressionManager::Instance().Level());
}
Text TrackingParameters::GetGame_id() const { return GetGameId(); }
Text TrackingParameters::GetGame_mode_tier1() const { return GetGameType(); }
Text TrackingParameters::GetGame_mode_tier2() const {
  return TextOr(Context().GameModeTier2, Context().GetGameModeTier2);
}
Number TrackingParameters::GetHappening_leaderboard_position() const {
  return NumberOf(Context().GetLeaderboardPosition);
}
Text TrackingParameters::GetHappening_start_ts() const { return TimeText(Context().StartTime); }
Text TrackingParameters::GetHappening_tier1_id() const {
  return TextOr(Context().HappeningTier1Id, Context().GetHappeningTier1Id);
}
Text TrackingParameters::GetHappening_tier2_id() const {
  return TextOr(Context().HappeningTier2Id, Context().GetHappeningTier2Id);
}
Text TrackingParameters::GetHappening_type_tier1() const { return Context().HappeningTypeTier1; }
Text TrackingParameters::GetHappening_type_tier2() const { return Context().HappeningTypeTier2; }
Text TrackingParameters::GetLocation() const {
  const ui::UISystem* views = ui::UISystem::Instance();
  return views ? views->GetCurrentTag() : "";
}
Number TrackingParameters::GetMerge_board_fillrate() const { return NumberOf(Context().GetMergeFillRate); }
Number TrackingParameters::GetPrimary_currency_balance() const { return BalanceOf(economy::CurrencyType::Coins); }
Number TrackingParameters::GetSecondary_currency_balance() const { return BalanceOf(economy::CurrencyType::Tickets); }
Text TrackingParameters::GetProgression() const {
  // Read from the user's state, while GetCore_level asks ProgressionManager.
  return std::to_string(_userData->GetPublicUserState()->Progress->level);
}
Text TrackingParameters::GetRoom_id() const {
  return State().roundRoomId.empty() ? Context().RoomId : State().roundRoomId;
}
Text TrackingParameters::GetRound_id() const { return Context().GetRoundId(); }
Number TrackingParameters::GetSkill() const { return _userData->GetRating(); }
Number TrackingParameters::GetXp() const { return _userData->GetPublicUserState()->Progress->stars; }
Flag TrackingParameters::GetGame_is_friend() const { return Context().IsFriend; }
Flag TrackingParameters::GetGame_is_recorded() const { return false; }
Text TrackingParameters::GetGame_language() const { return services::VXLanguageHelper::GetCurrentLocale(); }
Text TrackingParameters::GetGame_opponent_type() const { return Context().OpponentType; }
Text TrackingParameters::GetGame_opponent_userid() const { return Context().OpponentUserId; }
Text TrackingParameters::GetGame_start_code() const { return Context().StartReason; }
Number TrackingParameters::GetRound_total_rounds() const {
  // None without a mode, rather than the number in the empty parameters of Context().
  return State().modes.empty() ? std::nullopt : Number(Context().TotalRounds);
}
Text TrackingParameters::GetHappening_end_ts() const { return TimeText(Context().EndTime); }
Number TrackingParameters::GetPing_interval() const { return _pingInterval; }

}  // namespace vexmo::tracking
