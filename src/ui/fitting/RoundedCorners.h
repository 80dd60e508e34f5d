#pragma once

#include <array>

#include "engine/canvas/Material.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Cuts the corners of the picture beside it, whatever it shows.
class RoundedCorners : public Component {
 public:
  void Awake() override;
  void OnRectChange() override { Refresh(); }

  static constexpr auto Fields() {
    using R = RoundedCorners;
    return FieldTable(Field("radiuses", &R::_radiuses), Field("material", &R::_roundedCornersMaterial));
  }

 private:
  void Refresh();

  std::vector<float> _radiuses;  // from the upper left corner clockwise; one stands for all
  MaterialRef _roundedCornersMaterial;
};

}  // namespace vexmo::ui
