/*
 * Defines two scales for how far a duel has come: a finer one derived from its commands and
 * participants, and a coarser one parsed from the room's status text. Each scale has its own
 * CanBePlayed, and a duel is open for play only where a caller finds that both agree.
 */
#pragma once

#include <array>
#include <string_view>
#include <utility>

namespace vexmo::duel {

enum class ClassicGameStatusEnum {
  NotSet,
  Invite,  // sent or received, and not answered
  OnGoing,
  Finished,
  RandomUnstarted,  // no opponent yet, and no round played
  RandomWaiting,    // no opponent yet, and the first round played
  GiveUp,
  TimedOut,
  DeclinedInvite,  // or no opponent came in time
  BlockedInvite
};

// The names are written out by hand, so a new enumerator needs a row here too.
constexpr auto Enumerators(ClassicGameStatusEnum) {
  using enum ClassicGameStatusEnum;
  return std::to_array<std::pair<std::string_view, ClassicGameStatusEnum>>({{"NotSet", NotSet},
                                                                            {"Invite", Invite},
                                                                            {"OnGoing", OnGoing},
                                                                            {"Finished", Finished},
                                                                            {"RandomUnstarted", RandomUnstarted},
                                                                            {"RandomWaiting", RandomWaiting},
                                                                            {"GiveUp", GiveUp},
                                                                            {"TimedOut", TimedOut},
                                                                            {"DeclinedInvite", DeclinedInvite},
                                                                            {"BlockedInvite", BlockedInvite}});
}

struct ClassicGameStatus {
  // An unanswered invitation and a search without an opponent are playable; NotSet and the ended
  // states are not.
  static constexpr bool CanBePlayed(ClassicGameStatusEnum status) {
    using enum ClassicGameStatusEnum;
    return status == Invite || status == OnGoing || status == RandomUnstarted || status == RandomWaiting;
  }
};

enum class RoomStatusEnum { NotSet, Open, Closed, Finished };

struct RoomStatus {
  static RoomStatusEnum ToStatusEnum(std::string_view status);
  // Closed is still playable. NotSet, which unknown status text becomes, is not.
  static constexpr bool CanBePlayed(RoomStatusEnum status) {
    return status == RoomStatusEnum::Open || status == RoomStatusEnum::Closed;
  }
};

}  // namespace vexmo::duel
