#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::social {

// A rank as a handle on the way from the last place to the first.
class StatsMeterComponent : public Component {
 public:
  void Show(int currentPos, int bottomPos, int topPos);
  void SetData(bool animate);

  static constexpr auto Fields() {
    using M = StatsMeterComponent;
    return FieldTable(Field("current", &M::_currentPosText), Field("bottom", &M::_bottomPosText),
                      Field("top", &M::_topPosText), Field("bottomIndicator", &M::_bottomIndicator),
                      Field("topIndicator", &M::_topIndicator), Field("handle", &M::_handle),
                      Field("spoken", &M::_spoken));
  }

 private:
  void PlaceHandle(float fraction);
  void ShowCurrent(int64_t position);

  Ref<Text> _currentPosText, _bottomPosText, _topPosText;
  Ref<GameObject> _bottomIndicator, _topIndicator, _handle;  // side by side under one parent
  Ref<platform::ScreenReaderElement> _spoken;
  int _topPos = 0, _bottomPos = 0, _currentPos = 0;
  Tween _climb;
};

}  // namespace vexmo::social
