/*
 * Connects the inherited drawing events to the blur, which grabs before a draw and softens the
 * picture after it.
 */
#include "ui/blur/RenderManager.h"

namespace vexmo::ui {

const RegisterComponent<RenderManager> renderManager("RenderManager");

void RenderManager::Awake() {
  OnCameraPreRender.Add({_fullscreenBlur.Get(), &FullScreenAnimatedBlur::OnPreRender});
  OnCameraPostRender.Add({_fullscreenBlur.Get(), &FullScreenAnimatedBlur::OnPostRender});
}

}  // namespace vexmo::ui
