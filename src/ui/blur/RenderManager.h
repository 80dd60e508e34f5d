#pragma once

#include "ui/blur/FullScreenAnimatedBlur.h"

namespace vexmo::ui {

// On the camera that draws the views: hands its moments on to a blur.
class RenderManager : public CameraOnRenderCallbacks {
 public:
  void Awake() override;

  static constexpr auto Fields() { return FieldTable(Field("fullscreenBlur", &RenderManager::_fullscreenBlur)); }

 private:
  Ref<FullScreenAnimatedBlur> _fullscreenBlur;
};

}  // namespace vexmo::ui
