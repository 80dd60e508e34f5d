#pragma once

#include <span>

#include "backend/chat/ChatMethods.h"
#include "engine/objects/Component.h"

namespace vexmo::social {

// Connects the chat screen to the thread with its opponent: the one that is there, or one that the first message
// starts. What is written meanwhile waits, and goes out in order.
class ChatThreadManager : public Component {
 public:
  using Thread = backend::ChatMethods::Thread;

  Event<std::span<const backend::ChatMessage>, int64_t> OnChatThreadManagerUpdate;  // the unread ones, the thread's id

  void Initialize(int64_t playerId, int64_t opponentId);
  void SendChatMessage(const std::string& message);
  void MarkAsRead();

  const Thread& GetChatThread() const { return _chatThread; }  // none until it is connected
  int64_t ThreadId() const { return _chatThread ? _chatThread->Id()->LongId : 0; }
  int UnreadCount() const { return _chatThread ? _chatThread->GetUnreadMessages() : 0; }

  void OnDestroy() override;

 private:
  static constexpr const char* ThreadType = "direct";
  enum class State { Searching, Loading, Creating, Connected };

  Thread FindThread() const;
  void ListenForNewThread(bool listens);
  void OnOverviewRefresh();
  void OnAnyThreadUpdated(const Thread&) { OnOverviewRefresh(); }
  void Load(const backend::ChatThread& found);
  void StartThread(const std::string& firstMessage);
  void TakeThread(const Thread& thread);
  void OnThreadUpdated(const backend::ChatThread& thread);

  Ref<backend::ChatMethods> _chatMethods;
  State _state = State::Searching;
  Thread _chatThread;
  Thread _pendingChatThread;  // started here, and waiting for its id
  int64_t _otherPlayerId = 0;
  bool _listeningForNewThread = false;
  std::vector<std::string> _pendingMessages;
};

}  // namespace vexmo::social
