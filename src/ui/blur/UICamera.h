/*
 * Keeps a camera together with the component that reports its drawing, and lets others listen to
 * that component. Listeners may be added or removed while it is off.
 */
#pragma once

#include "engine/canvas/Camera.h"
#include "ui/blur/CameraOnRenderCallbacks.h"

namespace vexmo::ui {

// The camera that looks at all views. Listeners to its drawing cost nothing until they are switched on.
class UICamera : public Component {
 public:
  vexmo::Camera& Camera() const { return *_camera; }

  void SetRenderCallbacksEnabled(bool enable);
  // Needs _callbacks, which CompleteTemplate fills when the fields name none.
  void RegisterOnPreRenderCallback(const Action<>& action) { _callbacks->OnCameraPreRender.Add(action); }
  void RegisterOnPostRenderCallback(const Action<>& action) { _callbacks->OnCameraPostRender.Add(action); }
  void DeregisterPreRenderCallback(const Action<>& action) { _callbacks->OnCameraPreRender.Remove(action); }
  void DeregisterPostRenderCallback(const Action<>& action) { _callbacks->OnCameraPostRender.Remove(action); }

  void CompleteTemplate() override;

  static constexpr auto Fields() {
    return FieldTable(Optional("camera", &UICamera::_camera), Optional("callbacks", &UICamera::_callbacks));
  }

 private:
  Ref<vexmo::Camera> _camera;
  Ref<CameraOnRenderCallbacks> _callbacks;
  // Has to agree with the enabled state of _callbacks: a switch to the value it already holds is
  // ignored.
  bool _cameraRenderCallbacksEnabled = false;
};

}  // namespace vexmo::ui
