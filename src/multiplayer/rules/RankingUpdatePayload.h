#pragma once

#include <vector>

#include "connector/records/Rankings.h"

namespace vexmo::multiplayer {

// Of "ranking_updates", which the server writes when a game has ended.
struct RankingUpdatePayload {
  std::vector<connector::RankingUpdate> UpdatedRankings;

  static constexpr auto Fields() {
    return FieldTable(Field("updatedRankings", &RankingUpdatePayload::UpdatedRankings));
  }
};

}  // namespace vexmo::multiplayer
