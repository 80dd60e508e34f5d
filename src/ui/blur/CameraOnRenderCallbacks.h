#pragma once

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Tells when its camera is about to draw and when it has drawn.
class CameraOnRenderCallbacks : public Component {
 public:
  Event<> OnCameraPreRender, OnCameraPostRender;

  void OnEnable() override;
  void OnDisable() override;

 private:
  void PreRender() { OnCameraPreRender(); }
  void PostRender() { OnCameraPostRender(); }
};

}  // namespace vexmo::ui
