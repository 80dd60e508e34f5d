#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::events {

class LeagueBadge : public Component {
 public:
  vexmo::Image& Image() const { return *_image; }
  void SetLeague(std::string_view id);
  void SetBlendLevel(float level);  // from grey at 0, for a league that isn't reached, to its colours at 1

  static constexpr auto Fields() { return FieldTable(Field("image", &LeagueBadge::_image)); }

 private:
  Ref<vexmo::Image> _image;
};

}  // namespace vexmo::events
