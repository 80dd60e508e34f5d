#include "backend/chat/ChatMethods.h"

#include <algorithm>
#include <set>

#include "engine/core/Guarded.h"
#include "engine/core/Numbers.h"

namespace vexmo::backend {

using namespace connector;

namespace {

constexpr std::string_view Tag = "Chat";

int64_t ConvertToChatThreadId(const ObservablePath& path) {
  const auto id = path.Path.size() > 2 ? ParseInteger<int64_t>(path.Path[2]) : std::nullopt;
  if (!id) throw std::invalid_argument("the path names no chat thread");
  return *id;
}

}  // namespace

void ChatMethods::OnLogin(const LoginResult&) {
  _chatThreads.clear();
  _predictedChatThreads.clear();
  if (const auto overview = GetCachedOverviewChatThreads()) HandleNewOverview(*overview, false);
  if (_refreshAtLogin) RefreshAll().Catch([](const std::exception& error) { Utils::LogError(Tag, error.what()); });
  _observableHandler.reset();
  _observableHandler = std::make_unique<ObservableHandler>(
      QueueExecutor(), CorvelCache(), ClientPushHandler(), ChatThreadObservablePath(),
      ObservableHandler::RequestGenerator(this, &ChatMethods::MakeRequest),
      ObservableHandler::ResponseReceiver(this, &ChatMethods::OnThreadReceived),
      ObservableHandler::CacheReceiver(this, &ChatMethods::GetCachedCopy), _automaticRefreshInterval);
}

void ChatMethods::Update() {
  if (_observableHandler) _observableHandler->Update();
}

void ChatMethods::PauseAutomaticRefresh() {
  if (_observableHandler) _observableHandler->Pause();
}

void ChatMethods::ResumeAutomaticRefresh() {
  if (_observableHandler) _observableHandler->Unpause();
}

std::optional<RequestGetChatThread> ChatMethods::MakeRequest(const ObservablePath& path) {
  RequestGetChatThread request;
  request.chatThreadId = ConvertToChatThreadId(path);
  return request;
}

std::shared_ptr<CacheableChatThread> ChatMethods::GetCachedCopy(const ObservablePath& path) {
  return GetCachedChatThread(ConvertToChatThreadId(path));
}

void ChatMethods::OnThreadReceived(const ObservablePath&, const std::shared_ptr<CacheableChatThread>& copy) {
  if (copy) HandleGet(*copy);
}

std::shared_ptr<ChatMethods::Overview> ChatMethods::GetCachedOverviewChatThreads() const {
  return CorvelCache().GetCacheEntry<Overview>(Overview::GetCachedIdentifier());
}

std::shared_ptr<CacheableChatThread> ChatMethods::GetCachedChatThread(int64_t id) const {
  return CorvelCache().GetCacheEntry<CacheableChatThread>(CacheableChatThread::GetCachedIdentifier(id));
}

ChatMethods::Thread ChatMethods::MakeThread(std::optional<ChatThreadId> id, std::string type,
                                            std::vector<int64_t> participants) {
  return std::make_shared<ChatThread>(ChatThread::Connection{QueueExecutor(), CorvelCache(), OnMessageRefused}, id,
                                      std::move(type), std::move(participants));
}

Promise<> ChatMethods::RefreshAll() {
  RequestAllMyChatThreads request;
  request.CopyCacheKeys(GetCachedOverviewChatThreads().get());
  return Send(request)
      .Then(this, [this](const Overview& overview) { HandleNewOverview(overview, true); })
      .WithoutValue();
}

void ChatMethods::HandleNewOverview(const Overview& overview, bool doThreadCallbacks) {
  const auto current = ChatThread::Current(CorvelCache(), overview);
  std::set<ChatThreadId> listed;
  std::vector<ChatThreadId> outdated;
  for (const ChatThreadStripped& each : current->chatThreadsStripped.Items()) {
    const ChatThreadId id{each.chatThreadId};
    listed.insert(id);
    const auto copy = GetCachedChatThread(each.chatThreadId);
    Thread thread = _chatThreads[id];
    if (!thread) {
      thread = _chatThreads[id] = MakeThread(id, each.type, each.threadMemberUserIds.Items());
      if (copy) thread->Update(*copy);
      if (doThreadCallbacks) OnIndvidualChatThreadUpdated(thread);
    }
    if (!copy || copy->lastUpdate < each.lastUpdated) outdated.push_back(id);
  }
  std::erase_if(_chatThreads, [&](const auto& each) { return !listed.contains(each.first); });

  const auto left = std::make_shared<size_t>(outdated.size());
  for (const ChatThreadId id : outdated)
    Fetch(id)
        .Finally(this,
                 [this, left] {
                   if (--*left == 0) OnOverviewRefresh();
                 })
        .OnSettled([](const std::exception_ptr&) {});
}

Promise<ChatMethods::Thread> ChatMethods::GetChatThread(ChatThreadId id) {
  if (const auto known = _chatThreads.find(id); known != _chatThreads.end())
    return Promise<Thread>::Resolved(known->second);
  return Fetch(id);
}

// A message that was written meanwhile has put its own object in the thread's place, and that one hears the answer.
Promise<ChatMethods::Thread> ChatMethods::Fetch(ChatThreadId id) {
  RequestGetChatThread request;
  request.chatThreadId = id.LongId;
  request.CopyCacheKeys(GetCachedChatThread(id.LongId).get());
  return Send(request).Then(this, [this](const CacheableChatThread& answer) {
    return HandleGet(*ChatThread::Current(CorvelCache(), answer));
  });
}

ChatMethods::Thread ChatMethods::HandleGet(const CacheableChatThread& copy) {
  Thread thread = _chatThreads[{copy.chatThreadId}];
  if (!thread) thread = _chatThreads[{copy.chatThreadId}] = MakeThread(ChatThreadId{copy.chatThreadId}, copy.type, {});
  thread->Update(copy);
  OnIndvidualChatThreadUpdated(thread);
  return thread;
}

ChatMethods::Thread ChatMethods::StartNewChatThread(const StartNewChatParameter& parameter) {
  const Thread thread = MakeThread(std::nullopt, parameter.Type, parameter.Recipients);
  _predictedChatThreads.push_back(thread);
  thread->RunWhenReady({this, [this, started = thread.get()] { Confirm(*started); }});
  thread->Start(parameter.FirstMessage, parameter.FirstMessageAsSystemMessage, parameter.TryFindExistingChatThread)
      .Catch([](const std::exception& error) { Utils::LogError(Tag, error.what()); });
  OnIndvidualChatThreadUpdated(thread);
  return thread;
}

void ChatMethods::Confirm(const ChatThread& started) {
  const auto thread = std::ranges::find(_predictedChatThreads, &started, &Thread::get);
  if (thread == _predictedChatThreads.end()) return;  // there has been another login
  _chatThreads[*started.Id()] = *thread;
  _predictedChatThreads.erase(thread);
}

std::vector<ChatMethods::Thread> ChatMethods::GetAllChatThreads() const {
  std::vector<Thread> threads;
  for (const auto& [id, thread] : _chatThreads) threads.push_back(thread);
  threads.insert(threads.end(), _predictedChatThreads.begin(), _predictedChatThreads.end());
  return threads;
}

std::vector<ChatMethods::Thread> ChatMethods::GetChatThreadsWithUser(int64_t userId) const {
  std::vector<Thread> threads = GetAllChatThreads();
  std::erase_if(threads, [userId](const Thread& thread) {
    const auto& participants = thread->Participants();
    return std::find(participants.begin(), participants.end(), userId) == participants.end();
  });
  return threads;
}

int ChatMethods::GetUnreadMessages(const OptionalText& type) const {
  int count = 0;
  for (const Thread& thread : GetAllChatThreads())
    if (!type || thread->Type() == *type) count += thread->GetUnreadMessages();
  return count;
}

const Register<ChatMethods> registered;

}  // namespace vexmo::backend
