#pragma once

#include "backend/chat/ChatMethods.h"

namespace vexmo::social {

// The hub's chat threads, seen as one conversation with each opponent.
class VexmoChatMethodsV2 : public backend::VantorMethods {
 public:
  using ChatMessages = std::vector<backend::ChatMessage>;

  // Of all threads with this player, the oldest first.
  ChatMessages Messages(int64_t otherPlayerId) const;
  void ReadMessages(int64_t otherPlayerId, ChatMessages& messages) const;  // the same, in memory that is there already
  // The one to write in; none while the server knows of none.
  backend::ChatMethods::Thread FindMostRecentChatThread(int64_t otherPlayerId) const;

  int GetUnreadMessagesCount(const std::string& roomId) const;
  int GetUnreadMessagesCount(int64_t opponentId) const;

  std::string& Draft(int64_t otherPlayerId) { return _drafts[otherPlayerId]; }  // typed and not sent yet

  void TryRefreshAfterResume();

  void Init(const backend::VantorMethodsParams& params) override;
  void OnLogin(const backend::LoginResult&) override { ListenToResume(); }  // a logout drops all who listen
  void OnLogout(bool) override { _drafts.clear(); }

 private:
  std::vector<backend::ChatMethods::Thread> ThreadsWith(int64_t otherPlayerId) const;
  void ListenToResume();
  void NoteRefresh();
  void ReportRefusal(const std::exception& error);

  Ref<backend::ChatMethods> _chatMethods;
  std::map<int64_t, std::string> _drafts;
  double _lastRefresh = 0;  // on the steady clock
};

}  // namespace vexmo::social
