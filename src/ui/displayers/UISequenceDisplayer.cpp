/*
 * Lets the present view leave before the next one is shown. A request that can't be shown at once
 * waits in _pending while the current view hides; OnViewHidden then shows it, and LateUpdate does
 * so when that event doesn't come.
 */
#include "ui/displayers/UISequenceDisplayer.h"

namespace vexmo::ui {

void UISequenceDisplayer::Awake() { OnViewHidden.Add({this, &UISequenceDisplayer::ShowPending}); }

void UISequenceDisplayer::ShowView(const UIViewController* viewTemplate, const ViewModelRef& model,
                                   UIViewController* parentView, const ClipRef& clip,
                                   Action<UIViewController*> onComplete) {
  const Request request{viewTemplate, model, parentView, clip, std::move(onComplete)};
  if (Stack().IsEmpty() && !_pending) return ShowNow(request);
  _pending = request;
  // The stack is empty as soon as a hide begins, so the earlier view is still leaving and only the
  // request is replaced.
  if (Stack().IsEmpty()) return;
  HideView(GetCurrentView(), nullptr, true);
}

// The end of a hide is never told when it was cancelled or a listener threw.
void UISequenceDisplayer::LateUpdate() {
  UIViewController* const leaving = LastHidden();
  if (!_pending || (leaving && leaving->Animator().IsHiding())) return;
  if (leaving && !leaving->IsOpen()) Discard(*leaving);
  ShowPending();
}

void UISequenceDisplayer::ShowPending() {
  if (!_pending) return;
  // Taken out first, so that a new request made during the show isn't lost.
  const Request request = *std::exchange(_pending, std::nullopt);
  ShowNow(request);
}

void UISequenceDisplayer::ShowNow(const Request& request) {
  request.onComplete(UIViewDisplayer::ShowView(request.viewTemplate, request.clip, request.model, request.parentView));
}

void UISequenceDisplayer::PopAll() {
  UIViewDisplayer::PopAll();
  _pending.reset();
}

const Register<UISequenceDisplayer> registered;

}  // namespace vexmo::ui
