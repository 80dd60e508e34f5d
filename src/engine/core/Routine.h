#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <optional>
#include <utility>

#include "engine/core/Frame.h"
#include "engine/core/Owner.h"
#include "engine/core/Promise.h"

namespace vexmo {

// A flow of steps resumed by the frame loop. Starting it runs its first step. It ends with the component that
// started it; one that stops itself runs on to its next wait and is freed there.
// Two rules keep it safe: never make a capturing lambda a routine, its captures die first; and give what you await a
// name on its own line when it holds a lambda or a braced record, since GCC 12 frees such temporaries twice.
class Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;
  struct promise_type {
    std::function<bool(const Frame&)> isReady;  // none: nothing to wait for
    std::exception_ptr error;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
  };

  explicit Routine(Handle handle) : _handle(handle) {}
  Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
  ~Routine() {
    if (_handle) _handle.destroy();
  }

  // Runs every step that is due; true once the flow has ended. The frame loop then asks for the error.
  bool Step(const Frame& frame);
  void Rethrow() const {
    if (_handle.promise().error) std::rethrow_exception(_handle.promise().error);
  }

  // co_await of a routine: the waiting one steps it and gets its error.
  bool await_ready() const { return false; }
  void await_suspend(Handle waiting) {
    waiting.promise().isReady = [this](const Frame& frame) { return Step(frame); };
  }
  void await_resume() const { Rethrow(); }

 private:
  Handle _handle;
};

// What a routine waits for. Timed waits last at least until the next frame; none but EndOfFrame ends after drawing.
struct Seconds {
  double length;
  TimeKind kind = TimeKind::Game;
  Frame start = CurrentFrame();

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle waiting) {
    waiting.promise().isReady = [this](const Frame& frame) {
      return !frame.isDrawn && frame.number > start.number && TimeOf(frame, kind) >= TimeOf(start, kind) + length;
    };
  }
  void await_resume() const {}
};

inline Seconds NextFrame() { return Seconds{0}; }
inline Seconds RealSeconds(double length) { return Seconds{length, TimeKind::Unscaled}; }

// Of this frame, or of the next when this one is drawn already.
struct EndOfFrame {
  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle waiting);
  void await_resume() const {}
};

class Until {
 public:
  // How long a component's routine runs. One with a callback that somebody waits for should last until it is destroyed.
  enum End { Inactive, Destroyed };

  explicit Until(std::function<bool()> isMet) : _isMet(std::move(isMet)) {}

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle waiting) {
    waiting.promise().isReady = [this](const Frame& frame) { return !frame.isDrawn && _isMet(); };
  }
  void await_resume() const {}

 private:
  std::function<bool()> _isMet;
};

template <class T>
auto operator co_await(Promise<T> promise) {
  struct Wait {
    Promise<T> promise;
    bool await_ready() const { return !promise.IsPending(); }
    void await_suspend(Routine::Handle waiting) {
      waiting.promise().isReady = [this](const Frame&) { return !promise.IsPending(); };
    }
    typename Promise<T>::Value await_resume() const { return promise.Get(); }
  };
  return Wait{std::move(promise)};
}

// Names a started routine. Stopping one that has ended does nothing.
class RoutineHandle {
 public:
  bool IsRunning() const;
  void Stop();

  struct Run;

 private:
  friend class Routines;
  std::weak_ptr<Run> _run;
};

// All started routines, stepped by the frame loop.
class Routines {
 public:
  // Runs the first step at once. Without an owner it runs until it ends by itself.
  static RoutineHandle Start(Routine routine, const Owner* owner = nullptr, std::string origin = "routine",
                             Until::End end = Until::Inactive);
  static void StopAllOf(const Owner* owner, Until::End reason = Until::Destroyed);
  static void Step(const Frame& frame);
};

}  // namespace vexmo
