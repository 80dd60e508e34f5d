#pragma once

#include "server/core/Handlers.h"
#include "server/rooms/GameState.h"

namespace vexmo::server {

enum class RoomStatus { Open, Closed, Finished };

struct Seat {
  enum class Role { Invited, Seated, Gone };

  int64_t userId = 0;
  Role role = Role::Seated;
  int64_t inviter = 0;
  int64_t stateChanged = 0;
};

// A room as it is stored. Its stamps are times that never repeat, so that a client's copy can be told by them.
class Room {
 public:
  int64_t number = 0;
  std::string templateName, gameType;
  std::string pool;  // rooms that a matchmaker may choose between have the same
  RoomStatus status = RoomStatus::Open;
  int64_t created = 0, updated = 0, lastInvocation = 0, sharedChanged = 0;
  std::vector<Seat> seats;

  static Room Create(Call& call, std::string templateName, std::string gameType, Parameters clientParameters);
  static std::optional<Room> Find(Call& call, std::string_view id);
  // Refuses a stranger, who isn't even told whether there is such a room.
  static Room OfCaller(Call& call, std::string_view id);
  static Room Load(Call& call, int64_t number);
  // False when nothing has changed since it was loaded.
  bool Save();
  void Delete();

  std::string Id() const { return fmt::format("r{}", number); }
  const Seat* SeatOf(int64_t userId) const;
  bool Has(int64_t userId, Seat::Role role) const { return SeatOf(userId) && SeatOf(userId)->role == role; }
  std::vector<int64_t> Players(Seat::Role role = Seat::Role::Seated) const;
  // The state is read from the database when it is first asked for.
  const GameState& State() const;
  std::string StoredState() const;

  void Place(int64_t userId, Seat::Role role, int64_t inviter = 0);
  void SetStatus(RoomStatus newStatus);
  void Append(Invocation invocation);
  void SetServerParameter(const std::string& name, std::string value);  // only before a client has seen the room
  void SetShared(Json dictionary, connector::OptionalText bytes = std::nullopt);
  void SetPlayerState(PlayerState state);  // of somebody with a seat

 private:
  explicit Room(Call& call) : _call(&call) {}
  GameState& Change();

  Call* _call;
  mutable std::optional<GameState> _state;
  bool _isChanged = false;
};

}  // namespace vexmo::server
