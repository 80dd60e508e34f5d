#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/ClipPlayer.h"

namespace vexmo::account {
struct CosmeticsData;
}

namespace vexmo::questions {

// The face of a player who chose this answer.
class AnswerButtonUserMarker : public Component {
 public:
  void Show(const account::CosmeticsData& cosmetics, Colour colour, float delay);
  void Hide();
  bool IsVisible() const { return _isVisible; }  // or about to be

  static constexpr auto Fields() {
    using M = AnswerButtonUserMarker;
    return FieldTable(Field("background", &M::_background), Field("animation", &M::_animation),
                      Field("showClip", &M::_animationClipShowMarker), Field("avatar", &M::_avatar));
  }

 private:
  Ref<Image> _background;
  Ref<ClipPlayer> _animation;
  ClipRef _animationClipShowMarker;
  Ref<GameObject> _avatar;  // with a UserAvatar

  bool _isVisible = false;
};

}  // namespace vexmo::questions
