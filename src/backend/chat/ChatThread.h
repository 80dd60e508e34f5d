#pragma once

#include <memory>

#include "connector/CorvelCache.h"
#include "connector/QueueExecutor.h"
#include "connector/records/Chat.h"
#include "services/caching/Predicted.h"

namespace vexmo::backend {

struct ChatThreadId {
  int64_t LongId = 0;

  friend auto operator<=>(const ChatThreadId&, const ChatThreadId&) = default;
};

struct ChatMessage {
  static constexpr int64_t System = -1;  // the sender of what nobody wrote

  std::string Message;
  int64_t SenderUserId = 0;
  int64_t Timestamp = 0;  // milliseconds
  bool Seen = true;

  ChatMessage(std::string message, int64_t senderUserId);  // written here and now
  explicit ChatMessage(const connector::ChatThreadMessage& message);
};

// What some players write to each other. One that was started here is there at once, and has an id when the server
// knows it; until then each of its messages asks for the thread of these players.
class ChatThread : public Owner, public std::enable_shared_from_this<ChatThread> {
 public:
  using Copy = std::shared_ptr<connector::CacheableChatThread>;  // the server's
  // What a thread needs of its module.
  struct Connection {
    connector::QueueExecutor& queueExecutor;
    connector::CorvelCache& corvelCache;
    Event<const std::exception&>& messageRefused;
  };

  ChatThread(const Connection& connection, std::optional<ChatThreadId> id, std::string type,
             std::vector<int64_t> participants);

  Event<const ChatThread&> OnUpdate;

  const std::optional<ChatThreadId>& Id() const { return _id; }
  const std::string& Type() const { return _type; }
  const std::vector<int64_t>& Participants() const { return _participants; }
  const std::vector<ChatMessage>& Messages() const { return *_messages.Current(); }  // until they change
  int64_t LastUpdated() const { return _lastUpdated; }
  int GetUnreadMessages() const;

  Promise<> Refresh();
  // Shown at once, and taken back when the server refuses it.
  Promise<> SendMessage(const std::string& text) { return Send(text, false); }
  Promise<> SendSystemMessage(const std::string& text) { return Send(text, true); }
  Promise<> MarkAsRead();
  void RunWhenReady(const Action<>& action);

  Promise<> Start(const connector::OptionalText& firstMessage, bool isSystem, bool findsExisting);
  void HandleRefresh(const connector::CacheableChatThread& answer);
  void Update(const connector::CacheableChatThread& copy);

  // The answer, or the stored copy that it stands for. Throws when there is none.
  template <class T>
  static std::shared_ptr<T> Current(connector::CorvelCache& cache, const T& answer) {
    auto current = cache.DoCache(std::make_shared<T>(answer));
    if (!current) throw std::runtime_error("the chat that the server means isn't stored here");
    return current;
  }

 private:
  using MessageList = std::vector<ChatMessage>;

  Promise<> Send(const std::string& text, bool isSystem);
  Promise<> Show(const connector::OptionalText& text, bool isSystem,
                 const Promise<connector::CacheableChatThread>& answer);
  Copy Stored() const;

  Connection _connection;
  std::optional<ChatThreadId> _id;
  std::string _type;
  std::vector<int64_t> _participants;
  services::Predicted<MessageList> _messages;
  int64_t _lastUpdated = 0;
  Promise<> _ready{"chat thread"};
};

}  // namespace vexmo::backend
