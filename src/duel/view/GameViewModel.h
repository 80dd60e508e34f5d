#pragma once

#include <memory>
#include <string>

#include "duel/GameBehaviourType.h"
#include "engine/core/DateTime.h"
#include "engine/core/Function.h"
#include "ui/views/IViewModel.h"

namespace vexmo::duel {

class ClassicGameViewController;
class IRoundManager;
enum class GameType;

// The game that the duel's screen is opened with, and which it asks for all that differs between a duel and a quiz.
struct IGameViewModel : ui::IViewModel {
  duel::GameType GameType{};  // whose icon stands for it; a duel's by default
  DateTime StartTime;         // of a quiz

  virtual GameBehaviourType Type() const = 0;
  virtual bool IsValid() const = 0;
  virtual std::string ToString() const = 0;
  virtual const std::string& Id() const = 0;  // of the room or quiz
  virtual std::string GetTrackingValue() const = 0;

  virtual std::unique_ptr<IRoundManager> CreateRoundManager() = 0;  // throws when the game is gone
  virtual void GiveUp(ClassicGameViewController& screen) const = 0;
  virtual const char* GetAdPlacement(int nextRound, bool isStepCompleted) const = 0;  // none where no ad is due

  // What only a quiz has.
  virtual std::string GetCardPicture() const { return {}; }  // its address
  virtual void OnFinished(const ClassicGameViewController&) const {}
  virtual Action<> TopLists() const { return {}; }  // opens them

 protected:
  static void Confirm(const std::string& title, const std::string& text, const std::string& yes, const std::string& no,
                      Action<> confirmed);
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
  const std::string& Id() const override { return RoomId; }
  std::string GetTrackingValue() const override;

  std::unique_ptr<IRoundManager> CreateRoundManager() override;
  void GiveUp(ClassicGameViewController& screen) const override;
  const char* GetAdPlacement(int nextRound, bool isStepCompleted) const override;
};

}  // namespace vexmo::duel
