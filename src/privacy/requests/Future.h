#pragma once

#include <mutex>
#include <thread>

#include "engine/core/Guarded.h"
#include "privacy/requests/Dispatcher.h"

namespace vexmo::privacy {

enum class FutureState { Pending, Processing, Success, Error };

// A result that any thread may give. Its callbacks run on the main thread, in their order. Copies share one state.
template <class T>
class Future {
 public:
  using FutureCallback = Action<const Future&>;

  FutureState State() const {
    const std::scoped_lock lock(_shared->lock);
    return _shared->state;
  }
  const T& Value() const {
    if (State() != FutureState::Success) throw std::logic_error("value is not available unless state is Success.");
    return *_shared->value;
  }
  const std::runtime_error& Error() const {
    if (State() != FutureState::Error) throw std::logic_error("error is not available unless state is Error.");
    return *_shared->error;
  }

  const Future& OnSuccess(const FutureCallback& callback) const { return On(FutureState::Success, callback); }
  const Future& OnError(const FutureCallback& callback) const { return On(FutureState::Error, callback); }
  const Future& OnComplete(const FutureCallback& callback) const { return OnSuccess(callback).OnError(callback); }

  void Assign(T value) const {
    Begin("Cannot assign a value to a future that isn't in the Pending state.");
    _shared->value = std::move(value);
    End(FutureState::Success);
  }
  void Fail(const std::exception& error) const {
    Begin("Cannot fail future that isn't in the Pending state.");
    _shared->error.emplace(error.what());
    End(FutureState::Error);
  }
  // Has a worker find the value.
  void Process(std::function<T()> work) const {
    Begin("Cannot process a future that isn't in the Pending state.");
    std::thread([future = *this, work = std::move(work)] {
      try {
        future._shared->value = work();
      } catch (const std::exception& error) {
        future._shared->error.emplace(error.what());
      }
      future.End(future._shared->value ? FutureState::Success : FutureState::Error);
    }).detach();
  }

 private:
  using Waiting = std::vector<std::pair<FutureState, FutureCallback>>;
  struct Shared {
    std::mutex lock;
    FutureState state = FutureState::Pending;
    std::optional<T> value;  // these two are written by whoever began, and read after the end
    std::optional<std::runtime_error> error;
    Waiting waiting;
  };

  void Begin(const char* refusal) const {
    const std::scoped_lock lock(_shared->lock);
    if (_shared->state != FutureState::Pending) throw std::logic_error(refusal);
    _shared->state = FutureState::Processing;
  }

  void End(FutureState outcome) const {
    std::unique_lock lock(_shared->lock);
    _shared->state = outcome;
    Waiting waiting = std::exchange(_shared->waiting, {});
    lock.unlock();
    Dispatcher::InvokeAsync([future = *this, outcome, waiting = std::move(waiting)] {
      for (const auto& each : waiting)
        if (each.first == outcome) Guarded("Future", [&] { each.second(future); });
    });
  }

  const Future& On(FutureState outcome, const FutureCallback& callback) const {
    std::unique_lock lock(_shared->lock);
    const FutureState state = _shared->state;
    if (state == FutureState::Pending || state == FutureState::Processing) {
      const std::pair entry(outcome, callback);
      if (std::ranges::find(_shared->waiting, entry) == _shared->waiting.end()) _shared->waiting.push_back(entry);
    }
    lock.unlock();
    if (state == outcome) Dispatcher::InvokeAsync([future = *this, callback] { callback(future); });
    return *this;
  }

  std::shared_ptr<Shared> _shared = std::make_shared<Shared>();
};

}  // namespace vexmo::privacy
