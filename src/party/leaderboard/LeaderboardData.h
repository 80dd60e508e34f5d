/*
 * Defines the rows a leaderboard is made of, as small classes under one empty base, so that
 * players, rewards, zone lines and titles can stand in a single ordered list. The builder of the
 * list fills them, and the board tells them apart by dynamic_cast to choose a cell.
 */
#pragma once

#include "party/leaderboard/ILeaderboardParticipant.h"
#include "party/rewards/PartyRewardBundle.h"

namespace vexmo::party {

// A row of a leaderboard. Its kind is its class.
struct LeaderboardData {
  // Virtual so that dynamic_cast works on a row and a row can be destroyed through its base.
  virtual ~LeaderboardData() = default;
};
using LeaderboardRows = std::vector<std::shared_ptr<LeaderboardData>>;

class PartyLeaderboardEntryCellData : public LeaderboardData {
 public:
  PartyLeaderboardEntryCellData(int position, std::shared_ptr<ILeaderboardParticipant> user,
                                const PartyRewardBundle* reward);

  int Position() const { return _position; }  // from 1
  // Changes just the number shown; where the row stands is decided by the list that holds it.
  void SetNewPosition(int position) { _position = position; }
  int64_t UserId() const { return _user->UserId(); }
  std::string UserName() const { return _user->Username(); }
  std::string Score() const;
  bool IsLocalPlayer() const { return _user->IsLocalUser(); }
  account::CosmeticsData GetCosmeticsData() const;
  std::shared_ptr<const account::VexmoPublicUserState> GetPublicUserState() const { return _user->PublicUserState(); }
  const std::optional<PartyRewardBundle>& Reward() const { return _reward; }

 private:
  int _position;
  // Shared and read on each call, so it must not be null.
  std::shared_ptr<ILeaderboardParticipant> _user;
  std::optional<PartyRewardBundle> _reward;
};

// Stands above the places that win this reward.
class PartyLeaderboardRewardCellData : public LeaderboardData {
 public:
  explicit PartyLeaderboardRewardCellData(PartyRewardBundle reward) : _reward(std::move(reward)) {}

  int GetFromPos() const { return _reward.FromPos; }
  int GetToPos() const { return _reward.ToPos; }
  const std::vector<economy::PartyRewardItem>& GetItems() const { return _reward.Items; }

 private:
  PartyRewardBundle _reward;
};

// The line below those who are promoted (change +1), or above those who are demoted (-1).
class LeaguesLeaderboardZonesCellData : public LeaderboardData {
 public:
  LeaguesLeaderboardZonesCellData(int fromPos, int change) : _fromPos(fromPos), _change(change) {}

  // Counted from 0, unlike the position of an entry: with three promoted it is 3, the rank of the
  // fourth place.
  int GetFromPos() const { return _fromPos; }
  int GetChange() const { return _change; }

 private:
  int _fromPos, _change;
};

struct LeaderboardInfoData : LeaderboardData {
  LeaderboardInfoData(std::string title, int position) : Title(std::move(title)), Position(position) {}

  std::string Title;
  int Position;
};

}  // namespace vexmo::party
