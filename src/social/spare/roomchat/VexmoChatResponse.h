#pragma once

#include "connector/Cacheable.h"
#include "engine/core/DateTime.h"

namespace vexmo::social::roomchat {

struct ChatMessage {
  int64_t from = 0;
  int64_t to = 0;
  std::string id;
  std::string message;
  DateTime messageTime;  // UTC

  static std::string GetChatMessageId(const std::string& gameId, int messageIndex);
  std::string GetGameId() const { return id.substr(0, id.find('|')); }
  TimeSpan GetElapsedTime() const;

  static constexpr auto Fields() {
    using M = ChatMessage;
    return FieldTable(Field("from", &M::from), Field("to", &M::to), Field("id", &M::id), Field("message", &M::message),
                      Field("messageTime", &M::messageTime));
  }
};

struct ChatData {
  std::string ChatId;
  std::vector<ChatMessage> Messages;
};

struct VexmoChatResponse : connector::CachedResponse {
  std::string chatId;
  std::string roomId;
  int64_t userId = 0;
  SingleOrArray<ChatMessage> messages;

  std::string CacheIdentifier() const;
  std::string TryGetGameId() const;  // empty without messages

  static constexpr auto Fields() {
    using R = VexmoChatResponse;
    return ExtendFields<CachedResponse>(Field("chatId", &R::chatId), Field("roomId", &R::roomId),
                                        Field("userId", &R::userId), Field("messages", &R::messages));
  }
};

}  // namespace vexmo::social::roomchat
