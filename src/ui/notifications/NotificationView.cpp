#include "ui/notifications/NotificationView.h"

#include "engine/canvas/Layout.h"
#include "engine/input/PointerTrigger.h"
#include "platform/ScreenReader.h"

namespace vexmo::ui {

namespace {

constexpr double SlideIn = 0.3, SlideOut = 0.2;
constexpr double TimeToRead = 3, TimeToReadOneLiner = 1.5;

}  // namespace

void NotificationView::Show(const ViewModelRef& viewModel, Action<> hidden) {
  const auto model = ModelAs<NotificationViewModel>(viewModel);
  const bool isOneLiner = model && model->oneliner;
  _margin = isOneLiner ? MarginOneLiner : MarginDefault;
  _hidden = std::move(hidden);
  if (model) _onTap = model->onTap;
  // One that leads somewhere waits for the whole tap, or it would take the beginning of a drag for one.
  if (!_onTap) Object().AddComponent<PointerTrigger>().OnDown.Add({this, [this](const PointerEvent&) { Hide(); }});
  _text->Content = model ? model->text : "";
  for (const Text* each : Object().GetComponentsInChildren<Text>())
    platform::ScreenReader::Get().Speak(each->PlainContent());  // it is gone before the reader could get there
  Layout::Now(Object());                                        // it may be as high as its text

  const double wait = isOneLiner ? TimeToReadOneLiner : TimeToRead;
  _slide =
      MoveBy(-1, SlideIn).Ease(Ease::OutBack.Overshooting(0.75f)).OnComplete({this, [this, wait] {
                                                                                CallAfter(wait, [this] { Hide(); });
                                                                              }});
}

void NotificationView::OnPointerClick(const PointerEvent&) {
  if (_isHiding) return;
  Hide();
  _onTap();
}

void NotificationView::Hide() {
  if (std::exchange(_isHiding, true)) return;
  _slide.Stop();
  MoveBy(1, SlideOut).Ease(Ease::InSine).OnComplete({this, [this] {
                                                       _hidden();
                                                       Object().Destroy();
                                                     }});
}

// As far as it is high, and the margin.
Tween NotificationView::MoveBy(float way, double seconds) {
  const float distance = Transform().Size().y + _margin;
  return Tween::LocalPosition(Object(), OnlyY(Transform().LocalPosition().y + way * distance), seconds);
}

const Register<NotificationView> registered;

}  // namespace vexmo::ui
