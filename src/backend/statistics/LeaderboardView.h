#pragma once

#include <vector>

#include "backend/statistics/StatisticEntry.h"
#include "connector/records/Leaderboards.h"

namespace vexmo::backend {

// What everybody may know of a ranked player.
struct LeaderboardUser {
  explicit LeaderboardUser(const connector::LeaderboardUser& user);

  int64_t UserId;
  std::string Username;
  std::string UsernameDigitTag;
  std::string UsernameForTag;
  int AvatarId;
  std::string AvatarUrl;
  std::string PublicClientReadWriteState;  // JSON that the player's own device wrote
  std::string PublicClientReadState;
};

struct LeaderboardEntry {
  // Throws when a key of the metadata stands twice.
  explicit LeaderboardEntry(const connector::LeaderboardEntryResponse& row);

  StatisticOwner Owner;
  int64_t Rank;  // from 1
  int Value;
  StatisticMetadata ValueMetadata;
  DateTime Timestamp;  // local
  std::optional<backend::LeaderboardUser> LeaderboardUser;
};

struct LeaderboardEntryList : std::vector<LeaderboardEntry> {
  using std::vector<LeaderboardEntry>::vector;

  LeaderboardEntryList RequestRange(int limit) const;  // the first ones
};

// A leaderboard around its owner. Ask whether it is online and exists before anything else, or the rest throws a
// std::logic_error; so it does when the answer was no.
class LeaderboardView {
 public:
  LeaderboardView(bool online, bool exists) : LeaderboardView({}, {}, online, exists, false) {}
  LeaderboardView(std::optional<connector::LeaderboardInfo> info,
                  const std::optional<connector::LeaderboardPositionResponse>& position, bool online, bool exists,
                  bool changed);

  bool IsOnline() const { return _checkedOnline = true, _online; }
  bool DoesExist() const { return _checkedExists = true, _exists; }
  bool IsChanged() const { return _changed; }

  const std::optional<LeaderboardEntry>& GetEntry() const { return Checked(_entry); }  // the owner's own
  const LeaderboardEntryList& GetTopEntries() const { return Checked(_topEntries); }
  const LeaderboardEntryList& GetAboveEntries() const { return Checked(_aboveEntries); }
  const LeaderboardEntryList& GetBelowEntries() const { return Checked(_belowEntries); }
  const std::optional<connector::LeaderboardInfo>& GetLeaderboardInfo() const { return Checked(_leaderboardInfo); }
  bool IsInTopList() const;

 private:
  void Check() const;
  template <class T>
  const T& Checked(const T& field) const {
    Check();
    return field;
  }

  bool _online, _exists, _changed;
  mutable bool _checkedOnline = false, _checkedExists = false;
  std::optional<connector::LeaderboardInfo> _leaderboardInfo;
  std::optional<LeaderboardEntry> _entry;
  LeaderboardEntryList _topEntries, _aboveEntries, _belowEntries;
};

}  // namespace vexmo::backend
