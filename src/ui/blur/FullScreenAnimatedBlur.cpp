#include "ui/blur/FullScreenAnimatedBlur.h"

#include "engine/objects/World.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/Screen.h"
#include "ui/overlays/Cover.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::ui {

namespace {
constexpr int GrabWidth = 184;
constexpr double FadeIn = 0.5, FadeOut = 0.35;
}  // namespace

void FullScreenAnimatedBlur::Awake() {
  if (!_uiCamera) _uiCamera = World::Get().Find<UICamera>();
}

void FullScreenAnimatedBlur::Start() {
  _canvasGroup->Alpha = 0;
  _uiCamera->RegisterOnPreRenderCallback({this, &FullScreenAnimatedBlur::OnPreRender});
  _uiCamera->RegisterOnPostRenderCallback({this, &FullScreenAnimatedBlur::OnPostRender});
}

void FullScreenAnimatedBlur::Enable() {
  // Behind a picture that has faded in nothing is drawn, so another would be black.
  if (Object().IsActive() && _canvasGroup->Alpha == 1 && _canvasGroup->IsInteractable && !_fade.IsRunning()) return;
  _fade.Stop();  // one that is about to end would put the new picture away
  Object().SetActive(true);
  _canvasGroup->IsInteractable = false;
  _canvasGroup->TakesTouches = true;  // at once, or a second tap would open something else behind the popup
  _uiCamera->SetRenderCallbacksEnabled(true);
  CaptureAndBlurBackground();
}

void FullScreenAnimatedBlur::DisableAnimated() {
  if (Object().IsActive()) AnimateOut({this, &FullScreenAnimatedBlur::DisableInstantly});
}

void FullScreenAnimatedBlur::DisableInstantly() {
  if (!Object().IsActive()) return;
  Disable();
  Object().SetActive(false);
  _uiCamera->SetRenderCallbacksEnabled(false);
}

// A window of another shape needs another picture, for which what lies below has to show again, without a video on top.
void FullScreenAnimatedBlur::LateUpdate() {
  if (_grabbedCanvas == CanvasSize() || !_canvasGroup->IsInteractable || _fade.IsRunning() || Cover::IsHeld()) return;
  OnBlurEnabled(false);
  CaptureAndBlurBackground();
}

void FullScreenAnimatedBlur::OnPreRender() {
  if (!_grabFrame) return;
  auto leftOut = _leftOut;
  // A popup often ends a wait, whose overlay is still fading out.
  if (const auto* overlay = LoadingIndicatorFullscreen::Instance(); overlay && overlay->GetComponent<Canvas>())
    leftOut.push_back(overlay->GetComponent<Canvas>());
  std::vector<bool> wereVisible;
  for (const auto& canvas : leftOut) wereVisible.push_back(std::exchange(canvas->IsVisible, false));
  const float alpha = std::exchange(_canvasGroup->Alpha, 0);
  // In a wide window the picture covers only the middle of the canvas.
  const Rect whole = WholeCanvas(), own = Intersection(_blurredRawImage->Transform().WorldBounds(), whole);
  _screenGrabSmall = Screen::CaptureSmall(int(GrabWidth * whole.width / std::max(own.width, whole.width / 8)));
  _blurredRawImage->SetPart({(own.x - whole.x) / whole.width, (whole.Max().y - own.Max().y) / whole.height,
                             own.width / whole.width, own.height / whole.height});
  _grabbedCanvas = whole.Size();
  _canvasGroup->Alpha = alpha;
  for (size_t i = 0; i < leftOut.size(); ++i) leftOut[i]->IsVisible = wereVisible[i];
}

void FullScreenAnimatedBlur::OnPostRender() {
  if (!std::exchange(_grabFrame, false)) return;
  Bitmap result = std::exchange(_screenGrabSmall, {});
  Blur(result, _spread);
  _blurredRawImage->SetTexture(std::make_shared<Texture>(std::move(result)));
  _fade.Stop();
  _fade = Tween::Alpha(*_canvasGroup, 1, FadeIn).Ease(Ease::OutCubic).OnComplete({this, [this] {
                                                                                    SetTouchable(true);
                                                                                    OnBlurEnabled(true);
                                                                                  }});
}

void FullScreenAnimatedBlur::AnimateOut(Action<> onComplete) {
  if (!Object().IsActiveInHierarchy()) return onComplete();
  OnBlurEnabled(false);
  _grabFrame = false;
  _fade.Stop();
  _fade = Tween::Alpha(*_canvasGroup, 0, FadeOut)
              .Ease(Ease::InOutSine)
              .OnComplete({this, [this, onComplete = std::move(onComplete)] {
                             Disable();
                             onComplete();
                           }});
}

// A popup may close before its background has come: what was under way must not arrive later.
void FullScreenAnimatedBlur::Disable() {
  _grabFrame = false;
  _fade.Stop();
  SetTouchable(false);
  _canvasGroup->Alpha = 0;
}

void FullScreenAnimatedBlur::SetTouchable(bool isTouchable) {
  _canvasGroup->IsInteractable = _canvasGroup->TakesTouches = isTouchable;
}

void FullScreenAnimatedBlur::OnDisable() {
  if (!_applicationIsQuitting) OnBlurEnabled(false);
}

const Register<FullScreenAnimatedBlur> registered;

}  // namespace vexmo::ui
