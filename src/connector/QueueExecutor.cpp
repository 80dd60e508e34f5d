#include "connector/QueueExecutor.h"

#include <algorithm>
#include <array>

#include "connector/records/OtherUsers.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "engine/core/TimeZone.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

namespace {
constexpr double PauseAfterFault = 5;

// Which says nothing about the request.
bool IsFaultOfServer(const std::exception& error) {
  const auto* failure = dynamic_cast<const ConnectorError*>(&error);
  return IsServerError(error, ServerError::InternalError) ||
         (failure && failure->Reason == ConnectorErrorReason::InvalidHTTPStatusCode);
}
}  // namespace

QueueExecutor::QueueExecutor(std::string apiUrl, std::string applicationKey, std::shared_ptr<IPersistence> persistence,
                             std::shared_ptr<HttpExecutor> executor, std::string sharedKey)
    : ApplicationKey(std::move(applicationKey)),
      _apiUrl(std::move(apiUrl)),
      _sharedKey(std::move(sharedKey)),
      _executor(std::move(executor)),
      _stored(std::move(persistence)) {}

void QueueExecutor::FillIn(RequestMembers& request) const {
  request.userId = IsLoggedOut() ? 0 : UserId;  // what waits for a login is sent as whoever logs in
  request.applicationId = ApplicationID;
  request.applicationKey = ApplicationKey;
  request.platform = Platform;
  request.deviceModel = DeviceModel;
  request.osVersion = OSVersion;
  request.locale = Locale;
  request.premium = Premium;
  if (AdvertisingId) request.advertisingId = AdvertisingId;
  if (DeviceId) request.deviceId = DeviceId;
  if (ClientGeneratedId) request.clientGeneratedId = ClientGeneratedId;
  if (AttributionProviderId) request.attributionProviderId = AttributionProviderId;
  request.applicationActivityStatus = _activity;
}

// Whoever is banned, or whose language is closed, leaves without a logout, and somebody else may log in.
bool QueueExecutor::IsOfPlayer(const RawRequest& request) const {
  const auto sender = request.data.Get<int64_t>("userId");
  return !request.requiresLogin || sender == 0 || sender == UserId;
}

void QueueExecutor::EndPause(const std::string& queueId) {
  if (const auto queue = _queues.find(queueId); queue != _queues.end()) queue->second->EndPause();
}

void QueueExecutor::Enqueue(std::shared_ptr<QueueJob> job, Place place) {
  if (job->request.requiresLogin && IsLoggedOut()) return _waitingForLogin.push_back(std::move(job));
  auto& queue = _queues[job->request.queueId];
  if (!queue) queue = std::make_shared<Queue>(*this);

  if (!job->request.allowDuplicate)
    if (const auto twin = queue->TwinOf(*job)) {
      // The one in front stays, since the server may know it already. Both are answered.
      CoreLogger::LogWarning(fmt::format("Cannot queue duplicate request({})", job->request.uri));
      QueueJob& kept = place == Place::First ? *job : *twin;
      QueueJob& dropped = place == Place::First ? *twin : *job;
      kept.receivers.insert(kept.receivers.end(), dropped.receivers.begin(), dropped.receivers.end());
      RemoveStored(dropped);
      if (place == Place::Last) return;
      queue->Remove(twin);
    }

  if (job->request.Id().empty()) job->request.data.Set("requestId", Random::Guid());
  if (job->storedAs.empty()) Store(*job);
  place == Place::First ? queue->AddFirst(std::move(job)) : queue->AddLast(std::move(job));
}

void QueueExecutor::Store(QueueJob& job) {
  if (!job.storedAs.empty())
    _stored.Replace(job.storedAs, job.request);
  else if (job.request.persisted && !IsLoggedOut())
    job.storedAs = _stored.Add(UserId, job.request);
}

void QueueExecutor::RemoveStored(QueueJob& job) {
  if (!job.storedAs.empty()) _stored.Remove(std::exchange(job.storedAs, ""));
}

void QueueExecutor::CheckSession() {
  if (std::exchange(_isCheckingSession, true)) return;
  QueueRequestFirst(RequestUpdateOnlinePresence())
      .Then(this, [this](const UserStateResponse&) { AnswerRefused(); })
      .Catch(this, [this](const std::exception& error) {
        if (IsServerError(error, ServerError::WrongUser)) return SessionEndedEvent();  // once: it stays ended
        if (!IsFaultOfServer(error)) return AnswerRefused();
        const auto checkAgain = [this] {
          _isCheckingSession = false;
          CheckSession();
        };
        DelayedCall::After(PauseAfterFault, {this, checkAgain});
      });
}

void QueueExecutor::AnswerRefused() {
  _isCheckingSession = false;
  for (const auto& [job, error] : std::exchange(_refused, {})) {
    RemoveStored(*job);
    job->Reject(error);
  }
}

void QueueExecutor::QueuePersistedRequests() {
  if (IsLoggedOut()) return;
  _refused.clear();  // they go out again
  _isCheckingSession = false;
  auto stored = _stored.Read(UserId);
  std::reverse(stored.begin(), stored.end());  // each goes ahead of the one before
  const std::set<std::string> known = KnownIds();
  for (auto& [name, request] : stored)
    if (!known.contains(request.Id()))
      Enqueue(std::make_shared<QueueJob>(QueueJob{.request = std::move(request), .storedAs = std::move(name)}),
              Place::First);
}

void QueueExecutor::QueueWaitingForLogin() {
  if (IsLoggedOut()) return;
  for (auto& job : std::exchange(_waitingForLogin, {})) Enqueue(std::move(job), Place::Last);
}

std::vector<std::shared_ptr<QueueJob>> QueueExecutor::JobsLeftByEarlierRun(const APIAttribute& kind) const {
  std::vector<std::shared_ptr<QueueJob>> jobs;
  if (const auto queue = _queues.find(std::string(kind.queueId)); queue != _queues.end())
    std::ranges::copy_if(queue->second->Waiting(), std::back_inserter(jobs),
                         [&](const auto& job) { return job->receivers.empty() && job->request.uri == kind.uri; });
  return jobs;
}

std::set<std::string> QueueExecutor::KnownIds() const {
  std::set<std::string> ids;
  const auto add = [&](const std::shared_ptr<QueueJob>& job) { ids.insert(job->request.Id()); };
  std::for_each(_waitingForLogin.begin(), _waitingForLogin.end(), add);
  for (const auto& [id, queue] : _queues) {
    std::for_each(queue->Waiting().begin(), queue->Waiting().end(), add);
    if (queue->UnderWay()) add(queue->UnderWay());
  }
  return ids;
}

std::unique_ptr<Transfer> QueueExecutor::Send(RawRequest& request) {
  request.data.Set("userId", UserId);
  request.data.Set("version", Version);  // a stored one may be older than this client
  request.data.Set("session", ToJson(Session));
  request.data.Set("localTimestamp", std::to_string(Clock::LocalNow().EpochMilliseconds()));
  request.data.Set("localTimeZone", TimeZoneId.value_or(TimeZone::Id()));
  Corvel::SignRequest(request);
  const std::string url = GetUrl(request.uri);
  return std::make_unique<Transfer>(*_executor, request, url, UserAgent, _sharedKey, LogHTTPBodies);
}

std::string QueueExecutor::GetUrl(std::string uri) const {
  constexpr std::array<std::string_view, 3> shared = {"listExternalInvites", "registerCustomEvent",
                                                      "registerCustomEventBatch"};
  if (ApplicationID == 1 && std::none_of(shared.begin(), shared.end(), [&](auto end) { return uri.ends_with(end); }))
    uri = Replace(uri, "/common/", "/tolvar/");
  return _apiUrl + uri;
}

void QueueExecutor::UpdateApplicationActivity(connector::ApplicationActivityStatus status, bool sendRequestChange) {
  _activity = std::move(status);
  if (sendRequestChange && !IsLoggedOut()) QueueRequest(RequestUpdateOnlinePresence());
}

void QueueExecutor::Update() {
  std::erase_if(_unobserved, [](const auto& transfer) { return transfer->Done(); });
  for (const auto& [id, queue] : std::map(_queues))
    if (!Stop) queue->Step();
}

void QueueExecutor::RetryNow() {
  for (const auto& [id, queue] : _queues) queue->EndPause();
}

bool QueueExecutor::HasRequestUnderWay() const {
  return std::any_of(_queues.begin(), _queues.end(), [](const auto& each) { return each.second->UnderWay(); });
}

bool QueueExecutor::AwaitsAnswer() const {
  return std::any_of(_queues.begin(), _queues.end(), [](const auto& each) { return each.second->AwaitsAnswer(); });
}

void QueueExecutor::Logout(bool clearJobs, bool clearListeners) {
  UserId = 0;
  Session = "";
  _refused.clear();
  _isCheckingSession = false;
  if (clearJobs)
    for (const auto& [id, queue] : std::exchange(_queues, {}))
      if (auto transfer = queue->Clear()) _unobserved.push_back(std::move(transfer));
  if (clearListeners) _listeners.clear();
}

size_t QueueExecutor::GetRequestsOut() const {
  size_t count = 0;
  for (const auto& [id, queue] : _queues) count += queue->Waiting().size();
  return count;
}

}  // namespace vexmo::connector
