/*
 * Works out from the settings and the saved user state how long the streak is and whether a reward
 * can be collected, and hands that reward to the RewardPayer. TryInit takes over the configured
 * days and tells listeners; it runs at the start, at midnight, and on answers about settings or
 * user state. Days are compared as whole day numbers, so neighbouring days differ by 1. The claim
 * is saved in SetClaimedToday, which goes to the payer as the record callback.
 */
#include "economy/daily/DailyRewardManager.h"

#include "backend/Vantor.h"
#include "connector/records/UserStates.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/core/Culture.h"
#include "services/device/ApplicationPauseListener.h"
#include "services/time/CommonHelper.h"

namespace vexmo::economy {

using services::CommonHelper;

namespace {

struct Current {
  Ref<DailyRewardManager> manager;
};

// Dropping older days doesn't shorten a streak, since each kept day stores the length reached by
// then.
constexpr size_t DaysKept = 14;

DateTime Now() { return CommonHelper::GetCurrentServerTime(); }
int DayOf(DateTime date) { return int(date.Ticks() / TimeSpan::TicksPerDay); }

// An empty array, a day without items or an amount of 0 or less rejects the whole array. A
// duplicate day is only logged, and the lookup by day then finds the first.
bool ValidateArray(const std::vector<DailyRewardData>& days) {
  if (days.empty()) {
    Log::Error("DailyRewards: VALIDATION FAILED. Array is null or empty");
    return false;
  }
  std::set<int> seen;
  for (const auto& [day, items] : days) {
    if (!seen.insert(day).second)
      Log::Error("DailyRewards: VALIDATION ERROR. Array contains duplicate day values for day: {}", day);
    if (items.empty()) {
      Log::Error("DailyRewards: VALIDATION FAILED. Day {} items are null or empty", day);
      return false;
    }
    if (std::ranges::any_of(items, [](const DailyRewardItemData& item) { return item.Amount <= 0; })) {
      Log::Error("DailyRewards: VALIDATION ERROR. Day {} contains item that is null or has amount 0", day);
      return false;
    }
  }
  return true;
}

// An unknown type is logged and left out, so the other items of the day are still paid.
std::vector<PartyRewardItem> RewardsOf(const DailyRewardData& day) {
  std::vector<PartyRewardItem> rewards;
  for (const auto& [type, amount] : day.Items) {
    Log::Information("Daily give item: {}", amount);
    if (type == DailyRewardItemData::Tickets)
      rewards.push_back({PartyRewardItemType::Tickets, amount});
    else if (type == DailyRewardItemData::Coins)
      rewards.push_back({PartyRewardItemType::Coins, amount});
    else
      Log::Error("DailyRewardManager: Failed attempt to give daily reward item. Reward type {} not implemented.", type);
  }
  return rewards;
}

}  // namespace

DailyRewardManager* DailyRewardManager::Instance() { return ProcessWide<Current>().manager; }

void DailyRewardManager::Awake() {
  ProcessWide<Current>().manager = this;
  connector::QueueExecutor& queue = backend::Vantor::Instance()->QueueExecutor();
  queue.ListenToRequests<connector::RequestSettings>({this, [this](const connector::Settings&) { TryInit(); }});
  queue.ListenToRequests<connector::RequestWriteUserStateBatched>(
      {this, [this](const connector::UserStateBatchResponse&) { TryInit(); }});
}

void DailyRewardManager::Start() {
  TryInit();
  ScheduleMidnight();
  services::ApplicationPauseListener::OnAppPauseEvent().Add({this, &DailyRewardManager::OnAppPause});
}

void DailyRewardManager::TryInit() {
  // Too early a call changes nothing; the listeners added in Awake try again once an answer comes.
  if (!_commonMethods->SettingsData().IsSet()) return;
  const auto config =
      _commonMethods->SettingsData().GetClientProperty<economy::DailyRewardsConfig>(DailyRewardsConfig::key);
  // The config is replaced before the days are checked, so after a failed validation the new flags
  // apply to the former days.
  _config = config.value_or(economy::DailyRewardsConfig());
  if (!config) return Log::Information("DailyRewards: Config is null");
  if (!config->Enabled) {
    Log::Information("Daily Reward not enabled.");
    return _days.clear();
  }
  if (!ValidateArray(config->DailyRewardsArray)) return;
  _days = config->DailyRewardsArray;
  OnUpdated();
}

// The order matters: before the user state is merged its claims aren't consulted, and a day
// already collected outranks missing onboarding.
DailyRewardStatus DailyRewardManager::GetDailyRewardStatus() const {
  using enum DailyRewardStatus;
  if (_days.empty() || !_userState->IsMergedAndValidated()) return NotInitiated;
  if (HasUserClaimedDay(DailyRewardClaimDay::Today)) return AlreadyClaimed;
  return _userState->UserDataState().wasOnboardedToParty ? ReadyToClaim : NotOnboardedToParty;
}

std::optional<DateTime> DailyRewardManager::GetLastClaimedDate() const {
  const auto& stored = _userState->UserDataState().dailyRewardLastClaimedDate;
  return stored ? stored->Date() : std::nullopt;
}

// Earlier versions kept its date alone.
int DailyRewardManager::LastClaimedDay() const {
  // The keys are ordered day numbers, so the last entry is the newest claim.
  const auto& days = _userState->UserDataState().dailyRewardDays;
  return days.empty() ? DayOf(GetLastClaimedDate().value_or(DateTime()).ToLocal()) : days.rbegin()->first;
}

// Whoever travels west meets a day again, and whoever travels east may miss one: that breaks no streak.
bool DailyRewardManager::HasUserClaimedDay(DailyRewardClaimDay day) const {
  if (!GetLastClaimedDate()) return false;
  const DateTime today = CommonHelper::Today();
  // After a claim on day 100, day 100 or 99 gives 0 or less and counts as collected today, and day
  // 101 gives 1, so the claim was yesterday. On day 102 the streak lives only if that day began
  // before the saved end.
  const int daysSince = DayOf(today) - LastClaimedDay();
  if (day == DailyRewardClaimDay::Today) return daysSince <= 0;
  return daysSince == 1 || (daysSince > 1 && today.ToUtc().Ticks() < _userState->UserDataState().dailyRewardStreakEnds);
}

int DailyRewardManager::NextRewardDay() const {
  if (!HasUserClaimedDay(DailyRewardClaimDay::Today) && !HasUserClaimedDay(DailyRewardClaimDay::Yesterday)) return 0;
  const account::UserDataState& state = _userState->UserDataState();
  const int last = LastClaimedDay();
  // Walks back from the newest day to the first gap and takes the longest streak that any entry
  // implies. With day 98 stored as 5, 99 as 1 and 100 as 2, day 98 gives 5 + 100 - 98 = 7, which
  // beats the stored 2.
  int streak = state.dailyRewardNextRewardDay;
  // Devices that haven't heard of each other may have collected the days in turn.
  for (auto day = state.dailyRewardDays.find(last); day != state.dailyRewardDays.end();
       day = state.dailyRewardDays.find(day->first - 1))
    streak = std::max(streak, day->second + last - day->first);
  return streak;
}

// The pointer leads into _days and holds until TryInit replaces or clears them.
const DailyRewardData* DailyRewardManager::GetTodaysReward() const {
  if (_days.empty()) return nullptr;
  // Once today is collected the streak already includes it, so 1 comes off to find the same reward
  // again.
  const int count = int(_days.size()), streak = NextRewardDay() - (CanClaim() ? 0 : 1);
  // With 7 days and a streak of 9, a restarting calendar gives 9 % 7 = 2, and one that doesn't
  // stays on the last day, 6. A day without an entry falls back to the first one.
  const int day = _config.RestartOnComplete ? streak % count : std::min(streak, count - 1);
  const auto found = std::ranges::find(_days, day, &DailyRewardData::RewardDay);
  return found != _days.end() ? &*found : &_days.front();
}

void DailyRewardManager::GiveDailyReward() {
  if (HasUserClaimedDay(DailyRewardClaimDay::Today)) return;
  const DailyRewardData* today = GetTodaysReward();
  if (!today) return Log::Error("DailyRewardManager: Daily Reward null");
  // The id is built from the day's date, so repeated calls on one day carry the same id.
  RewardPayer::Instance().Pay({.Id = "daily:" + CommonHelper::Today().ToString("yyyy-MM-dd"),
                               .Items = RewardsOf(*today),
                               .Reason = ChangeTicketBalanceData::ReasonDailyReward,
                               .Record = {this, &DailyRewardManager::SetClaimedToday}});
  OnUpdated();
}

void DailyRewardManager::SetClaimedToday() {
  // Must be read before the writes below, because NextRewardDay looks at the same fields and would
  // count today twice.
  const int streak = NextRewardDay() + 1;
  account::UserDataState& state = _userState->UserDataState();
  state.dailyRewardNextRewardDay = state.dailyRewardDays[DayOf(CommonHelper::Today())] = streak;
  state.dailyRewardLastClaimedDate.emplace(Now());
  // The start of the day after tomorrow, as a UTC moment. A player who stays put finds that day
  // starting exactly then, which is too late; after a trip east it starts some hours earlier, so
  // the skipped day is forgiven.
  state.dailyRewardStreakEnds = CommonHelper::Today().AddDays(2).ToUtc().Ticks();
  // The first key is the oldest day. A claim adds at most one entry, so removing one is enough.
  if (state.dailyRewardDays.size() > DaysKept) state.dailyRewardDays.erase(state.dailyRewardDays.begin());
  _userState->Save(true);
}

void DailyRewardManager::ScheduleMidnight() {
  // Tomorrow's local start is turned into UTC to match the server time: at 22:30 local time, 5400
  // seconds are left.
  const TimeSpan left = CommonHelper::Today().AddDays(1).ToUtc() - Now();
  _midnight.Cancel();
  _midnight = DelayedCall::After(left.TotalSeconds(), {this, &DailyRewardManager::TryInit});
}

// The midnight call is cancelled on pause and set anew on resume, as the time left has changed.
// After 20 minutes away the settings are requested, and their answer leads to TryInit; after 5
// minutes across midnight listeners are just told; otherwise nothing follows.
void DailyRewardManager::OnAppPause(bool isPaused) {
  constexpr int longPauseMinutes = 15;
  const DateTime now = Now();
  Log::Information("{} at: {}", isPaused ? "Paused" : "Resumed", Culture::ShortTime(now));
  if (isPaused) {
    _pauseTime = now;
    return _midnight.Cancel();
  }
  ScheduleMidnight();
  // A resume without a recorded pause counts as 0 minutes away.
  const DateTime paused = std::exchange(_pauseTime, std::nullopt).value_or(now);
  if ((now - paused).TotalMinutes() > longPauseMinutes) {
    Log::Information("Requesting settings");
    _commonMethods->RequestGetSettings();
  } else if (paused.ToLocal().Date() != CommonHelper::Today()) {
    OnUpdated();
  }
}

const Register<DailyRewardManager> registered;

}  // namespace vexmo::economy
