/*
 * Pairs a medal's picture and count with two backgrounds, of which Init picks one.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::social {

// How many medals of one metal a player has.
class MedalComponent : public Component {
 public:
  // Can be called again with a new count, since it sets every part anew. Zero is written as "0".
  void Init(int count);

  static constexpr auto Fields() {
    using M = MedalComponent;
    return FieldTable(Field("image", &M::_medalTypeImage), Field("count", &M::_medalCountText),
                      Field("medalsBackground", &M::_medalsBackground),
                      Field("noMedalsBackground", &M::_noMedalsBackground));
  }

 private:
  Ref<Image> _medalTypeImage;
  Ref<Text> _medalCountText;
  Ref<GameObject> _medalsBackground, _noMedalsBackground;
};

}  // namespace vexmo::social
