/*
 * Shows a boss's face from a list of ids and sprites bound through Fields.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

// Entries are found by id, not by position, so their order is free while the ids are unique.
struct BossIconData {
  int id = 0;
  SpriteRef sprite;

  static constexpr auto Fields() {
    return FieldTable(Field("id", &BossIconData::id), Field("sprite", &BossIconData::sprite));
  }
};

class BossIcon : public Component {
 public:
  void SetBossIcon(int id);  // an unknown one leaves the face as it is

  static constexpr auto Fields() {
    return FieldTable(Field("image", &BossIcon::_image), Field("bosses", &BossIcon::_bosses));
  }

 private:
  Ref<Image> _image;
  std::vector<BossIconData> _bosses;
};

}  // namespace vexmo::solo
