/*
 * Walks the avatar along the positions that the model announces, and reports the start and each
 * arrival through the controller.
 */
#include "solo/map/avatar/AvatarView.h"

#include "engine/motion/Tween.h"
#include "services/audio/GameSounds.h"

namespace vexmo::solo {

using State = AvatarPositionReachedMessage::State;

constexpr float SamePlace = 0.5f;

void AvatarView::Init(AvatarController& controller, AvatarModel& model) {
  // An old walk would go on towards the nodes of the former chapter.
  StopWalk();
  _controller = controller;
  model.PositionsChanged.Add({this, &AvatarView::AnimateMove});
  SetPosition(model.Positions().at(0).WorldPosition);
}

void AvatarView::AnimateMove(const std::vector<PositionData>& positions) {
  // A way that comes during a walk is dropped, not queued.
  if (!positions.empty() && !_walk.IsRunning()) _walk = StartRoutine(Move(positions));
}

void AvatarView::StopWalk() {
  _walk.Stop();
  // The jump is a tween on the object, so it is stopped as well as the routine.
  Tween::StopAllOf(Object());
}

Routine AvatarView::Move(std::vector<PositionData> positions) {
  co_await NextFrame();
  // A walk that begins with node 5 sets off from node 4; the start is never below 0.
  _controller->PositionIndexReached(positions.front().WorldPosition, std::max(positions.front().Index - 1, 0),
                                    State::Initial);
  for (const PositionData& next : positions) {
    co_await Seconds{_jumpDelay};
    // The step beyond the last node has the same place, so it is reported without a jump.
    if (Vector2(next.WorldPosition - Transform().Position()).Length() > SamePlace) {
      services::GameSounds::PlayAvatarJump();
      co_await Tween::Jump(Object(), next.WorldPosition, _jumpStrength, _jumpLength).Ease(Ease::InOutSine);
      SetPosition(next.WorldPosition);
    }
    _controller->PositionIndexReached(next.WorldPosition, next.Index,
                                      &next == &positions.back() ? State::Last : State::Completed);
  }
}

const Register<AvatarView> registered;

}  // namespace vexmo::solo
