/*
 * Stacks views with one fixed clip for coming and one for going, both set through the fields.
 * Going back always passes false for keepBlur, so the background is told to hide when the last
 * view leaves.
 */
#pragma once

#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::ui {

// Full-screen views, one above the other.
class UIStackDisplayer : public UIViewDisplayer {
 public:
  UIViewController* ShowView(const UIViewController* viewTemplate, const ViewModelRef& model = {},
                             UIViewController* parentView = nullptr, Action<> onComplete = {});
  void NavigateBack() override { UIViewDisplayer::NavigateBack(_animationHide, false); }

  static constexpr auto Fields() {
    return ExtendFields<UIViewDisplayer>(Field("animationShow", &UIStackDisplayer::_animationShow),
                                         Field("animationHide", &UIStackDisplayer::_animationHide));
  }

 private:
  ClipRef _animationShow, _animationHide;
};

}  // namespace vexmo::ui
