#include "ui/displayers/UIStackDisplayer.h"

#include "engine/canvas/CanvasGroup.h"

namespace vexmo::ui {

// One that is covered before anybody has seen it would shine through while both come in.
UIViewController* UIStackDisplayer::ShowView(const UIViewController* viewTemplate, const ViewModelRef& model,
                                             UIViewController* parentView, Action<> onComplete) {
  UIViewController* const covered = GetCurrentView();
  const auto* group = covered ? covered->GetComponent<CanvasGroup>() : nullptr;
  const bool isUnseen = group && group->Alpha == 0;
  UIViewController* const shown =
      UIViewDisplayer::ShowView(viewTemplate, _animationShow, model, parentView, std::move(onComplete));
  if (isUnseen && shown != covered) covered->EnableView(false);
  return shown;
}

const Register<UIStackDisplayer> registered;

}  // namespace vexmo::ui
