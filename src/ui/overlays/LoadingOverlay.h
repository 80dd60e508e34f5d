#pragma once

#include "engine/core/Promise.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::ui {

// Holds the loading overlay up for as long as it or a copy of it lives; of several holders the last one hides it.
//   in a routine      const LoadingOverlay overlay;
//   for one promise   LoadingOverlay::While(friends.Add(id)).Then(this, ...);
//   for a chain       .Then(this, [this, overlay](...) {...})   a continuation ends when it has run or is passed over
class LoadingOverlay {
 public:
  // With autoHide it lets go after five seconds by itself.
  explicit LoadingOverlay(bool autoHide = true, LoadingTextPosition textPosition = LoadingTextPosition::None);

  void Release() const;  // early, for all copies

  // Released before the continuations of the promise that this returns.
  template <class T>
  static Promise<T> While(const Promise<T>& promise, bool autoHide = true) {
    if (!promise.IsPending()) return promise;
    return promise.Finally([overlay = LoadingOverlay(autoHide)] { overlay.Release(); });
  }

 private:
  struct Hold;
  std::shared_ptr<Hold> _hold;
};

}  // namespace vexmo::ui
