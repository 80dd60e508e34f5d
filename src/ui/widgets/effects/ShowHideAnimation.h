#pragma once

#include "ui/widgets/effects/AnimationBase.h"
#include "ui/widgets/effects/AnimationData.h"

namespace vexmo::ui {

// Shows and hides its object by its parts, each in its own time. It doesn't watch out for itself: what is shown again
// while it hides is hidden all the same.
class ShowHideAnimation : public AnimationBase {
 public:
  DelayedCall Show(Action<> shown = {});
  void Hide(float delay = 0, Action<> hidden = {});

  void OnDestroy() override;

  static constexpr auto Fields() {
    return FieldTable(Field("show", &ShowHideAnimation::_show), Field("hide", &ShowHideAnimation::_hide));
  }

 private:
  void HideParts(Action<> hidden);

  std::vector<AnimationData> _show;
  std::vector<AnimationData> _hide;
  DelayedCall _delayShow;
  DelayedCall _delayHide1;  // before the parts begin
  DelayedCall _delayHide2;  // until they have ended
};

}  // namespace vexmo::ui
