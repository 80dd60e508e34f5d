/*
 * Finds or adds the camera and its drawing callbacks, and switches the callbacks on and off. They
 * start disabled to match the flag, which lets a repeated switch return early.
 */
#include "ui/blur/UICamera.h"

namespace vexmo::ui {

void UICamera::CompleteTemplate() {
  if (!_camera) _camera = GetComponent<vexmo::Camera>();
  if (!_camera) _camera = Object().AddComponent<vexmo::Camera>();
  if (!_callbacks) _callbacks = GetComponent<CameraOnRenderCallbacks>();
  if (!_callbacks) _callbacks = Object().AddComponent<CameraOnRenderCallbacks>();
  _callbacks->SetEnabled(false);
}

void UICamera::SetRenderCallbacksEnabled(bool enable) {
  if (enable == std::exchange(_cameraRenderCallbacksEnabled, enable)) return;
  _callbacks->SetEnabled(enable);
}

const Register<UICamera> registered;

}  // namespace vexmo::ui
