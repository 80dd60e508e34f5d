/*
 * Passes the screen's drawing events on as the component's own while it is enabled. Disabling has
 * to remove the same object and method pairs that enabling added.
 */
#include "ui/blur/CameraOnRenderCallbacks.h"

#include "engine/screen/Screen.h"

namespace vexmo::ui {

void CameraOnRenderCallbacks::OnEnable() {
  Screen::BeforeDrawing().Add({this, &CameraOnRenderCallbacks::PreRender});
  Screen::AfterDrawing().Add({this, &CameraOnRenderCallbacks::PostRender});
}

void CameraOnRenderCallbacks::OnDisable() {
  Screen::BeforeDrawing().Remove({this, &CameraOnRenderCallbacks::PreRender});
  Screen::AfterDrawing().Remove({this, &CameraOnRenderCallbacks::PostRender});
}

const Register<CameraOnRenderCallbacks> registered;

}  // namespace vexmo::ui
