/*
 * Shows blasts and broken pieces with short-lived copies of template objects. Shatter and Show
 * choose the effect, Launch and Spread animate it, and both get their copies from Place, which
 * also arranges their removal. Colours are looked up by the name of a kind.
 */
#include "solo/blaster/scene/BlastEffects.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Template.h"
#include "solo/blaster/puzzle/Level.h"
#include "solo/blaster/scene/PuzzleSounds.h"

namespace vexmo::solo {

GameObject& BlastEffects::Place(const GameObject& effect, Vector2 position, double seconds) {
  GameObject& copy = Instantiate(effect, &Object());
  copy.Transform.AnchoredPosition = position;
  DelayedCall::After(seconds, {&copy, &GameObject::Destroy}, TimeKind::Game);
  return copy;
}

void BlastEffects::Shatter(puzzle::Kind kind, Vector2 position) {
  // A kind without an entry gets no shards. Show is stricter: its lookups throw if the bomb's or a
  // block's colour is missing.
  if (const auto colour = _colours.find(std::string(NameOf(kind))); colour != _colours.end())
    Place(*_shards, position, 0.8).GetComponent<Particles>()->SetColour(colour->second);
}

void BlastEffects::Show(const puzzle::Blast& blast, Vector2 position, float cellSize, float beatSeconds) {
  using enum puzzle::Blast::Shape;
  constexpr float cells = puzzle::Level::LongestSide + 3;  // out of sight
  switch (blast.shape) {
    case Row:
    case Column:
      // One rocket for each direction. Its angle is 0 or 180 degrees along a row, 90 or 270 along
      // a column.
      for (const float side : {-1.f, 1.f})
        Launch(position, (blast.shape == Row ? Vector2{side, 0} : Vector2{0, side}) * (cells * cellSize),
               (blast.shape == Row ? 90 : 180) - 90 * side, cells * beatSeconds);
      return PlayPuzzleSound("BlasterRocket");
    case Square:
      // The ring goes half a cell beyond the square on each side: 4 cells wide for reach 1.
      Spread(position, cellSize * float(2 * blast.reach + 2), _colours.at("bomb"));
      // A second bomb may come in the middle of a shake; without the reset its own would start
      // from a displaced position.
      Tween::StopAllOf(*_shaken);
      _shaken->Transform.AnchoredPosition = {};
      Tween::PunchPosition(*_shaken, {8, -22}, 0.35, {.vibrato = 18});
      return PlayPuzzleSound("BlasterBomb", blast.reach == 0 ? 1.6f : 1);
    case Colour:
      Spread(position, cellSize * cells, _colours.at(std::string(NameOf(blast.colour))));
      return PlayPuzzleSound("BlasterPinwheel");
  }
}

void BlastEffects::Launch(Vector2 position, Vector2 way, float degrees, double seconds) {
  GameObject& rocket = Place(*_rocket, position, seconds + 0.4);
  rocket.Transform.Rotation.z = degrees;
  // Twice the way in twice the time keeps the speed at one cell a beat, level with the hits. At
  // 0.035 seconds a beat the rocket is removed after 0.82 seconds, just before the flight would
  // end at 0.84.
  Tween::AnchoredPosition(rocket, position + way * 2, seconds * 2).Ease(Ease::Linear);
}

void BlastEffects::Spread(Vector2 position, float width, const vexmo::Colour& colour) {
  constexpr double seconds = 0.45;
  GameObject& ring = Place(*_ring, position, seconds);
  ring.GetComponent<Graphic>()->SetColour(colour);
  // The scale is relative to the ring's own size: a ring 200 wide that has to reach 400 grows to
  // 2.
  Tween::Scale(ring, width / ring.Transform.Size().x, seconds).From(0.1f).Ease(Ease::OutCubic);
  Tween::Alpha(*ring.GetComponent<Graphic>(), 0, seconds).Ease(Ease::InQuad);
}

const Register<BlastEffects> registered;

}  // namespace vexmo::solo
