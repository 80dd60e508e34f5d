#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::platform {

// One advertisement over the whole window. A video counts down and closes itself; either can be closed at any time.
class HouseAdView : public Component {
 public:
  Action<> OnClicked;
  Action<bool> OnClosed;  // true for a video that ran to its end

  // The slides take turns. Without seconds it is a still picture.
  void Play(size_t turn, double seconds);

  void Update() override;

  static constexpr auto Fields() {
    using V = HouseAdView;
    return FieldTable(Field("tag", &V::_tag), Field("slides", &V::_slides), Field("video", &V::_video),
                      Field("countdown", &V::_countdown), Field("progress", &V::_progress),
                      Field("action", &V::_action));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("Click", &HouseAdView::Click), Method("Close", &HouseAdView::Close));
  }

 private:
  void Click();
  void Close();
  void ShowTime();

  Ref<Text> _tag;
  std::vector<Ref<GameObject>> _slides;
  Ref<GameObject> _video, _action;
  Ref<Text> _countdown;
  Ref<Image> _progress;
  double _seconds = 0, _played = 0;
};

}  // namespace vexmo::platform
