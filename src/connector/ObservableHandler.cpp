#include "connector/ObservableHandler.h"

#include <fmt/format.h>

#include "engine/core/Clock.h"
#include "engine/core/TypeName.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

ObservableHandler::ObservableHandler(ClientPushHandler& pushHandler, ObservablePath prefix,
                                     std::optional<float> minimumNotifyInSec)
    : _pushHandler(&pushHandler), _prefix(std::move(prefix)), _minimumNotifyInSec(minimumNotifyInSec) {
  _pushHandler->RegisterListener({this, &ObservableHandler::OnClientPushNotify});
}

void ObservableHandler::OnClientPushNotify(const ObservablePath& path) {
  if (!path.BeginsWith(_prefix)) return;
  services::CoreLogger::Log(fmt::format("notifyObservableRequestMessage=ClientPushMessage{{Type={}}} notifies {}",
                                        ClientPushHandler::NotifyObservable, TypeName(typeid(*this))));
  Notify(path);
}

void ObservableHandler::Notify(const ObservablePath& path) {
  if (_isStopped || !_pushHandler) return;
  _timeSinceLastNotify = 0;
  NotfiyListeners(path);
}

void ObservableHandler::Destroy() {
  if (const auto handler = std::exchange(_pushHandler, nullptr))
    handler->DeregisterListener({this, &ObservableHandler::OnClientPushNotify});
}

void ObservableHandler::Update() {
  if (!_minimumNotifyInSec) return;
  _timeSinceLastNotify += Clock::UnscaledDeltaTime();
  if (_timeSinceLastNotify > *_minimumNotifyInSec && !_isPaused) Notify();
}

}  // namespace vexmo::connector
