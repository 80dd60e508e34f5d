#pragma once

#include "engine/motion/Particles.h"
#include "solo/blaster/puzzle/Turn.h"

namespace vexmo::solo {

// What flies over the board: shards, rockets, rings. Positions are the board's.
class BlastEffects : public Component {
 public:
  void Shatter(puzzle::Kind kind, Vector2 position);
  void Show(const puzzle::Blast& blast, Vector2 position, float cellSize, float beatSeconds);

  static constexpr auto Fields() {
    using B = BlastEffects;
    return FieldTable(Field("shards", &B::_shards), Field("rocket", &B::_rocket), Field("ring", &B::_ring),
                      Field("shaken", &B::_shaken), Field("colours", &B::_colours));
  }

 private:
  GameObject& Place(const GameObject& effect, Vector2 position, double seconds);
  void Launch(Vector2 position, Vector2 way, float degrees, double seconds);
  void Spread(Vector2 position, float width, const Colour& colour);

  Ref<GameObject> _shards, _rocket, _ring;
  Ref<GameObject> _shaken;                 // by a bomb
  std::map<std::string, Colour> _colours;  // by the name of a kind
};

}  // namespace vexmo::solo
