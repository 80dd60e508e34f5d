/*
 * Keeps the list of claimed rooms, each entry with the server time of its claim, and answers by a
 * linear search whether a room is in it. Adding a claim prunes first and appends afterwards, so
 * the new entry isn't subject to its own pruning. The list is changed in memory alone; saving the
 * document is up to the caller.
 */
#include "account/state/PartyRoomsClaimed.h"

#include <algorithm>

#include "account/seams/ConnectedPartyRooms.h"
#include "backend/HubModules.h"
#include "services/time/CommonHelper.h"

namespace vexmo::account {

using services::CommonHelper;

namespace {

struct ClaimConfig {
  int MinMinutesSaveArenaClaimed = 43200;

  static constexpr auto Fields() {
    return FieldTable(Field("MinMinutesSaveArenaClaimed", &ClaimConfig::MinMinutesSaveArenaClaimed));
  }
};

auto Find(const std::vector<ClaimedRoom>& rooms, std::string_view id) {
  return std::find_if(rooms.begin(), rooms.end(), [id](const ClaimedRoom& each) { return each.id == id; });
}

}  // namespace

bool PartyRoomsClaimed::HasClaimed(std::string_view roomId) const {
  return Find(ClaimedRooms, roomId) != ClaimedRooms.end();
}

bool PartyRoomsClaimed::TryAddToClaimed(const std::string& roomId) {
  if (roomId.empty()) return false;
  TryClearClaimed();
  ClaimedRooms.push_back({roomId, CommonHelper::GetCurrentServerTime().Ticks()});
  return true;
}

void PartyRoomsClaimed::TryClearClaimed() {
  const auto* party = services::Seam<ConnectedPartyRooms>::Get();
  const std::vector<std::string> connected = party ? party->Ids() : std::vector<std::string>();
  if (connected.empty()) return;

  std::vector<ClaimedRoom> kept;
  // The first entry with an id wins, so a claim that passes both loops below is still kept once.
  const auto keep = [&kept](const ClaimedRoom& room) {
    if (Find(kept, room.id) == kept.end()) kept.push_back(room);
  };
  for (const std::string& id : connected)
    if (const auto claim = Find(ClaimedRooms, id); claim != ClaimedRooms.end()) keep(*claim);
  // The default of 43200 minutes is 30 days: a claim of 29 days stays, one of exactly 30 goes
  // unless its room is connected.
  const int longest = backend::ClientProperty<ClaimConfig>("GameBalance").MinMinutesSaveArenaClaimed;
  const DateTime now = CommonHelper::GetCurrentServerTime();
  for (const ClaimedRoom& room : ClaimedRooms)
    if ((now - DateTime(room.date)).TotalMinutes() < longest) keep(room);
  ClaimedRooms = std::move(kept);
}

}  // namespace vexmo::account
