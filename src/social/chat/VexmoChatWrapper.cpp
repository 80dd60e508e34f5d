/*
 * Decides whether the local player may chat with an opponent, and passes questions about unread
 * messages on to the chat module. It keeps no state and looks the modules up at each call, so the
 * counts are 0 while there is no chat module. ChatIsEnabled runs through the reasons to refuse and
 * lets the state of the game decide last.
 */
#include "social/chat/VexmoChatWrapper.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "duel/room/ClassicGameStatus.h"
#include "economy/levels/UnlockManager.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::social {

using economy::UnlockManager;

VexmoChatMethodsV2* VexmoChatWrapper::ChatMethodsV2() { return backend::FindModule<VexmoChatMethodsV2>(); }

VexmoFriendMethods* VexmoChatWrapper::FriendMethods() { return backend::FindModule<VexmoFriendMethods>(); }

account::VexmoPublicUserState& VexmoChatWrapper::PublicUserState() { return account::PublicState().PublicUserState(); }

bool VexmoChatWrapper::ChatIsLocked() { return !UnlockManager::IsFeatureUnlocked(FeatureName); }

bool VexmoChatWrapper::ChatIsEnabled(duel::ClassicGameStatusEnum gameStatus, std::optional<VexmoUser> opponentUser) {
  constexpr int64_t nobody = -1;
  if (!PublicUserState().chatEnabled) return false;
  // The test for a missing opponent has to stay first, since what follows it reads the user.
  if (!opponentUser || ChatIsLocked() || opponentUser->userId == nobody) return false;
  if (account::VexmoUserExtensions::IsRemoved(opponentUser->username.value_or(""))) return false;
  if (const auto* friends = FriendMethods(); friends && friends->UserIsBlocked(*opponentUser)) return false;
  // Chat has to be switched on and unlocked on both sides. The opponent's side is checked only if
  // their public state came with the user.
  if (opponentUser->publicUserState) {
    const auto& state = *opponentUser->publicUserState->GetUserState();
    if (!state.chatEnabled || !UnlockManager::IsFeatureUnlocked(FeatureName, state)) return false;
  }
  using enum duel::ClassicGameStatusEnum;
  // A game in another state has no chat, even if both players could use it.
  return gameStatus == OnGoing || gameStatus == Finished || gameStatus == GiveUp || gameStatus == TimedOut;
}

int VexmoChatWrapper::GetUnreadMessagesCount(const std::string& roomId) {
  const auto* chats = ChatMethodsV2();
  return chats ? chats->GetUnreadMessagesCount(roomId) : 0;
}

int VexmoChatWrapper::GetUnreadMessagesCount(int64_t opponentId) {
  const auto* chats = ChatMethodsV2();
  return chats ? chats->GetUnreadMessagesCount(opponentId) : 0;
}

}  // namespace vexmo::social
