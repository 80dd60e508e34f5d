/*
 * Decides whether a friend who stopped playing may be suggested, and stores what limits the
 * suggestions. One limit counts how often the popup was shown within a time frame; the other keeps
 * a friend out for a while after the player left the popup without inviting them. Both live in the
 * private state and are measured in server time.
 */
#include "shell/dormant/FindChurnedFriendCandidateHelper.h"

#include "account/LocalPlayer.h"
#include "duel/invites/Challenge.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "economy/GameBalanceConfig.h"
#include "multiplayer/game/RefreshService.h"
#include "services/time/CommonHelper.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::shell {
namespace {

using account::SeenChurnedUserData;
using account::VexmoUser;
using economy::GameBalanceConfig;
using services::CommonHelper;
using social::VexmoFriendMethods;

// True from the exact minute at which the time is up.
bool HavePassed(int minutes, int64_t packedSince) {
  return CommonHelper::GetCurrentServerTime() >= DateTime::FromPacked(packedSince).AddMinutes(minutes);
}

// The cooldown runs from the first showing in the frame, not from the last. With a limit of 3 and
// a cooldown of 60, a third showing at minute 10 blocks the popup until minute 60.
bool RecentlySeenPopup(const GameBalanceConfig& config) {
  const auto& seen = account::PrivateState().ChurnedFriendsPopupData();
  return seen.TimesShownSinceLastFirstShown >= config.TimesToShowChurnedFriendPopupWithinTimeFrame &&
         !HavePassed(config.ChurnedFriendPopupCooldown, seen.LastFirstShown);
}

// A friend without a record was never passed over.
bool WasJustPassedOver(int64_t userId) {
  const auto& records = account::PrivateState().ChurnedFriendsPopupData().UninvitedChurnedUsers;
  const auto record = std::ranges::find(records, userId, &SeenChurnedUserData::userId);
  return record != records.end() &&
         !HavePassed(GameBalanceConfig::Get().ChurnedFriendPopupCooldownPerFriend, record->lastShownPopup);
}

}  // namespace

bool FindChurnedFriendCandidateHelper::ChurnedFriendCandidateExists(bool hasSeenPopup) {
  if (hasSeenPopup || GetPlausibleReactivationCandidates().empty()) return false;
  const GameBalanceConfig config = GameBalanceConfig::Get();
  return config.ChurnedFriendPopupEnabled && !RecentlySeenPopup(config) &&
         duel::ActiveGamesLimiter::NewGameAllowed(false);
}

std::vector<VexmoUser> FindChurnedFriendCandidateHelper::GetPlausibleReactivationCandidates() {
  // Until a refresh has given a result there are no candidates, whatever the friend list holds.
  if (!multiplayer::RefreshService::Instance().GetCurrentRefreshResult()) return {};
  auto friends = VexmoFriendMethods::Instance().CachedFriendList();
  std::erase_if(friends, [&](const VexmoUser& user) {
    return !user.reactivationCandidate || duel::Challenge::StatusOf(user.userId) != duel::FriendStatus::CanInvite ||
           WasJustPassedOver(user.userId);
  });
  return friends;
}

void FindChurnedFriendCandidateHelper::IncreaseTimesSeenPopup() {
  auto& seen = account::PrivateState().ChurnedFriendsPopupData();
  // Once the cooldown is over, this showing opens a new frame and counts as its first; otherwise
  // only the count goes up.
  if (HavePassed(GameBalanceConfig::Get().ChurnedFriendPopupCooldown, seen.LastFirstShown)) {
    seen.LastFirstShown = CommonHelper::GetCurrentServerTime().Packed();
    seen.TimesShownSinceLastFirstShown = 0;
  }
  ++seen.TimesShownSinceLastFirstShown;
  account::PrivateState().Save(true);
}

void FindChurnedFriendCandidateHelper::RecordUninvited(int64_t userId) {
  auto& records = account::PrivateState().ChurnedFriendsPopupData().UninvitedChurnedUsers;
  // A new record has no time yet; the loop below sets it, just as it renews the time of an
  // existing one. This keeps a friend who is passed over again from getting a second record.
  if (std::ranges::count(records, userId, &SeenChurnedUserData::userId) == 0) records.push_back({.userId = userId});
  for (SeenChurnedUserData& record : records)
    if (record.userId == userId) record.lastShownPopup = CommonHelper::GetCurrentServerTime().Packed();
  account::PrivateState().Save(true);
}

}  // namespace vexmo::shell
