#pragma once

#include "backend/chat/ChatMethods.h"
#include "engine/objects/Component.h"

namespace vexmo::social {

// Connects the chat screen to the thread with its opponent: the one that is there, or one that the first message
// starts.
class ChatThreadManager : public Component {
 public:
  using Thread = backend::ChatMethods::Thread;

  Event<> OnChatThreadManagerUpdate;

  void Initialize(int64_t playerId, int64_t opponentId);
  void SendChatMessage(const std::string& message);
  void MarkAsRead();

  const Thread& GetChatThread() const { return _chatThread; }  // none before the first message
  int64_t ThreadId() const { return _chatThread && _chatThread->Id() ? _chatThread->Id()->LongId : 0; }
  int UnreadCount() const { return _chatThread ? _chatThread->GetUnreadMessages() : 0; }

  void OnDestroy() override { ListenForNewThread(false); }

 private:
  static constexpr const char* ThreadType = "direct";

  Thread FindThread() const;
  void ListenForNewThread(bool listens);
  void OnOverviewRefresh();
  void OnAnyThreadUpdated(const Thread&) { OnOverviewRefresh(); }
  void TakeThread(const Thread& thread);
  void OnThreadUpdated(const backend::ChatThread& thread);

  Ref<backend::ChatMethods> _chatMethods;
  Thread _chatThread;
  int64_t _otherPlayerId = 0;
  bool _listeningForNewThread = false;
};

}  // namespace vexmo::social
