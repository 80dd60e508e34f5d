/*
 * Connects a meta to the open event and keeps its progress in step with the room. Initialize takes
 * the service's player state and listens for session results; SendState writes the custom state
 * into it and sends the whole to the room. TakeStoredState goes the other way and has the meta
 * read what the room holds.
 */
#include "events/framework/AbstractMetaController.h"

#include "events/framework/GameEventService.h"
#include "events/model/EventRoom.h"
#include "events/shell/EventMainView.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::events {

void AbstractMetaController::SetView(MetaComponentView& view) {
  _view = view;
  view.Controller = this;
}

void AbstractMetaController::Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) {
  _event = event;
  _mainView = mainView;
  _state = _service->CurrentPlayerState();
  // The service clears these handlers when it forgets an event, so each opening adds just one.
  _service->OnSessionResult.Add({this, &AbstractMetaController::OnSessionResult});
}

void AbstractMetaController::OnBackButton() { Log::Information("Meta back"); }

void AbstractMetaController::OnEventClose() {
  if (_mainView) _mainView->Close();
}

void AbstractMetaController::StartGameSession(const LevelConfig& level, const EventPurchaseData& purchase) {
  _service->StartGameSession(level, purchase);
}

void AbstractMetaController::EnableMainViewComponents(const TopBarComponents& components) {
  if (_mainView) _mainView->EnableTopBarComponents(components);
}

void AbstractMetaController::SendState(std::string customState) {
  if (!_state || !_event->RoomIsSet()) return;
  _state->CustomState = std::move(customState);
  const auto onAnswer = [](const auto& answer) {
    if (answer.HasError()) multiplayer::RefreshService::Instance().Refresh(true);  // what doesn't count shows no longer
  };
  // Without the answer, the view of the room moves on with the state alone, and each save is told from the one before.
  _event->Room()->UpdateMyPlayerState(*_state, onAnswer, false);
  TakeStoredState();
}

bool AbstractMetaController::TakeStoredState() {
  const auto stored = _event->State();
  // The stored state is copied into the shared object rather than replacing the pointer, so the
  // service and the energy system see the new values too.
  if (!stored || *stored == *_state) return false;
  *_state = *stored;
  ReadState();
  return true;
}

}  // namespace vexmo::events
