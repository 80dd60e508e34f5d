#include "backend/chat/ChatThread.h"

#include <algorithm>

#include "engine/core/Guarded.h"
#include "services/time/CommonHelper.h"

namespace vexmo::backend {

using namespace connector;

ChatMessage::ChatMessage(std::string message, int64_t senderUserId)
    : Message(std::move(message)),
      SenderUserId(senderUserId),
      Timestamp(services::CommonHelper::GetCurrentServerTime().EpochMilliseconds()) {}

ChatMessage::ChatMessage(const ChatThreadMessage& message)
    : Message(message.message),
      SenderUserId(message.senderUserId),
      Timestamp(message.timestamp),
      Seen(message.seenByRequestingUser) {}

ChatThread::ChatThread(const Connection& connection, std::optional<ChatThreadId> id, std::string type,
                       std::vector<int64_t> participants)
    : _connection(connection), _id(id), _type(std::move(type)), _participants(std::move(participants)) {
  if (_id) _ready.Resolve();
}

int ChatThread::GetUnreadMessages() const { return int(std::ranges::count(Messages(), false, &ChatMessage::Seen)); }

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
  _messages.Tell(MessageList(messages.begin(), messages.end()));
  if (!_id) {
    _id = ChatThreadId{copy.chatThreadId};
    _ready.Resolve();
  }
  _lastUpdated = copy.lastUpdate;
  OnUpdate(*this);
}

void ChatThread::RunWhenReady(const Action<>& action) {
  _ready.OnSettled([action](const std::exception_ptr&) { Guarded("a chat thread that is ready", action); });
}

Promise<> ChatThread::Start(const OptionalText& firstMessage, bool isSystem, bool findsExisting) {
  RequestStartNewChatThread request;
  request.message = firstMessage;
  request.system = isSystem;
  request.recipientUserIds = _participants;
  request.tryFindExistingThread = findsExisting;
  return Show(firstMessage, isSystem, _connection.queueExecutor.QueueRequest(request));
}

Promise<> ChatThread::Send(const std::string& text, bool isSystem) {
  if (!_id) return Start(text, isSystem, true);
  RequestSendMessageToThread request;
  request.chatThreadId = _id->LongId;
  request.message = text;
  request.system = isSystem;
  return Show(text, isSystem, _connection.queueExecutor.QueueRequest(request));
}

Promise<> ChatThread::Show(const OptionalText& text, bool isSystem, const Promise<CacheableChatThread>& answer) {
  const ChatMessage message(text.value_or(""), isSystem ? ChatMessage::System : _connection.queueExecutor.UserId);
  const auto written = _messages.Begin([message, isWritten = text.has_value()](MessageList& messages) {
    if (!isWritten) return;
    const int64_t last = messages.empty() ? 0 : messages.back().Timestamp;
    messages.push_back(message);
    messages.back().Timestamp = std::max(last, message.Timestamp);  // it stays below what the server has meanwhile
  });
  return answer
      .Then([self = shared_from_this(), written](const CacheableChatThread& told) {
        self->_messages.Accept(written);
        self->HandleRefresh(told);
      })
      .Catch([self = shared_from_this(), written](const std::exception& error) {
        self->_messages.Refuse(written);
        self->OnUpdate(*self);
        self->_connection.messageRefused(error);
      })
      .WithoutValue();
}

Promise<> ChatThread::MarkAsRead() {
  const MessageList& shown = Messages();
  const auto newest = std::ranges::find(shown.rbegin(), shown.rend(), false, &ChatMessage::Seen);
  if (!_id || newest == shown.rend()) return Promise<>::Resolved();
  RequestMarkThreadAsRead request;
  request.chatThreadId = _id->LongId;
  request.lastTimestamp = newest->Timestamp;
  const auto read = _messages.Begin([last = newest->Timestamp](MessageList& messages) {
    for (ChatMessage& message : messages)
      if (message.Timestamp <= last) message.Seen = true;  // what is on its way is news
  });
  if (const Copy stored = Stored(); stored && stored->messages) {
    for (ChatThreadMessage& message : *stored->messages) message.seenByRequestingUser = true;
    _connection.corvelCache.PutCacheEntry(stored);
  }
  OnUpdate(*this);
  return _connection.queueExecutor.QueueRequest(request)
      .Then([self = shared_from_this(), read](const Response&) { self->_messages.Accept(read); })
      .Catch([self = shared_from_this(), read](const std::exception&) { self->_messages.Refuse(read); })
      .WithoutValue();
}

}  // namespace vexmo::backend
