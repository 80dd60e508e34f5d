#pragma once

#include <optional>

#include "connector/ClientPushHandler.h"
#include "engine/core/Event.h"

namespace vexmo::connector {

// Tells its listeners when the server says that something below a path has changed, and of its own accord when it has
// been silent for an interval.
class ObservableHandler : public Owner {
 public:
  ObservableHandler(ClientPushHandler& pushHandler, ObservablePath prefix,
                    std::optional<float> minimumNotifyInSec = {});
  ObservableHandler(const ObservableHandler&) = delete;
  ObservableHandler& operator=(const ObservableHandler&) = delete;

  Event<const ObservablePath&> NotfiyListeners;

  void Notify() { Notify(ObservablePath(_prefix)); }  // a copy, since a listener may end this handler
  void Notify(const ObservablePath& path);

  // The interval alone: messages of the server still come through.
  void Pause() { _isPaused = true; }
  void Unpause() { _isPaused = false; }
  bool IsPaused() const { return _isPaused; }

  void Start() { _isStopped = false; }
  void Stop() { _isStopped = true; }
  void Destroy();  // ends it for good, as its own end does

  void Update();  // once a frame, by its owner

 private:
  void OnClientPushNotify(const ObservablePath& path);

  Ref<ClientPushHandler> _pushHandler;
  ObservablePath _prefix;
  std::optional<float> _minimumNotifyInSec;
  bool _isPaused = false;
  bool _isStopped = false;
  double _timeSinceLastNotify = 0;
};

}  // namespace vexmo::connector
