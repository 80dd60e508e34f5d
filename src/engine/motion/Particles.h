#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Sprite.h"
#include "engine/core/Range.h"
#include "engine/motion/Curve.h"

namespace vexmo {

// Confetti, sparks, a glittering trail: small pieces that start anywhere in its rectangle and fly by themselves.
class Particles : public Graphic {
 public:
  Particles() { _takesTouches = false; }

  void Play();  // its burst at once, then its stream
  void Stop();  // no new pieces; those that fly end by themselves
  bool IsPlaying() const { return _isEmitting || !_pieces.empty(); }

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
  void Draw(Painter& painter) override;
  Rect DrawnArea() const override;

  static constexpr auto Fields() {
    using P = Particles;
    return ExtendFields<Graphic>(
        Field("playing", &P::_playsByItself), Field("burst", &P::_burst), Field("rate", &P::_rate),
        Field("duration", &P::_duration), Field("sprites", &P::_sprites), Field("colours", &P::_colours),
        Field("size", &P::_size), Field("scale", &P::_scale), Field("life", &P::_life), Field("speed", &P::_speed),
        Field("direction", &P::_direction), Field("spin", &P::_spin), Field("tumble", &P::_tumble),
        Field("gravity", &P::_gravity), Field("drag", &P::_drag), Field("growth", &P::_growth),
        Field("fade", &P::_fade), Field("trail", &P::_isTrail));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("Play", &Particles::Play), Method("Stop", &Particles::Stop));
  }

 private:
  struct Piece {
    Vector2 place, speed;
    float age = 0, life = 1, scale = 1;
    float angle = 0, spin = 0;
    float roll = 0, tumble = 0;
    size_t sprite = 0;
    vexmo::Colour colour;
  };
  void Emit(int count);
  Vector2 SizeOf(size_t sprite) const;
  void AddPiece(const Piece& piece, const Matrix& toOwn, std::vector<Vertex>& vertices) const;

  bool _playsByItself = false;  // whenever it becomes active
  int _burst = 0;
  float _rate = 0;                  // pieces a second after the burst
  float _duration = 0;              // of the stream; 0: until it is stopped
  std::vector<SpriteRef> _sprites;  // none: plain pieces
  std::vector<vexmo::Colour> _colours;
  Vector2 _size = {16, 16};
  Range _scale = {1, 1};
  Range _life = {1, 1};         // seconds
  Range _speed = {0, 0};        // units a second
  Range _direction = {0, 360};  // degrees; 90 is up
  Range _spin = {0, 0};         // degrees a second
  Range _tumble = {0, 0};       // turns a second about its own length, as paper does
  Vector2 _gravity;             // units a second, each second
  float _drag = 0;              // the share of its speed that a piece would lose in a second
  Curve _growth;                // its size over its life, each from 0 to 1
  float _fade = 0.25f;          // the last share of its life, in which it vanishes
  bool _isTrail = false;        // pieces stay behind when the object moves

  std::vector<Piece> _pieces;
  bool _isEmitting = false;
  float _time = 0;
  float _due = 0;  // pieces of the stream that are still to come
};

}  // namespace vexmo
