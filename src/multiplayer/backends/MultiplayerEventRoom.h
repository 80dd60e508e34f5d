#pragma once

#include <map>
#include <vector>

#include "multiplayer/backends/EventRoomView.h"
#include "multiplayer/rules/EventRules.h"

namespace vexmo::multiplayer {

template <class TPlayerState>
struct MultiplayerEventParticipant {
  TPlayerState State;
  multiplayer::RoomParticipant RoomParticipant;
};

// The room of an event with its game's records: what each player keeps, and what all share. TSelf derives from it.
//   struct PartyModeRoom : HappeningsRoom<PartyPlayerState, PartyModeRoom, PartyModeQuestionPayload> {
//     using MultiplayerEventRoom::MultiplayerEventRoom;
//   };
template <class TPlayerState, class TSelf, class TBytePayload>
class MultiplayerEventRoom : public EventRoomView {
 public:
  using EventRoomView::EventRoomView;
  using Callback = ResultCallback<std::shared_ptr<TSelf>>;

  // Of those who have sent a state. One that can't be read is logged and left out.
  std::map<int64_t, TPlayerState> GetAllPlayerStates() const {
    std::map<int64_t, TPlayerState> states;
    for (const auto& each : _room->RequireGameState().ParticipantStates().GetAllParticipantState())
      if (!each.State.Empty())
        Guarded("the state of a participant",
                [&] { states.emplace(each.UserId, BytePayloadUtil::FromJson<TPlayerState>(each.State)); });
    return states;
  }

  template <class Participant = MultiplayerEventParticipant<TPlayerState>>
  std::vector<Participant> GetAllParticipants() const {
    const auto states = GetAllPlayerStates();
    std::vector<Participant> participants;
    for (RoomParticipant& person : _room->AllParticipants()) {
      const auto state = states.find(person.UserId);
      if (state == states.end()) continue;
      Participant& participant = participants.emplace_back();
      participant.State = state->second;
      participant.RoomParticipant = std::move(person);
    }
    return participants;
  }

  TBytePayload GetBytePayload() const {
    return BytePayloadUtil::FromJson<TBytePayload>(_room->RequireGameState().State());
  }

  // Of a state that was made from the one in this view, which shows the new one at once. What another device has sent
  // in between stays.
  void UpdateMyPlayerState(const TPlayerState& playerState, Callback callback = {}, bool updateRoomWithResult = true) {
    auto command = MultiplayerEventCommands::CreatePlayerUpdateCommand(playerState);
    command.GenericPayload.SetPayload(ParticipantStateBase{OwnState()});
    SendCommand(std::move(command), WithSelf(std::move(callback)), updateRoomWithResult);
  }
  void Leave(Callback callback = {}) { LeaveRoom(WithSelf(std::move(callback))); }

 protected:
  MultiplayerMethods::RoomCallback WithSelf(Callback callback) {
    return [self = std::static_pointer_cast<TSelf>(shared_from_this()), callback](const CorvelResult<RoomPtr>& answer) {
      callback(answer.Select([&](const RoomPtr&) { return self; }));
    };
  }
};

}  // namespace vexmo::multiplayer
