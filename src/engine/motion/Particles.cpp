/*
 * Simulates and draws short-lived pieces that all live in one list, _pieces. Play resets the
 * stream's counters and lets Emit add the burst. From then on Update moves, ages and removes
 * pieces before it asks Emit for the stream's next ones, so these are first drawn at age 0. Draw
 * and DrawnArea only read the list, and both bring the pieces of a trail back from world space
 * into the object's own.
 */
#include "engine/motion/Particles.h"

#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/objects/Register.h"

namespace vexmo {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;

Vector2 Towards(float degrees, float length) {
  return {std::cos(degrees * Turn / 360) * length, std::sin(degrees * Turn / 360) * length};
}

}  // namespace

void Particles::OnEnable() {
  if (_playsByItself) Play();
}

void Particles::OnDisable() {
  _pieces.clear();
  _isEmitting = false;
}

void Particles::Play() {
  _isEmitting = true;
  // Pieces still in flight are kept, so a second Play adds its burst to them and begins the
  // duration anew.
  _time = _due = 0;
  Emit(_burst);
}

void Particles::Stop() { _isEmitting = false; }

void Particles::Emit(int count) {
  const Rect area = Transform().Rect();
  const Matrix world = Transform().WorldMatrix();
  for (int i = 0; i < count; ++i) {
    Piece piece;
    piece.place = area.Min() + area.Size() * Vector2{Random::Between(0, 1), Random::Between(0, 1)};
    piece.speed = Towards(_direction.Pick(), _speed.Pick());
    // Only the place goes into world space. The speed stays as picked, so the direction and
    // gravity of a trail follow the world's axes even when the object is turned.
    if (_isTrail) piece.place = world * piece.place;
    piece.life = _life.Pick();
    piece.scale = _scale.Pick();
    piece.angle = _spin.low == _spin.high ? 0 : Random::Between(0, 360);
    piece.spin = _spin.Pick();
    piece.tumble = _tumble.Pick();
    piece.roll = piece.tumble == 0 ? 0 : Random::Between(0, 1);
    piece.sprite = _sprites.empty() ? 0 : size_t(Random::Whole(int(_sprites.size())));
    if (!_colours.empty()) piece.colour = Random::Choice(_colours);
    _pieces.push_back(piece);
  }
}

void Particles::Update() {
  // What is left after one second is raised to the power of the time passed, so slowing does not
  // depend on the frame rate: a drag of 0.5 halves the speed in a second, in one frame or in
  // sixty. A drag above 1 would make the base negative, hence the min.
  const float passed = float(Clock::DeltaTime()), kept = std::pow(1 - std::min(_drag, 1.f), passed);
  for (Piece& piece : _pieces) {
    piece.age += passed;
    piece.speed = (piece.speed + _gravity * passed) * kept;
    piece.place += piece.speed * passed;
    piece.angle += piece.spin * passed;
    piece.roll += piece.tumble * passed;
  }
  std::erase_if(_pieces, [](const Piece& piece) { return piece.age >= piece.life; });

  if (!_isEmitting) return;
  // A frame can last a night, when the computer sleeps: most of what was due in it would have vanished again.
  const float left = _duration > 0 ? _duration - _time : passed;
  // Fractions are carried over: at a rate of 30 and 60 frames a second, 0.5 is due each frame, so
  // Emit gets 0, then 1. With a duration, the last frame counts only up to its end.
  _due += _rate * std::min({passed, left, std::max(_life.low, _life.high)});
  _time += passed;
  Emit(int(_due));
  _due -= std::floor(_due);
  if (_rate <= 0 || (_duration > 0 && _time >= _duration)) Stop();
}

// A sprite fits into the size of the pieces and keeps its shape.
Vector2 Particles::SizeOf(size_t sprite) const {
  if (_sprites.empty()) return _size;
  const Vector2 own = _sprites[sprite]->Size();
  // The smaller ratio makes both sides fit: a sprite of 64 x 32 in a size of 16 x 16 is scaled by
  // 0.25 to 16 x 8.
  return own * std::min(_size.x / own.x, _size.y / own.y);
}

void Particles::AddPiece(const Piece& piece, const Matrix& toOwn, std::vector<Vertex>& vertices) const {
  const float share = piece.age / piece.life;
  const float scale = piece.scale * (_growth.keys.empty() ? 1 : _growth.At(share));
  // Foreshortens the height: at a roll of 0.25 the piece is edge-on and has none, at 0.5 it is -1
  // and the picture stands on its head.
  const float flat = std::cos(piece.roll * Turn);
  const Vector2 half = SizeOf(piece.sprite) * (scale / 2);
  const Vector2 along = Towards(piece.angle, half.x), up = Towards(piece.angle + 90, half.y * flat);
  vexmo::Colour colour = piece.colour * _colour;
  // With a fade of 0.25, a share of 0.9 leaves 0.1 / 0.25 = 0.4 of the alpha. A fade of 0 is not
  // divided by, since Update removes a piece before its share can exceed 1.
  if (share > 1 - _fade) colour.a *= (1 - share) / _fade;
  const float light = 0.8f + 0.2f * std::abs(flat);  // what is turned away from the eye is darker
  colour = colour * vexmo::Colour{light, light, light, 1};
  const Vector2 corners[] = {piece.place - along + up, piece.place + along + up, piece.place + along - up,
                             piece.place - along - up};
  const Vector2 shares[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  for (int i = 0; i < 4; ++i) vertices.push_back({toOwn * corners[i], colour, shares[i]});
}

void Particles::Draw(Painter& painter) {
  const Matrix toOwn = _isTrail ? Transform().WorldMatrix().Inverse() : Matrix{};
  // One mesh for each sprite, as DrawMesh takes a single picture. Without sprites the loop still
  // runs once, for plain pieces.
  for (size_t sprite = 0; sprite < std::max<size_t>(1, _sprites.size()); ++sprite) {
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    for (const Piece& piece : _pieces) {
      if (piece.sprite != sprite) continue;
      const int first = int(vertices.size());
      AddPiece(piece, toOwn, vertices);
      for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
    }
    if (vertices.empty()) continue;
    const Vector2 pixels = SizeOf(sprite) * (std::max(_scale.low, _scale.high) * painter.Density());
    const TextureRef picture =
        _sprites.empty() ? nullptr : _sprites[sprite]->Picture(int(std::ceil(pixels.x)), int(std::ceil(pixels.y)));
    DrawMesh(painter, picture.get(), vertices, indices);
  }
}

Rect Particles::DrawnArea() const {
  if (_pieces.empty()) return {};
  const Matrix toOwn = _isTrail ? Transform().WorldMatrix().Inverse() : Matrix{};
  Vector2 min = toOwn * _pieces.front().place, max = min;
  for (const Piece& piece : _pieces) {
    const Vector2 place = toOwn * piece.place;
    min = {std::min(min.x, place.x), std::min(min.y, place.y)};
    max = {std::max(max.x, place.x), std::max(max.y, place.y)};
  }
  // Only centres were measured. The margin is a whole diagonal, twice what an unrotated or rotated
  // piece reaches, so growth up to 2 still fits: 22.6 for 16 x 16, where 11.3 is needed.
  const float edge = _size.Length() * std::max(_scale.low, _scale.high);
  return {min.x - edge, min.y - edge, max.x - min.x + 2 * edge, max.y - min.y + 2 * edge};
}

const Register<Particles> registered;

}  // namespace vexmo
