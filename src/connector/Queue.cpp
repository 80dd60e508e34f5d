#include "connector/Queue.h"

#include <algorithm>
#include <cmath>

#include "connector/Correction.h"
#include "connector/Errors.h"
#include "connector/QueueExecutor.h"
#include "engine/core/Clock.h"
#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "engine/net/AwaitsAnswer.h"
#include "services/core/CoreLogger.h"
#include "services/seams/Seam.h"

namespace vexmo::connector {

using services::CoreLogger;

namespace {
constexpr double FirstPause = 5, LongestPause = 120;
constexpr int MostFaults = 3;  // that count against a stored request

// While the server takes no stored request at all, a fault is its own and counts against none of them.
struct Server {
  bool hasTakenOne = false;  // since the last fault
};
}  // namespace

void QueueJob::Reject(const std::exception_ptr& error) const {
  for (const auto& receiver : receivers) receiver->Reject(error);
}

std::shared_ptr<QueueJob> Queue::TwinOf(const QueueJob& job) const {
  const auto twin = std::find_if(_jobs.begin(), _jobs.end(),
                                 [&](const auto& each) { return each->request.AsksTheSameAs(job.request); });
  return twin == _jobs.end() ? nullptr : *twin;
}

std::unique_ptr<Transfer> Queue::Clear() {
  _jobs.clear();
  _current = nullptr;
  return std::move(_transfer);
}

void Queue::Step() {
  if (_lineLostAt && HasAnsweredSince(*_lineLostAt)) EndPause();
  if (_wait > 0) {
    _wait -= Clock::UnscaledDeltaTime();
  } else if (!_current) {
    if (!_jobs.empty() && _executor.HasNetwork()) Start();
  } else if (_transfer->Done()) {
    const auto job = std::exchange(_current, nullptr);
    const auto transfer = std::exchange(_transfer, nullptr);
    Guarded("a request's outcome", [&] { Finish(job, *transfer); });
  }
}

void Queue::Start() {
  const auto job = _jobs.front();
  _jobs.pop_front();
  if (!_executor.IsOfPlayer(job->request)) {  // if it is stored, it waits for their next login
    const ConnectorError error("another player has logged in", ConnectorErrorReason::ConnectionLost);
    return job->Reject(std::make_exception_ptr(error));
  }
  try {
    _transfer = _executor.Send(job->request);
    _current = job;
  } catch (const std::exception& error) {
    CoreLogger::LogError(fmt::format("cannot send {}: {}", job->request.uri, error.what()));
    job->Reject(std::make_exception_ptr(ConnectorError(error.what(), ConnectorErrorReason::SerializationError)));
  }
}

void Queue::Finish(const std::shared_ptr<QueueJob>& job, const Transfer& transfer) {
  const Outcome outcome = transfer.Result();
  using enum Outcome::Kind;
  RawRequest& request = job->request;
  _lineLostAt.reset();
  if (outcome.kind == ConnectionFailed) {
    _lineLostAt = Clock::WatchedTime();
    return Retry(job, transfer, request.limitedRetries ? request.retryLimit : QueueExecutor::Forever);
  }
  const bool isStored = !job->storedAs.empty();
  bool& hasTakenOne = ProcessWide<Server>().hasTakenOne;
  if (isStored && request.retries < MostFaults && (outcome.kind == ServerFailed || outcome.kind == InvalidStatus)) {
    request.retries += std::exchange(hasTakenOne, false);
    _executor.Store(*job);
    return Retry(job, transfer, QueueExecutor::Forever);
  }
  auto* correction = outcome.kind == Refused ? services::Seam<Correction>::Get() : nullptr;
  if (correction && correction->Correct(request, outcome.error)) {
    _executor.Store(*job);
    return _executor.Enqueue(job, QueueExecutor::Place::First);
  }
  hasTakenOne |= isStored && outcome.kind == Answered;
  if (outcome.kind != InvalidStatus) _failures = 0;
  if (outcome.kind == UpgradeForced) {  // the newer client will send it again
    Guarded("a forced upgrade", [this] { _executor.ForceUpgradeReceivedEvent(); });
    _executor.Stop = true;
  } else if (outcome.kind == SessionEnded) {
    _executor.CheckSession();
    if (isStored) return _executor._refused.push_back({job, outcome.error});
  } else {
    _executor.RemoveStored(*job);
  }
  if (outcome.error) return job->Reject(outcome.error);
  for (const auto& receiver : job->receivers) receiver->Resolve(outcome.json);
  if (!job->receivers.empty()) job->receivers.front()->TellListeners();
}

void Queue::Retry(const std::shared_ptr<QueueJob>& job, const Transfer& transfer, int limit) {
  RawRequest& request = job->request;
  const bool isLimited = limit != QueueExecutor::Forever;
  if (isLimited && request.retries >= limit) {
    const std::string message =
        fmt::format("max({}) ({}) retries reached for {}, aborting!!", request.queueId, limit, transfer.Url());
    CoreLogger::Log(message);
    _failures = 0;
    _executor.RemoveStored(*job);
    return job->Reject(std::make_exception_ptr(ConnectorError(message, ConnectorErrorReason::ConnectionLost)));
  }
  _wait = std::min(FirstPause * std::exp2(_failures++), LongestPause);
  if (isLimited) {
    CoreLogger::Log(fmt::format("Request{}: Failed to connect, retry attempts: {} - Next retry in {} seconds",
                                transfer.Name(), request.retries, _wait));
    ++request.retries;
    _executor.Store(*job);
  } else {
    CoreLogger::Log(fmt::format("Request{}: Failed to connect, retrying in {} sec, reason={}", transfer.Name(), _wait,
                                transfer.ErrorMessage()));
  }
  _executor.Enqueue(job, QueueExecutor::Place::First);
}

}  // namespace vexmo::connector
