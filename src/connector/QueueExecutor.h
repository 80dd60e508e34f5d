#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <typeindex>
#include <vector>

#include "connector/Corvel.h"
#include "connector/Encryption.h"
#include "connector/Errors.h"
#include "connector/PersistedRequests.h"
#include "connector/Queue.h"
#include "engine/core/Guarded.h"
#include "engine/core/Promise.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

// Every request to the game server goes through here. Step it once a frame.
class QueueExecutor : public Owner {
 public:
  // Without a store no request outlives the run.
  QueueExecutor(std::string apiUrl, std::string applicationKey, std::shared_ptr<IPersistence> persistence,
                std::shared_ptr<HttpExecutor> executor, std::string sharedKey = Encryption::SharedKey());
  QueueExecutor(const QueueExecutor&) = delete;  // its queues point back at it
  QueueExecutor& operator=(const QueueExecutor&) = delete;

  // What the requests say of the player and the device.
  int64_t UserId = 0;
  OptionalText Session;
  int ApplicationID = 0;
  std::string ApplicationKey;
  std::string Platform, OSVersion, DeviceModel, Version, Locale, UserAgent;
  OptionalText TimeZoneId, AdvertisingId, DeviceId, ClientGeneratedId, AttributionProviderId;
  bool Premium = false;

  bool Stop = false;  // set when the server wants a newer client: nothing is sent any more
  bool LogHTTPBodies = false;
  std::function<bool()> HasNetwork = [] { return true; };
  Event<> ForceUpgradeReceivedEvent;
  Event<> SessionEndedEvent;  // the account was erased, or its password changed on another device

  enum class Place { First, Last };
  static constexpr int Forever = -1;

  // The promise is kept with the answer, or broken with an Error; nobody has to wait for it. After a lost connection
  // the request is sent again, for ever unless a limit is given.
  template <IsRequest R>
  Promise<typename R::Answer> QueueRequest(R request, int retryLimit = Forever, Place place = Place::Last);
  // Ahead of those that wait in its queue.
  template <IsRequest R>
  Promise<typename R::Answer> QueueRequestFirst(R request) {
    return QueueRequest(std::move(request), Forever, Place::First);
  }

  // Hears every answer to requests of a class, after whoever sent them, until a logout clears the listeners.
  template <IsRequest R>
  void ListenToRequests(Action<const typename R::Answer&> listener) {
    Listeners<R>().push_back(std::move(listener));
  }
  template <IsRequest R>
  void UnsubscribeFromRequests(const Action<const typename R::Answer&>& listener) {
    auto& all = Listeners<R>();
    if (const auto found = std::find(all.begin(), all.end(), listener); found != all.end()) all.erase(found);
  }

  // After a login: those left from an earlier run, then those that waited for it.
  void QueuePersistedRequests();
  void QueueWaitingForLogin();
  // Then those of a class that an earlier run has left, with the answers that they still get.
  template <IsRequest R>
  std::vector<std::pair<R, Promise<typename R::Answer>>> LeftByEarlierRun();

  const connector::ApplicationActivityStatus& ApplicationActivityStatus() const { return _activity; }
  void UpdateApplicationActivity(connector::ApplicationActivityStatus status, bool sendRequestChange);
  void Update();
  void RetryNow();  // ends the pauses after lost connections
  void Logout(bool clearJobs, bool clearListeners);

  bool IsLoggedOut() const { return UserId == 0 || !Session || Session->empty(); }
  size_t GetRequestsOut() const;  // those that wait in the queues
  size_t QueueSize() const { return _queues.size(); }
  bool HasRequestUnderWay() const;
  bool AwaitsAnswer() const;  // one under way whose answer hasn't arrived yet
  bool IsIdle() const { return !HasRequestUnderWay() && GetRequestsOut() == 0; }
  const std::string& ApiUrl() const { return _apiUrl; }

 private:
  friend class Queue;
  template <IsRequest R>
  class PromisedAnswer;

  template <IsRequest R>
  std::vector<Action<const typename R::Answer&>>& Listeners() {
    using List = std::vector<Action<const typename R::Answer&>>;
    std::any& listeners = _listeners[typeid(R)];
    if (!listeners.has_value()) listeners = List();
    return std::any_cast<List&>(listeners);
  }

  struct Refusal {
    std::shared_ptr<QueueJob> job;
    std::exception_ptr error;
  };

  template <IsRequest R>
  Promise<typename R::Answer> AnswerOf(QueueJob& job);
  std::vector<std::shared_ptr<QueueJob>> JobsLeftByEarlierRun(const APIAttribute& kind) const;
  void FillIn(RequestMembers& request) const;
  bool IsOfPlayer(const RawRequest& request) const;
  void EndPause(const std::string& queueId);
  void Enqueue(std::shared_ptr<QueueJob> job, Place place);
  std::unique_ptr<Transfer> Send(RawRequest& request);
  void Store(QueueJob& job);
  void RemoveStored(QueueJob& job);
  // The server refuses a login that has ended in the same words as what isn't the player's business. One more request
  // tells which it was. Until then nobody hears that a stored one was refused, for it may wait for the next login.
  void CheckSession();
  void AnswerRefused();
  std::string GetUrl(std::string uri) const;
  std::set<std::string> KnownIds() const;

  std::string _apiUrl, _sharedKey;
  std::shared_ptr<HttpExecutor> _executor;
  PersistedRequests _stored;
  std::map<std::string, std::shared_ptr<Queue>> _queues;
  std::vector<std::shared_ptr<QueueJob>> _waitingForLogin;
  std::vector<Refusal> _refused;
  bool _isCheckingSession = false;
  std::vector<std::unique_ptr<Transfer>> _unobserved;  // a logout let them finish without their job
  connector::ApplicationActivityStatus _activity;
  std::map<std::type_index, std::any> _listeners;
};

template <IsRequest R>
class QueueExecutor::PromisedAnswer : public Receiver {
 public:
  using Answer = typename R::Answer;

  PromisedAnswer(QueueExecutor& executor, Promise<Answer> promise)
      : _executor(executor), _promise(std::move(promise)) {}

  void Resolve(std::string_view json) override {
    Answer answer;
    try {
      answer = FromText<Answer>(json, R::Attribute.uri);
    } catch (const std::exception& error) {
      return Reject(ReportUnreadableAnswer(R::Attribute.uri, error));
    }
    _promise.Resolve(std::move(answer));
  }
  void Reject(const std::exception_ptr& error) override { _promise.Reject(error); }

  void TellListeners() override {
    if (!_promise.IsResolved()) return;
    const auto origin = [] {
      return fmt::format("An error occured when executing a request listener ({})", R::Attribute.uri);
    };
    for (const auto& listener : std::vector(_executor.Listeners<R>()))
      Guarded(origin, [&] { listener(_promise.Get()); });
  }

 private:
  QueueExecutor& _executor;
  Promise<Answer> _promise;
};

template <IsRequest R>
Promise<typename R::Answer> QueueExecutor::AnswerOf(QueueJob& job) {
  Promise<typename R::Answer> promise{std::string(R::Attribute.uri)};
  promise.OnSettled([](const std::exception_ptr&) {});
  job.receivers.push_back(std::make_shared<PromisedAnswer<R>>(*this, promise));
  return promise;
}

template <IsRequest R>
std::vector<std::pair<R, Promise<typename R::Answer>>> QueueExecutor::LeftByEarlierRun() {
  std::vector<std::pair<R, Promise<typename R::Answer>>> all;
  for (const auto& job : JobsLeftByEarlierRun(R::Attribute)) {
    auto& [request, answer] = all.emplace_back(R(), AnswerOf<R>(*job));
    FromJson(job->request.data.Members(), request);
  }
  return all;
}

template <IsRequest R>
Promise<typename R::Answer> QueueExecutor::QueueRequest(R request, int retryLimit, Place place) {
  FillIn(request);
  QueueJob job{Corvel::CreateRawRequest(std::move(request))};
  job.request.limitedRetries = retryLimit != Forever;
  if (job.request.limitedRetries) job.request.retryLimit = retryLimit;
  const auto promise = AnswerOf<R>(job);
  EndPause(job.request.queueId);  // whoever asks doesn't wait for those that failed before
  Enqueue(std::make_shared<QueueJob>(std::move(job)), place);
  return promise;
}

}  // namespace vexmo::connector
