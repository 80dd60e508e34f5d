#pragma once

#include <httplib.h>

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace vexmo::server {

// Serves each connection in a thread of its own, up to a limit. A thread is started only when all others are taken: a
// server that starts with hundreds of them starts slowly.
class Workers : public httplib::TaskQueue {
 public:
  explicit Workers(size_t most) : _most(most) {}

  void enqueue(std::function<void()> job) override {
    const std::scoped_lock lock(_mutex);
    _jobs.push_back(std::move(job));
    if (_jobs.size() > _idle && _threads.size() < _most) _threads.emplace_back([this] { Work(); });
    _changed.notify_one();
  }

  void shutdown() override {
    {
      const std::scoped_lock lock(_mutex);
      _isOver = true;
    }
    _changed.notify_all();
    for (std::thread& thread : _threads) thread.join();
  }

 private:
  void Work() {
    std::unique_lock lock(_mutex);
    while (true) {
      ++_idle;
      _changed.wait(lock, [this] { return _isOver || !_jobs.empty(); });
      --_idle;
      if (_jobs.empty()) return;
      const std::function<void()> job = std::move(_jobs.front());
      _jobs.pop_front();
      lock.unlock();
      job();
      lock.lock();
    }
  }

  const size_t _most;
  std::mutex _mutex;
  std::condition_variable _changed;
  std::vector<std::thread> _threads;
  std::deque<std::function<void()>> _jobs;
  size_t _idle = 0;
  bool _isOver = false;
};

}  // namespace vexmo::server
