#pragma once

#include "solo/map/bar/HudView.h"

namespace vexmo::solo {

// Puts the bar of a map together.
class HudSetup : public Component {
 public:
  void Setup(MapMode& mode, ui::UIViewController& map) {
    _view->Init(_model, _controller.emplace(_model, mode), mode, map);
  }

  static constexpr auto Fields() { return FieldTable(Field("view", &HudSetup::_view)); }

 private:
  Ref<HudView> _view;
  HudModel _model;
  std::optional<HudController> _controller;
};

}  // namespace vexmo::solo
