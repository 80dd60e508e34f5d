#pragma once

#include <map>

#include "backend/VantorMethods.h"
#include "backend/chat/ChatThread.h"
#include "connector/CachedRequestObservableHandler.h"

namespace vexmo::backend {

struct StartNewChatParameter {
  std::vector<int64_t> Recipients;
  connector::OptionalText FirstMessage = {};
  bool FirstMessageAsSystemMessage = false;
  bool TryFindExistingChatThread = false;  // of the same players
  std::string Type = {};
};

// The player's chats: those that the server knows, and those that were just started here.
class ChatMethods : public VantorMethods {
 public:
  using Thread = std::shared_ptr<ChatThread>;
  using Overview = connector::CacheableChatThreadOverviewList;

  Event<> OnOverviewRefresh;  // all threads that had changed are here
  Event<const Thread&> OnIndvidualChatThreadUpdated;
  Event<const std::exception&> OnMessageRefused;  // it is gone from its thread

  Promise<> RefreshAll();
  // One that is here already is given as it is.
  Promise<Thread> GetChatThread(ChatThreadId id);
  Thread StartNewChatThread(const StartNewChatParameter& parameter);

  std::vector<Thread> GetAllChatThreads() const;
  std::vector<Thread> GetChatThreadsWithUser(int64_t userId) const;
  int GetUnreadMessages(const connector::OptionalText& type = {}) const;  // of all types, unless one is named

  std::shared_ptr<Overview> GetCachedOverviewChatThreads() const;
  std::shared_ptr<connector::CacheableChatThread> GetCachedChatThread(int64_t id) const;
  void HandleNewOverview(const Overview& overview, bool doThreadCallbacks);
  Thread HandleGet(const connector::CacheableChatThread& copy);

  // Once somebody is logged in.
  bool IsAutomaticRefreshEnabled() const { return _observableHandler && !_observableHandler->IsPaused(); }
  void PauseAutomaticRefresh();
  void ResumeAutomaticRefresh();

  void OnLogin(const LoginResult& result) override;
  void Update() override;

  static constexpr auto Fields() {
    return FieldTable(Field("refreshAtLogin", &ChatMethods::_refreshAtLogin),
                      Field("automaticRefreshInterval", &ChatMethods::_automaticRefreshInterval));
  }

 private:
  using ObservableHandler = connector::CachedRequestObservableHandler<connector::RequestGetChatThread>;

  Thread MakeThread(std::optional<ChatThreadId> id, std::string type, std::vector<int64_t> participants);
  void Confirm(const ChatThread& started);
  Promise<Thread> Fetch(ChatThreadId id);
  std::optional<connector::RequestGetChatThread> MakeRequest(const connector::ObservablePath& path);
  std::shared_ptr<connector::CacheableChatThread> GetCachedCopy(const connector::ObservablePath& path);
  void OnThreadReceived(const connector::ObservablePath& path,
                        const std::shared_ptr<connector::CacheableChatThread>& copy);

  bool _refreshAtLogin = false;
  float _automaticRefreshInterval = 60;
  std::map<ChatThreadId, Thread> _chatThreads;
  std::vector<Thread> _predictedChatThreads;
  std::unique_ptr<ObservableHandler> _observableHandler;
};

}  // namespace vexmo::backend
