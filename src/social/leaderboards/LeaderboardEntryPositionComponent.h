#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::social {

// A place in a top list: a medal for the first three, else its number.
class LeaderboardEntryPositionComponent : public Component {
 public:
  void Set(int position, bool isLocalUser);
  SpriteRef GetMedalSprite(int position) const;  // or none

  static constexpr auto Fields() {
    using C = LeaderboardEntryPositionComponent;
    return FieldTable(Field("medal", &C::_medal), Field("medals", &C::_medalSprites),
                      Field("place", &C::_positionBackground), Field("position", &C::_positionText));
  }

 private:
  Ref<Image> _medal, _positionBackground;
  std::vector<SpriteRef> _medalSprites;  // gold first
  Ref<Text> _positionText;
};

}  // namespace vexmo::social
