/*
 * Finds the thread with one opponent, follows it and sends messages to it. Initialize takes a
 * thread that exists already; otherwise it listens for chat updates and searches again after each,
 * until a thread turns up or the first message starts one. Both ways end in TakeThread, which
 * stops the listening, stores the thread and passes its updates on through
 * OnChatThreadManagerUpdate.
 */
#include "social/chat/ChatThreadManager.h"

#include "backend/HubModules.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/chat/VexmoChatWrapper.h"

namespace vexmo::social {

using backend::ChatThread;

namespace {

void LogFailure(const std::exception& error) { Log::Warning("[ChatThreadManager] {}", error.what()); }

}  // namespace

void ChatThreadManager::Initialize(int64_t playerId, int64_t opponentId) {
  Log::Information("Initializing ChatThreadManager with users {0} & {1}", playerId, opponentId);
  _chatMethods = backend::FindModule<backend::ChatMethods>();
  _otherPlayerId = opponentId;
  if (const Thread found = FindThread()) return TakeThread(found);
  ListenForNewThread(true);
  Log::Information("    - No previous chat thread could be found, will wait for first message to be sent");
}

ChatThreadManager::Thread ChatThreadManager::FindThread() const {
  const auto* chats = VexmoChatWrapper::ChatMethodsV2();
  // Counts as nothing found, so Initialize goes on to listen and later updates search again.
  if (!chats) return nullptr;
  if (const Thread known = chats->FindMostRecentChatThread(_otherPlayerId)) return known;
  for (const Thread& thread : _chatMethods->GetChatThreadsWithUser(_otherPlayerId))
    if (!thread->Id()) return thread;  // started here, and on its way
  return nullptr;
}

// A thread that the opponent starts comes with a push, which refreshes no overview.
void ChatThreadManager::ListenForNewThread(bool listens) {
  // The exchange stores the new state and returns the old one, so a repeated call adds or removes
  // no handler twice.
  if (!_chatMethods || listens == std::exchange(_listeningForNewThread, listens)) return;
  if (listens) {
    Log::Information("Started listening for an OverviewRefresh");
    _chatMethods->OnOverviewRefresh.Add({this, &ChatThreadManager::OnOverviewRefresh});
    _chatMethods->OnIndvidualChatThreadUpdated.Add({this, &ChatThreadManager::OnAnyThreadUpdated});
  } else {
    Log::Information("Stopped listening for an OverviewRefresh");
    _chatMethods->OnOverviewRefresh.Remove({this, &ChatThreadManager::OnOverviewRefresh});
    _chatMethods->OnIndvidualChatThreadUpdated.Remove({this, &ChatThreadManager::OnAnyThreadUpdated});
  }
}

void ChatThreadManager::OnOverviewRefresh() {
  const Thread found = FindThread();
  if (!found) return;
  Log::Information("Just discovered a new chat thread with the current player");
  TakeThread(found);
}

void ChatThreadManager::SendChatMessage(const std::string& message) {
  if (_chatThread) {
    _chatThread->SendMessage(message).Catch(LogFailure);
    return;
  }
  Log::Information("Requesting a new chat thread, couldn't find an existing one");
  // Stops first, so that an update raised while the thread is being started cannot take that
  // thread before this call does, which would add the OnUpdate handler twice.
  ListenForNewThread(false);
  TakeThread(_chatMethods->StartNewChatThread({.Recipients = {_otherPlayerId},
                                               .FirstMessage = message,
                                               .TryFindExistingChatThread = true,
                                               .Type = ThreadType}));
}

void ChatThreadManager::TakeThread(const Thread& thread) {
  ListenForNewThread(false);
  // Stored before the log line and the update below, since ThreadId() and the listeners read it.
  _chatThread = thread;
  Log::Information("Got chat thread with thread ID: {0} (There are {1} messages)", ThreadId(),
                   thread->Messages().size());
  thread->OnUpdate.Add({this, &ChatThreadManager::OnThreadUpdated});
  if (!_chatMethods->IsAutomaticRefreshEnabled()) _chatMethods->ResumeAutomaticRefresh();
  // Announces the messages that the thread already has, without waiting for its next update.
  OnThreadUpdated(*thread);
}

void ChatThreadManager::OnThreadUpdated(const ChatThread& thread) {
  Log::Information("Thread {0} upated - unread count: {1}", ThreadId(), thread.GetUnreadMessages());
  OnChatThreadManagerUpdate();
}

void ChatThreadManager::MarkAsRead() {
  // The count is also 0 without a thread, so the lines below have one to work with.
  if (UnreadCount() == 0) return;
  _chatThread->MarkAsRead().Catch(LogFailure);
  _chatMethods->OnIndvidualChatThreadUpdated(_chatThread);  // for the badges
}

const Register<ChatThreadManager> registered;

}  // namespace vexmo::social
