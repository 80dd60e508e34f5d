/*
 * Shrinks its object on wide screens and lengthens it to fill the canvas height again. The static
 * methods work from the screen's size alone, except Margin, which reads what the last DoMagicFit
 * left in process-wide state and is 0 before that.
 */
#include "ui/fitting/MagicFit.h"

#include "engine/core/ProcessWide.h"
#include "engine/screen/Screen.h"
#include "ui/fitting/DeviceUtils.h"

namespace vexmo::ui {

namespace {

constexpr float MaxRatio = 0.5625f;  // 9:16: anything wider is fitted

struct Fitted {
  float margin = 0;
};

}  // namespace

bool MagicFit::DeviceShouldBeFitted() { return MaxRatio <= GetRatio(); }

float MagicFit::GetRatio() { return Screen::PixelSize().x / Screen::PixelSize().y; }
// A screen of 3:4 gives 0.5625 / 0.75 = 0.75, which leaves a margin of 1080 - 810 = 270. At
// exactly 9:16 the scale is still 1.
float MagicFit::GetScale() { return DeviceShouldBeFitted() ? MaxRatio / GetRatio() : 1; }
float MagicFit::Margin() { return ProcessWide<Fitted>().margin; }

// Where nothing is to be fitted this leaves everything as it is, or puts it back.
void MagicFit::DoMagicFit() {
  if (!_rootCanvas) return;
  const float fixedWidth = DeviceUtils::GetCanvasAdjustedWidth(), scale = GetScale();
  const float margin = fixedWidth - fixedWidth * scale;
  if (_sideShow) _sideShow->SetWidthOfSideShow(margin, fixedWidth);
  Transform().Scale = {scale, scale, scale};
  const float height = _rootCanvas->Transform().Size().y;
  // With that scale and a canvas 1440 high this is (1440 - 1080) / 0.75 / 2 = 240. A stretched
  // object becomes 1920 high, which the scale brings back to 1440.
  const float beyond = (height - fixedWidth * scale / GetRatio()) / scale * 0.5f;
  Transform().SetOffsets({0, -beyond}, {0, beyond});
  if (_blurTransform) _blurTransform->Transform.Scale = {1 / scale, 1, 1};
  if (_sideShow) _sideShow->Object().MoveToFront();
  ProcessWide<Fitted>().margin = margin;
}

const Register<MagicFit> registered;

}  // namespace vexmo::ui
