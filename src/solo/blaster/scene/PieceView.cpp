/*
 * Moves and bends the picture of one piece. A fall is worked out frame by frame from speed and
 * floor and moves the object, while bounces and shakes bend only the body inside it, so both can
 * go on at once. Pop and MergeInto clear the floor first, or the fall would go on under their
 * tweens, and MergeInto ends in Pop, which destroys the object.
 */
#include "solo/blaster/scene/PieceView.h"

#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"

namespace vexmo::solo {

using puzzle::Kind;

SpriteRef PieceView::SpriteOf(const puzzle::Piece& piece) {
  std::string name = fmt::format("Blaster/{}", NameOf(piece.kind));
  if (piece.kind == Kind::Pinwheel) name += fmt::format("-{}", NameOf(piece.colour));
  if (piece.strength > 1) name += "-strong";
  return Sprite::Named(name);
}

void PieceView::Promise(std::optional<Kind> bonus) {
  _mark->Object().SetActive(bonus.has_value());
  if (bonus) _mark->SetSprite(fmt::format("Blaster/mark-{}", NameOf(*bonus)));
}

// In short steps, or a long frame would lend it more speed than a bounce takes, and it would never rest.
void PieceView::Update() {
  // A frame of 1/30 second is taken in about four steps, and the loop stops early once a landing
  // clears the floor.
  constexpr float longestStep = 1 / 120.f;
  for (float left = float(Clock::DeltaTime()); _floor && left > 0; left -= longestStep)
    Fall(std::min(left, longestStep));
}

void PieceView::Fall(float seconds) {
  float& y = Transform().AnchoredPosition.y;
  _speed += _gravity * seconds;
  y -= _speed * seconds;
  if (y > *_floor) return;

  y = *_floor;
  // With a gravity of 2400 a landing at 300 bounces and one at 200 comes to rest. With a bounce of
  // 0.3 the 300 turns into -90, which is upwards.
  if (_speed > _gravity / 12) {
    _speed *= -_bounce;
    Straighten();
    Tween::Scale(_body->Object(), 1, 0.3).From(Vector2{1.08f, 0.86f}).Ease(Ease::OutBack);
  } else {
    _speed = 0;
    _floor.reset();
  }
}

void PieceView::Appear(double delay) {
  Tween::Scale(Object(), 1, 0.28).From(0).Delay(delay).Ease(Ease::OutBack.Overshooting(3));
}

void PieceView::Straighten() {
  Tween::StopAllOf(_body->Object());
  _body->Transform().Rotation = {};
  _body->Transform().Scale = {1, 1, 1};
}

void PieceView::Shake() {
  Straighten();
  Tween::PunchRotation(_body->Object(), 12, 0.35);
}

void PieceView::Pop() {
  _floor.reset();
  Tween::StopAllOf(Object());
  Tween::Scale(Object(), 0, 0.14).Ease(Ease::InBack.Overshooting(3)).OnComplete({this, [this] { Object().Destroy(); }});
}

void PieceView::MergeInto(Vector2 position) {
  _floor.reset();
  Object().MoveToFront();
  Tween::AnchoredPosition(Object(), position, 0.22).Ease(Ease::InBack).OnComplete({this, &PieceView::Pop});
}

const Register<PieceView> registered;

}  // namespace vexmo::solo
