/*
 * Gives tests of multiplayer rooms a running server, three players on one manual clock and short
 * ways to send room requests. A test starts with a match, passes the room it gets on to the next
 * call, which uses its id, and reads the game state out of the room that comes back.
 */
#pragma once

#include "connector/records/MultiplayerRequests.h"
#include "server/rooms/GameState.h"
#include "tests/server/Players.h"

namespace vexmo::server {

using Sent = std::vector<connector::EngineCommand>;
using Seen = std::shared_ptr<connector::MultiplayerRoom>;

// A null payload becomes an absent text, not the text "null".
inline connector::EngineCommand Command(const std::string& name, const Json& payload = nullptr) {
  return {payload.is_null() ? connector::OptionalText() : JsonText(payload), std::nullopt, name};
}

inline GameState StateIn(const Seen& room) { return GameState::Read(room->gameState->json.value()); }

// A server and three people who speak its wire format.
class Rooms : public testing::Test {
 protected:
  static constexpr int64_t Ada = 6, Ben = 7, Cleo = 8, Hour = 60 * Minute;

  explicit Rooms(Json settings = Json::object())
      : _server({.folder = Folders::Data() / "server", .settings = std::move(settings)}) {}

  Seen Match(support::Player& player, const std::string& matchmaker, std::vector<connector::KeyValue> parameters,
             Sent commands = {}) {
    connector::RequestStartMatchmaking request;
    request.matchmakerTemplateName = matchmaker;
    request.matchmakerParameters = {std::move(parameters), std::move(commands)};
    return player.Ask(request).updatedRooms->at(0);
  }
  Seen Invoke(support::Player& player, const Seen& room, Sent commands) {
    connector::RequestMultiplayerInvokeEngineCommands request;
    request.roomId = room->id;
    request.commands = std::move(commands);
    return player.Ask(request).room;
  }
  template <class R>
  Seen Ask(support::Player& player, const Seen& room, Sent commands = {}) {
    R request;
    request.roomId = room->id;
    request.commands = std::move(commands);
    return player.Ask(request).room;
  }
  // Each copy is reported with its timestamps and participants, as by a client that has it cached;
  // without copies the request has no entries.
  connector::MultiplayerRefreshResponse Refresh(support::Player& player, const std::vector<Seen>& copies = {}) {
    connector::RequestMultiplayerRefresh request;
    for (const Seen& copy : copies) {
      auto& entry = request.roomCacheEntries.emplace_back();
      entry.cacheKey = entry.roomId = copy->id;
      entry.cacheTimestamp = copy->cacheTimestamp;
      entry.gameDataCacheTimestamps = {copy->gameStateUpdatedTimestamp, copy->latestCommandInvocationTimestamp};
      for (const auto& each : *copy->participants) entry.cachedParticipants.push_back({each.userId, each.timestamp});
    }
    return player.Ask(request);
  }
  // Needs at least one room, as back() on an empty list is undefined.
  Seen Newest(support::Player& player) { return Refresh(player).rooms->back(); }
  // -1 stands for no value, so it suits queries whose own result can't be -1.
  int64_t Number(const std::string& sql) {
    return _server.WithDatabase([&](Database& database) { return database.Value<int64_t>(sql).value_or(-1); });
  }

  ManualClock _clock{Clock::UtcNow()};
  // Comes before the players, who take its URL when they are made and are destroyed before it.
  Server _server;
  support::Player _ada{_clock, _server.ApiUrl(), Ada}, _ben{_clock, _server.ApiUrl(), Ben},
      _cleo{_clock, _server.ApiUrl(), Cleo};
};

}  // namespace vexmo::server
