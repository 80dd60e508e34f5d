#pragma once

#include "multiplayer/backends/HappeningsBackend.h"

namespace vexmo::party {

// The room of a party or an event, whose participants stand on a leaderboard.
template <class Participant, class Self, class Payload>
class LeaderboardRoom : public multiplayer::HappeningsRoom<decltype(Participant::State), Self, Payload> {
  using Base = multiplayer::HappeningsRoom<decltype(Participant::State), Self, Payload>;

 public:
  using Base::Base;

  // Those who have a state. They are copies: changing one changes nothing in the room.
  std::vector<std::shared_ptr<Participant>> GetParticipants() const {
    std::vector<std::shared_ptr<Participant>> copies;
    for (const Participant& each : Participants()) copies.push_back(std::make_shared<Participant>(each));
    return copies;
  }
  std::shared_ptr<Participant> GetLocalPlayer() const {
    const auto found = std::ranges::find_if(Participants(), &Participant::IsLocalUser);
    return found == Participants().end() ? nullptr : std::make_shared<Participant>(*found);
  }

  // For listing rooms: one whose state can't be read is logged and passed over.
  static bool IsReadable(const multiplayer::IRoom& room) {
    bool isReadable = false;
    Guarded("room " + room.Id, [&] { isReadable = room.GameState() != nullptr; });
    return isReadable;
  }

 private:
  // Screens ask in every frame, so the states are parsed once for each version of the room.
  const std::vector<Participant>& Participants() const {
    if (_parsedRoom != this->GetRoom()) {
      _participants = this->template GetAllParticipants<Participant>();
      _parsedRoom = this->GetRoom();
    }
    return _participants;
  }

  mutable multiplayer::RoomPtr _parsedRoom;
  mutable std::vector<Participant> _participants;
};

// Settles the promise with the outcome of a join.
template <class Room>
multiplayer::ResultCallback<Room> Settle(Promise<Room> promise) {
  return [promise](const multiplayer::CorvelResult<Room>& result) {
    if (result.HasError())
      promise.Reject(std::runtime_error(result.Error()));
    else
      promise.Resolve(result.Result());
  };
}

}  // namespace vexmo::party
