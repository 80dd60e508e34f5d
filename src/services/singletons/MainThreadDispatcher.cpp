#include "services/singletons/MainThreadDispatcher.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <thread>

namespace vexmo::services {

namespace {

struct Waiting {
  std::mutex lock;
  std::deque<Action<>> actions;
  std::atomic<std::thread::id> mainThread;  // none until the dispatcher wakes
  std::deque<Action<>> due;                 // main thread only: what this frame still has to run
};

// Not ProcessWide, which belongs to the main thread.
Waiting& Queue() {
  static auto* queue = new Waiting;
  return *queue;
}

void Forget() {
  const std::lock_guard guard(Queue().lock);
  Queue().actions.clear();
  Queue().due.clear();
  Queue().mainThread = std::thread::id();
}
}  // namespace

void MainThreadDispatcher::Dispatch(Action<> action) {
  if (Queue().mainThread == std::this_thread::get_id()) return action();
  const std::lock_guard guard(Queue().lock);
  Queue().actions.push_back(std::move(action));
}

void MainThreadDispatcher::Dispatch(Event<>& event) {
  Dispatch([&event] { event(); });
}

void MainThreadDispatcher::Awake() {
  PersistentSingleton::Awake();
  if (!IsRegistered()) return;
  Queue().mainThread = std::this_thread::get_id();
  OnProcessReset(Forget);
}

// The lock is free while they run, so that an action may wait for a thread that hands something over. One that throws
// ends the frame's share; the others keep their turn.
void MainThreadDispatcher::Update() {
  auto& due = Queue().due;
  {
    const std::lock_guard guard(Queue().lock);
    std::move(Queue().actions.begin(), Queue().actions.end(), std::back_inserter(due));
    Queue().actions.clear();
  }
  while (!due.empty()) {
    const Action<> action = std::move(due.front());
    due.pop_front();
    action();
  }
}

const Register<MainThreadDispatcher> registered;

}  // namespace vexmo::services
