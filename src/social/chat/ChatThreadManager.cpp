#include "social/chat/ChatThreadManager.h"

#include "backend/HubModules.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/chat/VexmoChatWrapper.h"

namespace vexmo::social {

using backend::ChatThread;

const RegisterComponent<ChatThreadManager> chatThreadManager("ChatThreadManager");

namespace {

constexpr double RetrySeconds = 2;

void LogFailure(const std::exception& error) { Log::Warning("[ChatThreadManager] {}", error.what()); }

void SendAll(ChatThread& thread, const std::vector<std::string>& messages) {
  for (const std::string& message : messages) thread.SendMessage(message).Catch(LogFailure);
}

}  // namespace

void ChatThreadManager::Initialize(int64_t playerId, int64_t opponentId) {
  Log::Information("Initializing ChatThreadManager with users {0} & {1}", playerId, opponentId);
  _chatMethods = backend::FindModule<backend::ChatMethods>();
  _otherPlayerId = opponentId;
  if (const Thread found = FindThread()) {
    Log::Information("Found a chat thread with ID: {0}", found->Id()->LongId);
    return Load(*found);
  }
  ListenForNewThread(true);
  Log::Information("    - No previous chat thread could be found, will wait for first message to be sent");
}

ChatThreadManager::Thread ChatThreadManager::FindThread() const {
  const auto* chats = VexmoChatWrapper::ChatMethodsV2();
  return chats ? chats->FindMostRecentChatThread(_otherPlayerId) : nullptr;
}

// A thread that the opponent starts comes with a push, which refreshes no overview.
void ChatThreadManager::ListenForNewThread(bool listens) {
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
  if (_state != State::Searching) return ListenForNewThread(false);
  const Thread found = FindThread();
  if (!found) return;
  Log::Information("Just discovered a new chat thread with the current player (thread: {0})", found->Id()->LongId);
  ListenForNewThread(false);
  Load(*found);
}

void ChatThreadManager::Load(const ChatThread& found) {
  _state = State::Loading;
  _chatMethods->GetChatThread(*found.Id())
      .Then(this, [this](const Thread& thread) { TakeThread(thread); })
      .Catch(this, [this](const std::exception& error) {
        LogFailure(error);
        _state = State::Searching;
        ListenForNewThread(true);
        CallAfter(RetrySeconds, [this] { OnOverviewRefresh(); });
      });
}

void ChatThreadManager::SendChatMessage(const std::string& message) {
  if (_state == State::Connected) return SendAll(*_chatThread, {message});
  if (_state == State::Searching && _pendingMessages.empty()) return StartThread(message);
  _pendingMessages.push_back(message);
}

void ChatThreadManager::StartThread(const std::string& firstMessage) {
  Log::Information("Requesting a new chat thread, couldn't find an existing one");
  _state = State::Creating;
  _pendingChatThread = _chatMethods->StartNewChatThread({.Recipients = {_otherPlayerId},
                                                         .FirstMessage = firstMessage,
                                                         .TryFindExistingChatThread = true,
                                                         .Type = ThreadType});
  _pendingChatThread->RunWhenReady({this, [this] { TakeThread(std::exchange(_pendingChatThread, nullptr)); }});
}

void ChatThreadManager::TakeThread(const Thread& thread) {
  Log::Information("Got chat thread with thread ID: {0} (There are {1} messages)", thread->Id()->LongId,
                   thread->Messages().size());
  if (_chatThread) _chatThread->OnUpdate.Remove({this, &ChatThreadManager::OnThreadUpdated});
  _chatThread = thread;
  _chatThread->OnUpdate.Add({this, &ChatThreadManager::OnThreadUpdated});
  _state = State::Connected;
  if (!_chatMethods->IsAutomaticRefreshEnabled()) _chatMethods->ResumeAutomaticRefresh();
  SendAll(*thread, std::exchange(_pendingMessages, {}));
  OnThreadUpdated(*thread);
}

void ChatThreadManager::OnThreadUpdated(const ChatThread& thread) {
  if (thread.Id() != _chatThread->Id()) return Log::Information("The chat thread being updated did not match!");
  const int unread = thread.GetUnreadMessages();
  Log::Information("Thread {0} upated - unread count: {1}", ThreadId(), unread);
  OnChatThreadManagerUpdate(std::span(thread.Messages()).last(size_t(unread)), ThreadId());
}

void ChatThreadManager::MarkAsRead() {
  if (UnreadCount() == 0) return;
  // An answer that was on its way may count the messages as unread once more, so the badges are told at the end.
  _chatThread->MarkAsRead()
      .Then([thread = _chatThread] { return thread->Refresh(); })
      .Then(_chatMethods, [chats = _chatMethods, thread = _chatThread] { chats->OnIndvidualChatThreadUpdated(thread); })
      .Catch(LogFailure);
}

// The player has seen the waiting messages leave the field, so they outlive the screen.
void ChatThreadManager::OnDestroy() {
  ListenForNewThread(false);
  if (_pendingMessages.empty()) return;
  if (const Thread thread = _pendingChatThread ? _pendingChatThread : FindThread()) SendAll(*thread, _pendingMessages);
}

}  // namespace vexmo::social
