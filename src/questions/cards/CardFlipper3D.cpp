/*
 * Drives a flip from one share that runs from 0 to 1: Pose sets angle, depth and shade from it and
 * swaps the faces halfway. PrepareFlip has to come first, since it stores the callbacks that the
 * turn uses and sets Ready a moment later. Landing clears Ready before onComplete runs.
 */
#include "questions/cards/CardFlipper3D.h"

namespace vexmo::questions {

namespace {

constexpr float DeepestShade = 0.15f;

}  // namespace

void CardFlipper3D::PrepareFlip(Action<bool> setFrontActive, Action<bool> setBackActive, Action<bool> setShadowActive,
                                Action<> prepared) {
  _turn.Complete();
  _ready = false;
  _setFrontActive = std::move(setFrontActive);
  _setBackActive = std::move(setBackActive);
  _setShadowActive = std::move(setShadowActive);
  SetBackActive(false);
  CallAfter(0, [this, prepared] {
    _ready = true;
    prepared();
  });
}

void CardFlipper3D::DoFlipAnimation(float duration, Action<> onComplete) {
  _isTurnedOver = false;
  SetFrontActive(true);
  SetBackActive(false);
  _setShadowActive(false);
  const auto land = [this, onComplete] {
    _ready = false;
    onComplete();
  };
  _turn = Tween::Value(this, 0, 1, duration, &CardFlipper3D::Pose).Ease(Ease::Linear).OnComplete({this, land});
}

void CardFlipper3D::Pose(float share) {
  const bool isBack = share >= 0.5f;
  if (isBack && !std::exchange(_isTurnedOver, true)) {
    SetFrontActive(false);
    SetBackActive(true);
    _setShadowActive(true);
  }
  const float towardsEdge = 1 - std::abs(2 * share - 1);  // 1 when it stands on its edge
  // At 0.25 towardsEdge is 0.5 and the angle 90 * 0.125 = 11.25 degrees; at 0.75 it is -90 * 0.25
  // = -22.5. The jump from 90 to -90 falls where the card stands on its edge.
  const float degrees = isBack ? -90 * Ease::InQuad.At(towardsEdge) : 90 * Ease::InCubic.At(towardsEdge);
  Transform().Rotation.y = degrees;
  Vector3 place = Transform().LocalPosition();
  place.z = _depth * Ease::InQuad.At(towardsEdge);
  Transform().SetLocalPosition(place);
  _shade->SetAlpha(DeepestShade * Ease::InCubic.At(towardsEdge));
}

const Register<CardFlipper3D> registered;

}  // namespace vexmo::questions
