#include "connector/ClientPushHandler.h"

#include <algorithm>

#include "engine/core/Guarded.h"
#include "engine/data/Fields.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

namespace {
constexpr size_t IdsKept = 100;

struct NotifyObservableMessage {
  std::string type;
  std::string observablePath;

  std::string ToString() const { return "ClientPushMessage{Type=" + type + "}"; }

  static constexpr auto Fields() {
    return FieldTable(Field("type", &NotifyObservableMessage::type),
                      Field("observablePath", &NotifyObservableMessage::observablePath));
  }
};
}  // namespace

void ClientPushHandler::RegisterListener(const Action<const ObservablePath&>& listener) {
  std::erase_if(_listeners, [](const auto& each) { return each.IsGone(); });
  if (std::find(_listeners.begin(), _listeners.end(), listener) != _listeners.end())
    return CoreLogger::LogError("Attempt to register already existing listener");
  _listeners.push_back(listener);
}

void ClientPushHandler::DeregisterListener(const Action<const ObservablePath&>& listener) {
  std::erase(_listeners, listener);
}

bool ClientPushHandler::IsDuplicate(const std::string& messageId, const std::string& payload) {
  CoreLogger::Log("checking if payload is duplicate: " + payload);
  const std::string& id = messageId.empty() ? payload : messageId;
  if (std::find(_lastIds.begin(), _lastIds.end(), id) != _lastIds.end()) return true;
  _lastIds.push_front(id);
  if (_lastIds.size() > IdsKept) _lastIds.pop_back();
  return false;
}

void ClientPushHandler::ProcessMessage(std::string_view type, const std::string& messageId,
                                       const std::string& payload) {
  if (IsDuplicate(messageId, payload))
    return CoreLogger::LogError("duplicate callback with the same payload: " + payload);
  if (type != NotifyObservable)
    return CoreLogger::LogWarning(fmt::format("process message failed, type={} could not be parsed.", type));
  NotifyObservableMessage message;
  try {
    message = FromText<NotifyObservableMessage>(payload, "a push");
  } catch (const std::exception& error) {
    return CoreLogger::LogWarning(error.what());
  }
  std::erase_if(_listeners, [](const auto& listener) { return listener.IsGone(); });
  if (_listeners.empty())
    return CoreLogger::LogWarning(
        fmt::format("got message={} but no listeners are listening to that message", message.ToString()));
  const auto path = ObservablePath::Parse(message.observablePath);
  const auto listeners = _listeners;
  for (const auto& listener : listeners) Guarded("a push listener", [&] { listener(path); });
  CoreLogger::Log(fmt::format("sent message={} to {} listeners", message.ToString(), listeners.size()));
}

}  // namespace vexmo::connector
