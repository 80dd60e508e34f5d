/*
 * Updates and prints the small records of what the player was shown, and turns some of them into
 * ranks for merging. DailyReward and RankOfVersion are named in the field table beside their
 * fields and return arrays with the weightier entry first.
 */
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

Json UserDataState::DailyReward(const Json& userData) {
  std::optional<services::SerializableDateTime> collected;
  FromJson(userData.at("dailyRewardLastClaimedDate"), collected);
  // The time of day is dropped, so two claims on one day differ just in the streak; with no claim
  // the date counts as 0.
  const auto date = collected ? collected->Date() : std::nullopt;
  return Json::array({date ? date->Date().Ticks() : 0, userData.at("dailyRewardNextRewardDay")});
}

Json UserDataState::RankOfVersion(const Json& version) {
  // Ranked by numbers, since as text 1.10.0 would sort before 1.9.0. A text that does not parse
  // gives null.
  const auto parsed = vexmo::Version::Parse(version.get<std::string>());
  return parsed ? Json::array({parsed->Major(), parsed->Minor(), parsed->Build(), parsed->Revision()}) : Json();
}

}  // namespace vexmo::account
