#include "backend/chat/ChatThread.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Guarded.h"

namespace vexmo::backend {

using namespace connector;

ChatMessage::ChatMessage(std::string message, int64_t senderUserId)
    : Message(std::move(message)), SenderUserId(senderUserId), Timestamp(Clock::UtcNow().EpochMilliseconds()) {}

ChatMessage::ChatMessage(const ChatThreadMessage& message)
    : Message(message.message),
      SenderUserId(message.senderUserId),
      Timestamp(message.timestamp),
      Seen(message.seenByRequestingUser) {}

ChatThread::ChatThread(const Connection& connection, std::optional<ChatThreadId> id, std::string type,
                       std::vector<int64_t> participants)
    : _connection(connection), _id(id), _type(std::move(type)), _participants(std::move(participants)) {
  _ready.OnSettled([](const std::exception_ptr&) {});
  if (_id) _ready.Resolve();
}

int ChatThread::GetUnreadMessages() const {
  const auto seen = std::find_if(_messages.rbegin(), _messages.rend(), [](const auto& each) { return each.Seen; });
  return int(seen - _messages.rbegin());
}

ChatThread::Copy ChatThread::Stored() const {
  return _connection.corvelCache.GetCacheEntry<CacheableChatThread>(
      CacheableChatThread::GetCachedIdentifier(_id->LongId));
}

Promise<> ChatThread::Refresh() {
  if (!_id) return Promise<>::Resolved();
  RequestGetChatThread request;
  request.chatThreadId = _id->LongId;
  request.CopyCacheKeys(Stored().get());
  return _connection.queueExecutor.QueueRequest(request)
      .Then([self = shared_from_this()](const CacheableChatThread& answer) { self->HandleRefresh(answer); })
      .WithoutValue();
}

void ChatThread::HandleRefresh(const CacheableChatThread& answer) { Update(*Current(_connection.corvelCache, answer)); }

void ChatThread::Update(const CacheableChatThread& copy) {
  _participants = copy.members.Items();
  const auto& messages = copy.messages.Items();
  _messages = std::vector<ChatMessage>(messages.begin(), messages.end());
  if (!_id) {
    _id = ChatThreadId{copy.chatThreadId};
    _ready.Resolve();
  }
  _lastUpdated = copy.lastUpdate;
  OnUpdate(*this);
}

void ChatThread::RunWhenReady(const Action<>& action) {
  _ready.OnSettled([action](const std::exception_ptr& error) {
    if (!error) Guarded("a chat thread that is ready", action);
  });
}

void ChatThread::AddLocalMessage(const std::string& text, bool isSystem) {
  _messages.emplace_back(text, isSystem ? ChatMessage::System : _connection.queueExecutor.UserId);
}

Promise<> ChatThread::Send(const std::string& text, bool isSystem) {
  const Promise<> sent = _ready.Then(this, [=, this] {
    RequestSendMessageToThread request;
    request.chatThreadId = _id->LongId;
    request.message = text;
    request.system = isSystem;
    return _connection.queueExecutor.QueueRequest(request)
        .Then([self = shared_from_this()](const CacheableChatThread& answer) { self->HandleRefresh(answer); })
        .WithoutValue();
  });
  AddLocalMessage(text, isSystem);
  return sent;
}

Promise<> ChatThread::MarkAsRead() {
  if (!_id) return Promise<>::Resolved();
  for (ChatMessage& message : _messages) message.Seen = true;
  if (const Copy stored = Stored(); stored && stored->messages) {
    for (ChatThreadMessage& message : *stored->messages) message.seenByRequestingUser = true;
    _connection.corvelCache.PutCacheEntry(stored);
  }
  OnUpdate(*this);
  RequestMarkThreadAsRead request;
  request.chatThreadId = _id->LongId;
  return _connection.queueExecutor.QueueRequest(request).WithoutValue();
}

}  // namespace vexmo::backend
