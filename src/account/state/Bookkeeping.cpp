#include "account/state/Bookkeeping.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Version.h"

namespace vexmo::account {

std::string GameSettingsState::ToString() const {
  return fmt::format("[GameSettingsState] push:{} popup:{} sfx:{}", pushNotificationsEnabled,
                     pushNotificationsPopupViewed, sfxEnabled);
}

std::string UserDataState::ToString() const { return fmt::format("[UserDataState] ticketAd:{}", lastSeenTicketAd); }

void UserDataState::SetTicketRewardedTimestamp() { lastSeenTicketAd = Clock::UtcNow().Ticks(); }

void UserDataState::AddReadMessageID(int id) {
  if (std::find(ReadMessagesIDs.begin(), ReadMessagesIDs.end(), id) == ReadMessagesIDs.end())
    ReadMessagesIDs.push_back(id);
}

void UserDataState::SetLastSeenNewsVersion(const std::string& version) {
  if (vexmo::Version::Parse(version)) LastSeenNewsVersion = version;
}

void UserDataState::TryMerge(const UserDataState& local, const UserDataState& server) {
  NumConvertedReferrals = std::max(local.NumConvertedReferrals, server.NumConvertedReferrals);
  const auto claimed = [](const UserDataState& state) {
    return state.dailyRewardLastClaimedDate ? state.dailyRewardLastClaimedDate->Date() : std::nullopt;
  };
  if (claimed(local) == claimed(server)) return;
  const UserDataState& latest = claimed(local) > claimed(server) ? local : server;
  dailyRewardLastClaimedDate = latest.dailyRewardLastClaimedDate;
  dailyRewardNextRewardDay = latest.dailyRewardNextRewardDay;
}

}  // namespace vexmo::account
