#include "privacy/requests/Dispatcher.h"

#include <future>
#include <mutex>
#include <thread>

#include "engine/core/Guarded.h"
#include "engine/core/Log.h"

namespace vexmo::privacy {

namespace {

struct Shared {
  std::mutex lock;
  Dispatcher* instance = nullptr;
  std::thread::id mainThread;
  std::vector<std::function<void()>> queue;
};

// Not among what is reset with the process: a worker may still ask then. The dispatcher empties it when it ends.
Shared& State() {
  static auto* shared = new Shared;
  return *shared;
}

std::vector<std::function<void()>> TakeQueue() {
  const std::scoped_lock lock(State().lock);
  return std::exchange(State().queue, {});
}

void ReportMissing() { Log::Error("No Dispatcher exists in the scene. Actions will not be invoked!"); }

// False when there is no dispatcher.
bool Post(std::function<void()> action) {
  std::unique_lock lock(State().lock);
  if (!State().instance) {
    lock.unlock();
    ReportMissing();
    return false;
  }
  if (std::this_thread::get_id() == State().mainThread) {
    lock.unlock();
    action();
  } else {
    State().queue.push_back(std::move(action));
  }
  return true;
}

}  // namespace

bool Dispatcher::IsMainThread() {
  const std::scoped_lock lock(State().lock);
  return std::this_thread::get_id() == State().mainThread;
}

RoutineHandle Dispatcher::Run(Routine routine) {
  if (State().instance) return State().instance->StartRoutine(std::move(routine));
  ReportMissing();
  return {};
}

void Dispatcher::InvokeAsync(std::function<void()> action) { Post(std::move(action)); }

// The queue alone holds the task: one that is dropped unrun ends the wait as well, with an error.
void Dispatcher::Invoke(std::function<void()> action) {
  auto task = std::make_shared<std::packaged_task<void()>>(std::move(action));
  std::future<void> done = task->get_future();
  if (Post([task = std::move(task)] { (*task)(); })) done.get();
}

void Dispatcher::Awake() {
  if (State().instance) return DestroyAtOnce();
  const std::scoped_lock lock(State().lock);
  State().instance = this;
  State().mainThread = std::this_thread::get_id();
}

void Dispatcher::Update() {
  for (const auto& action : TakeQueue()) Guarded("Dispatcher", action);
}

void Dispatcher::OnDestroy() {
  if (State().instance != this) return;
  {
    const std::scoped_lock lock(State().lock);
    State().instance = nullptr;
  }
  TakeQueue();
}

const Register<Dispatcher> registered;

}  // namespace vexmo::privacy
