/*
 * Compares two sets of duels section by section. Two lists match when they are equally long and
 * have the same RoomID and LastUpdated at each position, so a mere change of order counts as a
 * difference.
 */
#include "shell/home/ClassicGames.h"

namespace vexmo::shell {

bool ClassicGames::IsSameAs(const ClassicGames& other) const {
  return std::ranges::all_of(std::array{&ClassicGames::MyTurn, &ClassicGames::ReceivedInvites,
                                        &ClassicGames::SentInvites, &ClassicGames::TheirTurn, &ClassicGames::Completed},
                             [&](GameList ClassicGames::*section) {
                               return std::ranges::equal(
                                   this->*section, other.*section, [](const auto& one, const auto& another) {
                                     return one->RoomID == another->RoomID && one->LastUpdated == another->LastUpdated;
                                   });
                             });
}

}  // namespace vexmo::shell
