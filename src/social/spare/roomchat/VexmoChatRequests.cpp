#include "social/spare/roomchat/VexmoChatRequests.h"

namespace vexmo::social::roomchat {

Promise<VexmoChatResponse> VexmoChatRequests::GetMessages(const std::string& roomId, const std::string& locale) {
  return _queue.QueueRequest(RequestVexmoGetChatMessages{{}, locale, roomId});
}

Promise<VexmoChatResponse> VexmoChatRequests::SendMessage(const std::string& roomId, const std::string& message,
                                                          const std::string& locale) {
  return _queue.QueueRequest(RequestVexmoSendChatMessage{{}, locale, roomId, message});
}

}  // namespace vexmo::social::roomchat
