/*
 * Carries the event and the display options to the leaderboard screen; the service builds one for
 * each showing, from options that its caller has filled in.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ui/views/IViewModel.h"

namespace vexmo::events {

class EventData;

struct LeaderboardOptions {
  bool BackButtonWillCloseEvent = false;  // else it leads to the meta
  bool AllowPlayFromLeaderboard = false;
  std::string RewardedVideoPlacementName;
  std::vector<std::string> PopupMessage;  // for the mascot to say
};

struct GameEventLeaderboardViewModel : ui::IViewModel, LeaderboardOptions {
  GameEventLeaderboardViewModel(std::shared_ptr<events::EventData> event, LeaderboardOptions options)
      : LeaderboardOptions(std::move(options)), EventData(std::move(event)) {}

  // The member has the same name as the class, which is why the type is written with its namespace
  // here and in the constructor.
  std::shared_ptr<events::EventData> EventData;
};

}  // namespace vexmo::events
