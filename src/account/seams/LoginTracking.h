#pragma once

#include <string>

#include "account/seams/Neighbour.h"

namespace vexmo::account {

// Counts how far new players come, and what they tap on the way.
class LoginTracking {
 public:
  virtual ~LoginTracking() = default;

  virtual void TrackAppOpen() {}
  virtual void TrackFunnelBegin(const std::string&, int /*variant*/, int /*step*/, bool /*overwrite*/) {}
  virtual void TrackFunnel(const std::string&, int /*step*/, int /*subStep*/) {}
  virtual void TrackStartupTime(const std::string& /*view*/, const std::string& /*status*/) {}
  virtual void TrackGuiShown(const std::string& /*view*/, const std::string& /*viewData*/) {}
  virtual void TrackGuiInteraction(const std::string& /*view*/, const std::string& /*element*/) {}
};

// The way from the first screen into the game, by what the player chose on the start screen.
constexpr const char* FirstTimeFunnel = "ftue";

inline LoginTracking& Tracking() { return Neighbour<LoginTracking>(); }

}  // namespace vexmo::account
