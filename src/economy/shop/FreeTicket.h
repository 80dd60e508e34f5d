#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Owner.h"

namespace vexmo::ads {
class RewardedVideoUnitHandler;
}

namespace vexmo::economy {

// The shop's ticket for watching a video. It is paid here and not by its cell, which may be gone when the video ends.
class FreeTicket : public Owner {
 public:
  static FreeTicket& Instance();
  static ads::RewardedVideoUnitHandler& Videos();

  static TimeSpan CooldownLeft();  // by the device's clock
  static bool IsOnCooldown() { return CooldownLeft() > TimeSpan(); }
  static bool CanBeCollected();
  void TryShowVideo();

 private:
  void GetReward(const std::string&);
};

}  // namespace vexmo::economy
