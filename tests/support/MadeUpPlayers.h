/*
 * Supplies leaderboards with made-up participants whose names, ids and scores follow from their
 * index, with one of them marked as the local user.
 */
#pragma once

#include "party/leaderboard/ILeaderboardParticipant.h"

namespace vexmo::support {

class MadeUpPlayer : public party::ILeaderboardParticipant {
 public:
  MadeUpPlayer(int number, int score, bool isLocal) : _number(number), _score(score), _isLocal(isLocal) {}

  int Score() const override { return _score; }
  int64_t UserId() const override { return 1000 + _number; }
  std::string Username() const override { return "Player " + std::to_string(_number); }
  bool IsLocalUser() const override { return _isLocal; }
  account::CosmeticsData GetCosmeticsData() const override { return {}; }
  std::shared_ptr<const account::VexmoPublicUserState> PublicUserState() const override { return nullptr; }

 private:
  int _number, _score;
  bool _isLocal;
};

// The best first, ten points apart; the last one has 10.
inline party::LeaderboardParticipants MadeUpPlayers(int count, int localIndex) {
  party::LeaderboardParticipants players;
  // With a count of 3 the scores are 30, 20 and 10 and the ids 1000 to 1002. A localIndex outside
  // the range, such as -1, leaves nobody local.
  for (int index = 0; index < count; ++index)
    players.push_back(std::make_shared<MadeUpPlayer>(index, 10 * (count - index), index == localIndex));
  return players;
}

}  // namespace vexmo::support
