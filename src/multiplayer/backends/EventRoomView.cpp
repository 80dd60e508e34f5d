/*
 * Shows one event room through the state of its game and sends the player's commands to it. The
 * getters read the copy of the room held in _room, so they are as fresh as that copy. It is
 * replaced right after a request from the latest refresh, and again by the answer if the caller
 * wants that.
 */
#include "multiplayer/backends/EventRoomView.h"

#include "engine/core/Encoding.h"
#include "multiplayer/rules/EventRules.h"

namespace vexmo::multiplayer {

namespace {
// Needs a room with a game state, and so do the times read through it.
const EventDictionaryState& GetDictionaryState(const IRoom& room) {
  return room.RequireGameState().GenericState().GetPayload<EventDictionaryState>();
}
}  // namespace

EventRoomView::EventRoomView(MultiplayerMethods& multiplayerMethods, RoomPtr room)
    : _multiplayerMethods(multiplayerMethods), _room(std::move(room)), _roomId(_room->Id) {}

EventStatus EventRoomView::GetStatus() const {
  // Comes first, so a finished room is recognised without a look at its game state.
  if (_room->Status == MultiplayerMethods::FinishedGame) return EventStatus::Finished;
  const auto& history = _room->RequireGameState().CommandInvocationStack();
  // One EndEvent in the history is enough to count as ended, until the room itself is finished.
  return history.GetLastInvocationOrNull({CommandName::EndEvent}) ? EventStatus::Ended : EventStatus::Ongoing;
}

std::optional<std::string> EventRoomView::GetEventId() const {
  const GameStatePtr state = _room->GameState();
  // A room without a game state is allowed here and has no event id.
  return state ? state->GameMetadata().ClientParameters.Get("eventId") : std::nullopt;
}

DateTime EventRoomView::GetStartedAtTime() const {
  return Utils::ToDateTime(GetDictionaryState(*_room).StartedEventAtUtc);
}
DateTime EventRoomView::GetEndTime() const { return Utils::ToDateTime(GetDictionaryState(*_room).WillEndEventAtUtc); }
DateTime EventRoomView::GetFinishTime() const { return Utils::ToDateTime(GetDictionaryState(*_room).WillFinishAtUtc); }

bool EventRoomView::Equals(const EventRoomView& other) const {
  // The copies of the room don't count, so two views of one room are equal even if one is older.
  // Views of different classes never are.
  return typeid(*this) == typeid(other) && _roomId == other._roomId;
}

std::string EventRoomView::OwnState() const {
  const auto& states = _room->RequireGameState().ParticipantStates();
  const auto* own = states.GetParticipantState(_multiplayerMethods->GetSelfUserId());
  // An empty text covers both a player without a state here and a state without bytes.
  return own && !own->State.Empty() ? ToBase64(own->State.GetByteArray()) : "";
}

void EventRoomView::SendCommand(CommonEngineCommandRequest command, MultiplayerMethods::RoomCallback callback,
                                bool takeAnswer) {
  _multiplayerMethods->InvokeEngineCommands({_roomId, {{std::move(command)}}}, OnAnswer(callback, takeAnswer));
  // Doesn't wait for the answer: it takes the room as the last refresh has it.
  TakeCurrent();
}

void EventRoomView::LeaveRoom(MultiplayerMethods::RoomCallback callback) {
  _multiplayerMethods->LeaveRoom({_roomId}, OnAnswer(callback, true));
  TakeCurrent();
}

MultiplayerMethods::RoomCallback EventRoomView::OnAnswer(MultiplayerMethods::RoomCallback callback, bool takeAnswer) {
  // Holding self keeps the view alive until the answer comes, which requires that a shared_ptr
  // owns it.
  return [self = shared_from_this(), callback, takeAnswer](const CorvelResult<RoomPtr>& answer) {
    // The room is replaced before the callback, which can then read the new state through the
    // view. After an error the old room stays, and the callback still runs.
    if (takeAnswer && !answer.HasError()) self->_room = answer.Result();
    callback(answer);
  };
}

void EventRoomView::TakeCurrent() {
  // A room missing from the refresh leaves the old copy in place, so the getters go on working.
  if (RoomPtr current = _multiplayerMethods->CurrentRefreshResult()->GetRoom(_roomId)) _room = std::move(current);
}

}  // namespace vexmo::multiplayer
