#include "engine/canvas/CanvasScaler.h"
#include "ui/fitting/ScreenUtils.h"
#include "ui/spare/CanvasScalerUtils.h"
#include "ui/spare/RectTransformUtils.h"

namespace vexmo::ui {

// Keeps a panel at the size it was designed for and shrinks it where the screen is too small.
class PreserveSize : public Component {
 public:
  static constexpr std::string_view Tag = "PreserveSize";

  void Start() override { Refresh(); }
  void OnRectChange() override { Refresh(); }

  void CompleteTemplate() override {
    if (!_rectTransform) _rectTransform = Object();
    if (!_canvasScaler) _canvasScaler = Object().GetComponentInParents<CanvasScaler>();
  }

  static constexpr auto Fields() {
    using P = PreserveSize;
    return FieldTable(Optional("rect", &P::_rectTransform), Optional("canvasScaler", &P::_canvasScaler),
                      Field("margin", &P::_margin), Field("width", &P::_width), Field("minWidth", &P::_minWidth),
                      Field("height", &P::_height), Field("minHeight", &P::_minHeight));
  }

 private:
  void Refresh() {
    CompleteTemplate();  // what it was put under may hold the scaler
    const Rect safe = ScreenUtils::GetSafeArea();
    const CanvasScaler standard;
    const CanvasScaler& scaler = _canvasScaler ? *_canvasScaler : standard;
    const float scale = CanvasScalerUtils::GetScaleFactor(safe.width, safe.height, scaler.ReferenceSize.x,
                                                          scaler.ReferenceSize.y, scaler.MatchWidthOrHeight);
    const auto clamp = RectTransformUtils::ClampRectSideSizeWithMargin;
    _rectTransform->Transform.SetSize({clamp(safe.width / scale, _width, _minWidth, _margin),
                                       clamp(safe.height / scale, _height, _minHeight, _margin)});
  }

  Ref<GameObject> _rectTransform;
  Ref<CanvasScaler> _canvasScaler;  // the nearest above when none is set
  float _margin = 0.1f;             // at each side, a share of the space
  float _width = 864;
  float _minWidth = 750;
  float _height = 1692;
  float _minHeight = 1540;
};

const Register<PreserveSize> registered;

}  // namespace vexmo::ui
