#pragma once

#include "engine/canvas/CanvasScaler.h"

namespace vexmo::ui {

// Keeps a panel at the size it was designed for and shrinks it where the screen is too small.
class PreserveSize : public Component {
 public:
  static constexpr std::string_view Tag = "PreserveSize";

  void Start() override { Refresh(); }
  void OnRectChange() override { Refresh(); }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using P = PreserveSize;
    return FieldTable(Optional("rect", &P::_rectTransform), Optional("canvasScaler", &P::_canvasScaler),
                      Field("margin", &P::_margin), Field("width", &P::_width), Field("minWidth", &P::_minWidth),
                      Field("height", &P::_height), Field("minHeight", &P::_minHeight));
  }

 private:
  void Refresh();

  Ref<GameObject> _rectTransform;
  Ref<CanvasScaler> _canvasScaler;  // the nearest above when none is set
  float _margin = 0.1f;             // at each side, a share of the space
  float _width = 864;
  float _minWidth = 750;
  float _height = 1692;
  float _minHeight = 1540;
};

}  // namespace vexmo::ui
