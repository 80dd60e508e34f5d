/*
 * Builds a leaderboard view from the server's answer and guards it against being read too early.
 * The constructor turns the rows into entries by way of ToList, and the getters in the header run
 * Check before they hand out a field. A caller therefore has to ask both IsOnline() and
 * DoesExist() on the view first.
 */
#include "backend/statistics/LeaderboardView.h"

#include <algorithm>
#include <stdexcept>

namespace vexmo::backend {

namespace {
// The range constructor builds a LeaderboardEntry from each row in the given order, so a row that
// throws ends the whole conversion.
LeaderboardEntryList ToList(const SingleOrArray<connector::LeaderboardEntryResponse>& rows) {
  return {rows.Items().begin(), rows.Items().end()};
}
}  // namespace

// Text that is absent becomes empty, so the two can't be told apart afterwards.
LeaderboardUser::LeaderboardUser(const connector::LeaderboardUser& user)
    : UserId(user.userId),
      Username(user.username.value_or("")),
      UsernameDigitTag(user.usernameDigitTag.value_or("")),
      UsernameForTag(user.usernameForTag.value_or("")),
      AvatarId(user.avatarId),
      AvatarUrl(user.avatarUrl.value_or("")),
      PublicClientReadWriteState(user.publicClientReadWriteState.value_or("")),
      PublicClientReadState(user.publicClientReadState.value_or("")) {}

LeaderboardEntry::LeaderboardEntry(const connector::LeaderboardEntryResponse& row)
    : Owner{row.ownerType, row.ownerId},
      Rank(row.rank),
      Value(row.value),
      Timestamp(DateTime::FromEpochMilliseconds(row.timestamp).ToLocal()) {
  // emplace doesn't overwrite, so its false result reveals a repeated key.
  for (const auto& [key, value] : row.metadata.Items())
    if (!ValueMetadata.emplace(key, value.value_or("")).second)
      throw std::invalid_argument("a leaderboard row has two values for " + key);
  if (row.ownerAsUser) LeaderboardUser.emplace(*row.ownerAsUser);
}

LeaderboardEntryList LeaderboardEntryList::RequestRange(int limit) const {
  // The clamp keeps the end iterator inside the list: of 3 entries, a limit of 10 gives 3 and a
  // limit of -1 gives none.
  return {begin(), begin() + std::clamp<ptrdiff_t>(limit, 0, ptrdiff_t(size()))};
}

LeaderboardView::LeaderboardView(std::optional<connector::LeaderboardInfo> info,
                                 const std::optional<connector::LeaderboardPositionResponse>& position, bool online,
                                 bool exists, bool changed)
    : _online(online), _exists(exists), _changed(changed), _leaderboardInfo(std::move(info)) {
  // Without a position the entry and the lists stay empty, but the leaderboard info is already
  // stored.
  if (!position) return;
  if (position->entry) _entry.emplace(*position->entry);
  _topEntries = ToList(position->topList);
  _aboveEntries = ToList(position->aboveEntries);
  _belowEntries = ToList(position->belowEntries);
}

void LeaderboardView::Check() const {
  // Having asked counts, not the answer, so this throws even for a leaderboard that is online and
  // exists.
  if (!_checkedOnline || !_checkedExists)
    throw std::logic_error("you need to check IsOnline() and DoesExist() before you can get the LeaderboardPosition");
  if (!_online) throw std::logic_error("leaderboard offline");
  if (!_exists) throw std::logic_error("leaderboard does not exist");
}

bool LeaderboardView::IsInTopList() const {
  if (!_entry) return false;
  // Looks for the owner, not for the same rank or value.
  return std::ranges::find(GetTopEntries(), _entry->Owner, &LeaderboardEntry::Owner) != _topEntries.end();
}

}  // namespace vexmo::backend
