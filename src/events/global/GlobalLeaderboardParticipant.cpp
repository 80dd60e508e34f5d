/*
 * Answers the leaderboard's questions about one player from a single server entry. Account data
 * comes first where the entry has it, and the metadata sent with the score fills in.
 */
#include "events/global/GlobalLeaderboardParticipant.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Numbers.h"

namespace vexmo::events {

// An owner id that is not a number gives 0, and IsLocalUser then compares with that 0.
int64_t GlobalLeaderboardParticipant::UserId() const { return ParseInteger<int64_t>(_entry.Owner.Id).value_or(0); }

// The account's, unless the server knows none: what stands beside the score is whatever its player sent.
std::string GlobalLeaderboardParticipant::Username() const {
  if (_entry.LeaderboardUser && !_entry.LeaderboardUser->Username.empty()) return _entry.LeaderboardUser->Username;
  const auto sent = _entry.ValueMetadata.find("username");
  return sent == _entry.ValueMetadata.end() ? "" : sent->second;
}

bool GlobalLeaderboardParticipant::IsLocalUser() const { return account::VexmoUserExtensions::IsLocalUser(UserId()); }

account::CosmeticsData GlobalLeaderboardParticipant::GetCosmeticsData() const {
  const auto code = _entry.ValueMetadata.find("avatarCode");
  return {code == _entry.ValueMetadata.end() ? std::nullopt : std::optional(code->second), PublicUserState()};
}

std::shared_ptr<const account::VexmoPublicUserState> GlobalLeaderboardParticipant::PublicUserState() const {
  // Parsed on the first call and kept. Without an account in the entry the result stays null, so
  // GetCosmeticsData then has only the avatar code to pass on.
  if (!_publicUserState && _entry.LeaderboardUser)
    _publicUserState = account::PublicUserState(_entry.LeaderboardUser->PublicClientReadWriteState, {}).GetUserState();
  return _publicUserState;
}

}  // namespace vexmo::events
