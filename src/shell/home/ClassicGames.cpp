#include "shell/home/ClassicGames.h"

#include "social/chat/VexmoChatWrapper.h"

namespace vexmo::shell {

bool ClassicGames::IsSameAs(const ClassicGames& other) const {
  return CanClear == other.CanClear &&
         std::ranges::all_of(std::array{&ClassicGames::MyTurn, &ClassicGames::ReceivedInvites,
                                        &ClassicGames::SentInvites, &ClassicGames::TheirTurn, &ClassicGames::Completed},
                             [&](GameList ClassicGames::*section) {
                               return std::ranges::equal(
                                   this->*section, other.*section, [](const auto& one, const auto& another) {
                                     return one->RoomID == another->RoomID && one->LastUpdated == another->LastUpdated;
                                   });
                             });
}

int UnreadMessagesOn(const duel::HomeViewGameData& game) {
  using social::VexmoChatWrapper;
  const auto& opponent = game.OpponentUser;
  if (!opponent || !game.CountsUnread) return 0;
  const int unread = VexmoChatWrapper::GetUnreadMessagesCount(opponent->userId);
  return unread > 0 && VexmoChatWrapper::ChatIsEnabled(game.GameStatus, opponent) ? unread : 0;
}

}  // namespace vexmo::shell
