#pragma once

#include "solo/map/avatar/AvatarModel.h"

namespace vexmo::solo {

// Connects the avatar with the bus for as long as it lives.
class AvatarController : public Owner {
 public:
  explicit AvatarController(AvatarModel& model);

  void PositionIndexReached(Vector3 position, int index, AvatarPositionReachedMessage::State state) const;

 private:
  void UpdatePosition(const AvatarPositionMessage& message) { _model.SetPositions(message.Positions); }

  AvatarModel& _model;
};

}  // namespace vexmo::solo
