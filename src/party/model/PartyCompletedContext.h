#pragma once

#include <string>

#include "social/avatar/AvatarAnimationType.h"

namespace vexmo::party {

class PartyEventData;

// Chooses what the player is told after a round, by how far it moved them. There is one result at a time.
class PartyCompletedContext {
 public:
  enum class ContextType {
    None,
    FirstTimePlayed,
    ClimbedLow,
    ClimbedMedium,
    ClimbedHigh,
    ClimbedWow,
    NewRewardTier,
    AlmostTopThree,  // these three have their texts, but no rule chooses them
    JustRechedTopThree,
    TopThree,
    JustReachedFirstPosition,
    FirstPosition,
    CloseToNextReward,
    NoClimbButOk,
    Catastrophe
  };

  static void SetProgressionCountForNewPlayerCheck();                                             // before the round
  static void SetValues(int currentPosition, int previousPosition, const PartyEventData& event);  // after it; from 0

  static ContextType GetContextType();
  static std::string GetText();
  static int CurrentPosition();
  static int PositionsClimbed();
  static bool ShouldDoConfetti();
  static social::AvatarAnimationType GetAvatarAnimation();
};

}  // namespace vexmo::party
