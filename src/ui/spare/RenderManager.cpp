#include "ui/blur/FullScreenAnimatedBlur.h"

namespace vexmo::ui {

// On the camera that draws the views: hands its moments on to a blur.
class RenderManager : public CameraOnRenderCallbacks {
 public:
  void Awake() override {
    OnCameraPreRender.Add({_fullscreenBlur.Get(), &FullScreenAnimatedBlur::OnPreRender});
    OnCameraPostRender.Add({_fullscreenBlur.Get(), &FullScreenAnimatedBlur::OnPostRender});
  }

  static constexpr auto Fields() { return FieldTable(Field("fullscreenBlur", &RenderManager::_fullscreenBlur)); }

 private:
  Ref<FullScreenAnimatedBlur> _fullscreenBlur;
};

const Register<RenderManager> registered;

}  // namespace vexmo::ui
