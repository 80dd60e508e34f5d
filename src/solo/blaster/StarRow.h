#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::solo {

// Three stars, of which the first ones are earned.
class StarRow : public Component {
 public:
  void Show(int stars);
  void Earn(int star);  // from 0; it jumps into its place
  int Count() const { return _count; }
  GameObject& Star(int star) const { return _stars.at(star)->Object(); }

  static constexpr auto Fields() {
    using S = StarRow;
    return FieldTable(Field("stars", &S::_stars), Field("emptyStar", &S::_emptyStar), Field("fullStar", &S::_fullStar));
  }

 private:
  std::vector<Ref<Image>> _stars;
  SpriteRef _emptyStar, _fullStar;
  int _count = 0;
};

}  // namespace vexmo::solo
