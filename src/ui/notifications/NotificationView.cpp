#include "ui/notifications/NotificationView.h"

#include "engine/canvas/Layout.h"
#include "engine/input/PointerTrigger.h"

namespace vexmo::ui {

const RegisterComponent<NotificationView> registered("NotificationView");

namespace {

constexpr double slideIn = 0.3, slideOut = 0.2;
constexpr double timeToRead = 3, timeToReadOneLiner = 1.5;

}  // namespace

void NotificationView::Show(const ViewModelRef& viewModel, Action<> hidden) {
  const auto model = ModelAs<NotificationViewModel>(viewModel);
  const bool isOneLiner = model && model->oneliner;
  _margin = isOneLiner ? MarginOneLiner : MarginDefault;
  _hidden = std::move(hidden);
  Object().AddComponent<PointerTrigger>().OnDown.Add({this, [this, model](const PointerEvent&) {
                                                        if (_isHiding) return;
                                                        Hide();
                                                        if (model) model->onTap();
                                                      }});
  _text->Content = model ? model->text : "";
  Layout::Now(Object());  // it may be as high as its text

  const double wait = isOneLiner ? timeToReadOneLiner : timeToRead;
  _slide =
      MoveBy(-1, slideIn).Ease(Ease::OutBack.Overshooting(0.75f)).OnComplete({this, [this, wait] {
                                                                                CallAfter(wait, [this] { Hide(); });
                                                                              }});
}

void NotificationView::Hide() {
  if (std::exchange(_isHiding, true)) return;
  _slide.Stop();
  MoveBy(1, slideOut).Ease(Ease::InSine).OnComplete({this, [this] {
                                                       _hidden();
                                                       Object().Destroy();
                                                     }});
}

// As far as it is high, and the margin.
Tween NotificationView::MoveBy(float way, double seconds) {
  const float distance = Transform().Size().y + _margin;
  return Tween::LocalPosition(Object(), OnlyY(Transform().LocalPosition().y + way * distance), seconds);
}

}  // namespace vexmo::ui
