#pragma once

#include "engine/core/Event.h"
#include "solo/map/MapMessages.h"

namespace vexmo::solo {

// The way that the avatar on the map is to go.
class AvatarModel {
 public:
  explicit AvatarModel(std::vector<PositionData> positions) : _positions(std::move(positions)) {}

  Event<const std::vector<PositionData>&> PositionsChanged;

  const std::vector<PositionData>& Positions() const { return _positions; }
  void SetPositions(std::vector<PositionData> positions) { PositionsChanged(_positions = std::move(positions)); }

 private:
  std::vector<PositionData> _positions;
};

}  // namespace vexmo::solo
