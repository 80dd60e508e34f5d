#pragma once

#include "connector/Cacheable.h"

namespace vexmo::connector {

struct ChatThreadMessage {
  std::string message;
  int64_t senderUserId = 0;
  int64_t timestamp = 0;
  bool seenByRequestingUser = false;

  static constexpr auto Fields() {
    using R = ChatThreadMessage;
    return FieldTable(Field("message", &R::message), Field("senderUserId", &R::senderUserId),
                      Field("timestamp", &R::timestamp), Field("seenByRequestingUser", &R::seenByRequestingUser));
  }
};

struct CacheableChatThread : CachedResponse {
  int64_t chatThreadId = 0;
  int64_t lastUpdate = 0;  // the same stamp as the overview's lastUpdated
  std::string type;
  SingleOrArray<int64_t> members;
  SingleOrArray<ChatThreadMessage> messages;

  static std::string GetCachedIdentifier(int64_t chatThreadId) { return "chatThread_" + std::to_string(chatThreadId); }
  std::string CacheIdentifier() const { return GetCachedIdentifier(chatThreadId); }

  static constexpr auto Fields() {
    using R = CacheableChatThread;
    return ExtendFields<CachedResponse>(Field("chatThreadId", &R::chatThreadId), Field("lastUpdate", &R::lastUpdate),
                                        Field("type", &R::type), Field("members", &R::members),
                                        Field("messages", &R::messages));
  }
};

struct ChatThreadStripped {
  int64_t chatThreadId = 0;
  SingleOrArray<int64_t> threadMemberUserIds;
  std::string type;
  int64_t lastUpdated = 0;

  static constexpr auto Fields() {
    using R = ChatThreadStripped;
    return FieldTable(Field("chatThreadId", &R::chatThreadId), Field("threadMemberUserIds", &R::threadMemberUserIds),
                      Field("type", &R::type), Field("lastUpdated", &R::lastUpdated));
  }
};

struct CacheableChatThreadOverviewList : CachedResponse {
  SingleOrArray<ChatThreadStripped> chatThreadsStripped;

  static std::string GetCachedIdentifier() { return "myChatThreadsList"; }
  std::string CacheIdentifier() const { return GetCachedIdentifier(); }

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(
        Field("chatThreadsStripped", &CacheableChatThreadOverviewList::chatThreadsStripped));
  }
};

struct RequestAllMyChatThreads : CacheableRequest<CacheableChatThreadOverviewList> {
  static constexpr APIAttribute Attribute{
      .uri = "chatthread/getAllMyChatThreads",
      .description = "Fetch a cacheable list of all chat threads this user is member of",
      .queueId = "chatthread",
      .allowDuplicate = false};
};

struct RequestGetChatThread : CacheableRequest<CacheableChatThread> {
  int64_t chatThreadId = 0;

  static constexpr APIAttribute Attribute{.uri = "chatthread/getChatThread",
                                          .description = "Fetch a cacheable copy of a chat thread",
                                          .queueId = "chatthread",
                                          .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<CacheableRequest>(Field("chatThreadId", &RequestGetChatThread::chatThreadId));
  }
};

struct RequestStartNewChatThread : CacheableRequest<CacheableChatThread> {
  OptionalText message;
  std::vector<int64_t> recipientUserIds;
  bool tryFindExistingThread = false;
  bool system = false;

  static constexpr APIAttribute Attribute{.uri = "chatthread/startNewChatThread",
                                          .description = "Fetch a cacheable copy of a chat thread",
                                          .persisted = true,
                                          .queueId = "chatthread"};
  static constexpr auto Fields() {
    using R = RequestStartNewChatThread;
    return ExtendFields<CacheableRequest>(
        Field("message", &R::message), Field("recipientUserIds", &R::recipientUserIds),
        Field("tryFindExistingThread", &R::tryFindExistingThread), Field("system", &R::system));
  }
};

struct RequestSendMessageToThread : CacheableRequest<CacheableChatThread> {
  int64_t chatThreadId = 0;
  std::string message;
  bool system = false;

  static constexpr APIAttribute Attribute{.uri = "chatthread/sendMessageToThread",
                                          .description = "Send message to an existing thread",
                                          .persisted = true,
                                          .queueId = "chatthread"};
  static constexpr auto Fields() {
    using R = RequestSendMessageToThread;
    return ExtendFields<CacheableRequest>(Field("chatThreadId", &R::chatThreadId), Field("message", &R::message),
                                          Field("system", &R::system));
  }
};

struct RequestMarkThreadAsRead : Request<Response> {
  int64_t chatThreadId = 0;
  int64_t lastTimestamp = 0;  // of the last message that was seen; 0 for all

  static constexpr APIAttribute Attribute{.uri = "chatthread/markThreadAsRead",
                                          .description = "Marks a chat thread as read",
                                          .persisted = true,
                                          .queueId = "chatthread",
                                          .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("chatThreadId", &RequestMarkThreadAsRead::chatThreadId),
                                 Field("lastTimestamp", &RequestMarkThreadAsRead::lastTimestamp));
  }
};

}  // namespace vexmo::connector
