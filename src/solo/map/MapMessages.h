#pragma once

#include "economy/currency/Buy.h"
#include "engine/core/Geometry.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::solo {

// The map, its bar and its avatar know each other only by these.

struct PlaySingleModeMessage : services::IBroadcasterMessage {
  bool IsVideoEntry = false;
  economy::Offer Entry;         // otherwise
  Action<> SuccessfulCallback;  // once the entry is paid
};

struct LeaveSingleModeMessage : services::IBroadcasterMessage {};

// Each time the map has been shown.
struct SinglePlayerEnterChapterMessage : services::IBroadcasterMessage {};

struct PositionData {
  Vector3 WorldPosition;
  int Index = 0;  // of the node; one beyond the last when the chapter is finished
};

struct AvatarPositionMessage : services::IBroadcasterMessage {
  std::vector<PositionData> Positions;
};

struct AvatarPositionReachedMessage : services::IBroadcasterMessage {
  enum class State { Initial, Completed, Last };  // the node it sets off from, one on the way, the one it stays on

  int Index = 0;
  State PositionState = State::Initial;
  Vector3 Position;
};

}  // namespace vexmo::solo
