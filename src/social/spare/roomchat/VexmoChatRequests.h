#pragma once

#include "connector/QueueExecutor.h"
#include "social/spare/roomchat/VexmoChatResponse.h"

namespace vexmo::social::roomchat {

struct RequestVexmoGetChatMessages : connector::CacheableRequest<VexmoChatResponse> {
  std::string vexmoLocale;
  std::string roomId;

  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/getChatMessages",
                                                     .description = "Gets the messages for the provided room"};
  static constexpr auto Fields() {
    return ExtendFields<CacheableRequest>(Field("vexmoLocale", &RequestVexmoGetChatMessages::vexmoLocale),
                                          Field("roomId", &RequestVexmoGetChatMessages::roomId));
  }
};

struct RequestVexmoSendChatMessage : connector::CacheableRequest<VexmoChatResponse> {
  std::string vexmoLocale;
  std::string roomId;
  std::string message;

  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/sendChatMessages",
                                                     .description = "Sends the messages to the provided room"};
  static constexpr auto Fields() {
    return ExtendFields<CacheableRequest>(Field("vexmoLocale", &RequestVexmoSendChatMessage::vexmoLocale),
                                          Field("roomId", &RequestVexmoSendChatMessage::roomId),
                                          Field("message", &RequestVexmoSendChatMessage::message));
  }
};

// The chat of a room. Duels chat in threads instead.
class VexmoChatRequests {
 public:
  explicit VexmoChatRequests(connector::QueueExecutor& queue) : _queue(queue) {}

  Promise<VexmoChatResponse> GetMessages(const std::string& roomId, const std::string& locale);
  Promise<VexmoChatResponse> SendMessage(const std::string& roomId, const std::string& message,
                                         const std::string& locale);

 private:
  connector::QueueExecutor& _queue;
};

}  // namespace vexmo::social::roomchat
