#pragma once

#include "engine/objects/ComponentClass.h"
#include "solo/map/avatar/AvatarController.h"

namespace vexmo::solo {

// Jumps from node to node, and reports each arrival.
class AvatarView : public Component {
 public:
  void Init(AvatarController& controller, AvatarModel& model);  // ends a walk that is under way
  void SetPosition(Vector3 position) { Transform().SetPosition(position); }
  void AnimateMove(const std::vector<PositionData>& positions);  // not while it walks
  void StopWalk();

  static constexpr auto Fields() {
    using V = AvatarView;
    return FieldTable(Field("jumpStrength", &V::_jumpStrength), Field("jumpLength", &V::_jumpLength),
                      Field("jumpDelay", &V::_jumpDelay));
  }

 private:
  Routine Move(std::vector<PositionData> positions);

  float _jumpStrength = 135;
  float _jumpLength = 1;
  float _jumpDelay = 0.5f;
  Ref<AvatarController> _controller;
  RoutineHandle _walk;
};

}  // namespace vexmo::solo
