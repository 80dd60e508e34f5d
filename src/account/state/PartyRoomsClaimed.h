#pragma once

#include "engine/data/MergedFields.h"

namespace vexmo::account {

struct ClaimedRoom {
  std::string id;
  int64_t date = 0;  // the server's clock, in ticks

  static constexpr auto Fields() {
    return FieldTable(Field("id", &ClaimedRoom::id), Field("date", &ClaimedRoom::date));
  }
};

// The rooms whose reward the player has, so that none is given twice.
struct PartyRoomsClaimed {
  std::vector<ClaimedRoom> ClaimedRooms;

  bool TryAddToClaimed(const std::string& roomId);  // false without an id
  bool HasClaimed(std::string_view roomId) const;
  // Forgets old claims of rooms that are gone, as long as there is a party room at all.
  void TryClearClaimed();

  static constexpr auto Fields() { return FieldTable(merge::Each("ClaimedRooms", &PartyRoomsClaimed::ClaimedRooms)); }
};

}  // namespace vexmo::account
