#pragma once

#include <string>

#include "duel/GameBehaviourType.h"
#include "ui/views/IViewModel.h"

namespace vexmo::duel {

// What the duel's screen is opened with.
struct IGameViewModel : ui::IViewModel {
  virtual GameBehaviourType Type() const = 0;
  virtual bool IsValid() const = 0;
  virtual std::string ToString() const = 0;
};

struct ClassicDefaultGameViewModel : IGameViewModel {
  // Why a duel is opened, or an invitation sent.
  struct StartReasons {
    static constexpr const char* RandomOpponent = "random_opponent";
    static constexpr const char* AcceptInvite = "invite_accepted";
    static constexpr const char* Continue = "continue";
    static constexpr const char* InviteSent = "invite_friend";
    static constexpr const char* InviteSentDL = "invite_friend_dl";
    static constexpr const char* InviteRematch = "invite_rematch";
    static constexpr const char* InviteDormantFriendPopup = "invite_dormant_friend_popup";
    static constexpr const char* InviteDormantFriendSocialView = "invite_dormant_friend_social_view";
  };

  std::string StartSource;
  std::string RoomId;
  bool IsMatchmaking = false;  // looks for an opponent in place of opening a room

  ClassicDefaultGameViewModel(std::string startSource, std::string roomId, bool isMatchmaking = false);

  GameBehaviourType Type() const override { return GameBehaviourType::ClassicDefault; }
  bool IsValid() const override { return IsMatchmaking || !RoomId.empty(); }
  std::string ToString() const override;
};

}  // namespace vexmo::duel
