#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "connector/ObservablePath.h"
#include "engine/core/Function.h"

namespace vexmo::connector {

// The server's messages to this device that something has changed, each handed on once.
class ClientPushHandler : public Owner {
 public:
  static constexpr std::string_view NotifyObservable = "NOTIFY_OBSERVABLE";

  void RegisterListener(const Action<const ObservablePath&>& listener);
  void DeregisterListener(const Action<const ObservablePath&>& listener);

  void ProcessMessage(std::string_view type, const std::string& messageId, const std::string& payload);

 private:
  bool IsDuplicate(const std::string& messageId, const std::string& payload);

  std::vector<Action<const ObservablePath&>> _listeners;
  std::deque<std::string> _lastIds;  // newest first
};

}  // namespace vexmo::connector
