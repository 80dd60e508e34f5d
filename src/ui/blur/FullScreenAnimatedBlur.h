#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"
#include "ui/blur/UICamera.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ui {

// A soft still picture of the screen, taken once and laid over it. What it hides needn't be drawn until it fades again.
class FullScreenAnimatedBlur : public Component {
 public:
  Event<bool> OnBlurEnabled;  // true once it has faded in, false as soon as it starts to go

  // The whole way: the camera listens, the picture is taken and comes; it fades and is put away; it is put away at
  // once.
  void Enable();
  void DisableAnimated();
  void DisableInstantly();

  void CaptureAndBlurBackground() { _grabFrame = true; }  // with the next frame
  void AnimateOut(Action<> onComplete);
  void Disable();
  void SetCanvasGroupAlpha(float amount) { _canvasGroup->Alpha = amount; }
  VXButton& Button() const { return *_button; }

  void OnPreRender();
  void OnPostRender();

  void Awake() override;
  void Start() override;
  void LateUpdate() override;
  void OnDisable() override;
  void OnApplicationQuit() override { _applicationIsQuitting = true; }

  static constexpr auto Fields() {
    using B = FullScreenAnimatedBlur;
    return FieldTable(Optional("camera", &B::_uiCamera), Field("button", &B::_button), Field("group", &B::_canvasGroup),
                      Field("picture", &B::_blurredRawImage), Field("spread", &B::_spread),
                      Field("leftOut", &B::_leftOut));
  }

 private:
  void SetTouchable(bool isTouchable);

  Ref<UICamera> _uiCamera;  // the scene's own unless the file names one
  Ref<VXButton> _button;
  Ref<CanvasGroup> _canvasGroup;
  Ref<RawImage> _blurredRawImage;
  float _spread = 2.5f;               // in pixels of the small picture
  std::vector<Ref<Canvas>> _leftOut;  // of the picture: what stands before it
  Bitmap _screenGrabSmall;
  Vector2 _grabbedCanvas;  // its size at that time
  Tween _fade;
  bool _grabFrame = false;
  bool _applicationIsQuitting = false;
};

}  // namespace vexmo::ui
