#pragma once

#include <deque>
#include <exception>
#include <memory>
#include <string>
#include <vector>

#include "connector/RawRequest.h"
#include "connector/Transfer.h"

namespace vexmo::connector {

class QueueExecutor;

// Who waits for the outcome of a request.
class Receiver {
 public:
  virtual ~Receiver() = default;
  virtual void Resolve(std::string_view json) = 0;  // may find that it is no such answer
  virtual void Reject(const std::exception_ptr& error) = 0;
  virtual void TellListeners() = 0;
};

struct QueueJob {
  RawRequest request;
  std::vector<std::shared_ptr<Receiver>> receivers = {};  // none for one of an earlier run
  std::string storedAs = {};                              // the name of its file, if it has one

  void Reject(const std::exception_ptr& error) const;
};

// Requests of one kind, sent one after the other. After a failed connection they pause, longer each time, until any
// answer proves the line.
class Queue {
 public:
  explicit Queue(QueueExecutor& executor) : _executor(executor) {}

  void AddFirst(std::shared_ptr<QueueJob> job) { _jobs.push_front(std::move(job)); }
  void AddLast(std::shared_ptr<QueueJob> job) { _jobs.push_back(std::move(job)); }
  void Remove(const std::shared_ptr<QueueJob>& job) { std::erase(_jobs, job); }
  // The waiting one that asks the same, or none.
  std::shared_ptr<QueueJob> TwinOf(const QueueJob& job) const;

  void Step();
  void EndPause() { _wait = 0; }
  bool AwaitsAnswer() const { return _transfer && !_transfer->Done(); }

  const std::deque<std::shared_ptr<QueueJob>>& Waiting() const { return _jobs; }
  const std::shared_ptr<QueueJob>& UnderWay() const { return _current; }
  // Gives away the transfer under way, if any.
  std::unique_ptr<Transfer> Clear();

 private:
  void Start();
  void Finish(const std::shared_ptr<QueueJob>& job, const Transfer& transfer);
  void Retry(const std::shared_ptr<QueueJob>& job, const Transfer& transfer, int limit);

  QueueExecutor& _executor;
  std::deque<std::shared_ptr<QueueJob>> _jobs;
  std::shared_ptr<QueueJob> _current;
  std::unique_ptr<Transfer> _transfer;
  double _wait = 0;  // seconds
  std::optional<double> _lineLostAt;
  int _failures = 0;
};

}  // namespace vexmo::connector
