/*
 * Lays the rewards of the current round over a fixed row of day widgets and hides those left over.
 * Without a manager or rewards the row stays as it was.
 */
#include "economy/daily/DailyRewardDisplay.h"

#include "economy/daily/DailyRewardManager.h"

namespace vexmo::economy {

void DailyRewardDisplay::SetRewardDays() {
  DailyRewardManager* manager = DailyRewardManager::Instance();
  if (!manager || manager->DailyRewardsArray().empty()) return;
  const auto& rewards = manager->DailyRewardsArray();
  const bool restarts = manager->DailyRewardsConfig().RestartOnComplete;
  const bool isClaimedToday = manager->GetDailyRewardStatus() == DailyRewardStatus::AlreadyClaimed;
  const int streak = manager->NextRewardDay(), round = int(rewards.size());
  // Integer division finds where the round starts: with 7 rewards that restart and a streak of 9,
  // the offset is 9 / 7 * 7 = 7, so the row shows days 7 to 13.
  const int count = std::min(round, int(_days.size())), offset = restarts ? streak / round * round : 0;

  for (int index = 0; index < int(_days.size()); ++index) {
    _days[index]->Object().SetActive(index < count);
    if (index >= count) continue;
    const int day = offset + index;
    // The last day may be collected again and again, so it counts as collected for today alone.
    const bool isClaimed = streak > day && (day != count - 1 || isClaimedToday);
    _days[index]->Init(day, rewards[index], isClaimed, index == count - 1 && !restarts);
    // Compares addresses, which works because both sides point into the manager's own array; a
    // copy of the rewards would never match.
    _days[index]->SetToday(!isClaimedToday && &rewards[index] == manager->GetTodaysReward());
  }
}

const Register<DailyRewardDisplay> registered;

}  // namespace vexmo::economy
