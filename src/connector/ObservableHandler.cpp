#include "connector/ObservableHandler.h"

#include "engine/core/Clock.h"

namespace vexmo::connector {

ObservableHandler::ObservableHandler(ClientPushHandler& pushHandler, ObservablePath prefix,
                                     std::optional<float> minimumNotifyInSec)
    : _pushHandler(&pushHandler), _prefix(std::move(prefix)), _minimumNotifyInSec(minimumNotifyInSec) {
  _pushHandler->RegisterListener({this, &ObservableHandler::OnClientPushNotify});
}

void ObservableHandler::OnClientPushNotify(const ObservablePath& path) {
  if (path.BeginsWith(_prefix)) Notify(path);
}

void ObservableHandler::Notify(const ObservablePath& path) {
  if (_isStopped || !_pushHandler) return;
  _timeSinceLastNotify = 0;
  NotifyListeners(path);
}

void ObservableHandler::Destroy() {
  if (auto* handler = std::exchange(_pushHandler, nullptr))
    handler->DeregisterListener({this, &ObservableHandler::OnClientPushNotify});
}

void ObservableHandler::Update() {
  if (!_minimumNotifyInSec) return;
  _timeSinceLastNotify += Clock::UnscaledDeltaTime();
  if (_timeSinceLastNotify > *_minimumNotifyInSec && !_isPaused) Notify();
}

}  // namespace vexmo::connector
