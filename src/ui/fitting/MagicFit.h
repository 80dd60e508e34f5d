#pragma once

#include "engine/canvas/Canvas.h"
#include "ui/fitting/MagicFitSideShow.h"

namespace vexmo::ui {

// Keeps the look of a phone on tablets: the whole content shrinks until its height fits, with a bar at either side.
class MagicFit : public Component {
 public:
  static bool DeviceShouldBeFitted();
  static float GetRatio();  // the screen's width to its height
  static float GetScale();
  static float Margin();  // both bars together, in units of the canvas

  void DoMagicFit();

  void Start() override { DoMagicFit(); }
  void OnRectChange() override { DoMagicFit(); }  // the window got another shape

  static constexpr auto Fields() {
    return FieldTable(Optional("rootCanvas", &MagicFit::_rootCanvas), Optional("sideShow", &MagicFit::_sideShow),
                      Optional("blur", &MagicFit::_blurTransform));
  }

 private:
  Ref<Canvas> _rootCanvas;  // nothing is fitted without it
  Ref<MagicFitSideShow> _sideShow;
  Ref<GameObject> _blurTransform;  // covers the whole width all the same
};

}  // namespace vexmo::ui
