/*
 * Shows, covers and hides views by means of an instantiator that makes and destroys them, a stack
 * of shown views and a queue of waiting ones. Showing pushes a view before its clip runs and ends
 * in FinishShow; hiding pops it before its clip runs and ends in FinishHide, which then turns to
 * the queue. The stack is therefore ahead of what is seen. CompleteTemplate has to come before
 * Init, which prepares the instantiator for the calls that follow.
 */
#include "ui/displayers/UIViewDisplayer.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Guarded.h"
#include "engine/core/Log.h"

namespace vexmo::ui {

namespace {
// Lasts no time, but what follows it still comes with a later frame.
ClipRef EmptyClip() {
  auto clip = std::make_shared<Clip>();
  clip->name = "Empty";
  return clip;
}

// A view that closes or is being covered is seen a little longer, but nothing may be started from it any more.
void LetReact(const UIViewController& view, bool reacts) {
  if (auto* group = view.GetComponent<CanvasGroup>()) group->IsInteractable = reacts;
}
}  // namespace

void UIViewDisplayer::CompleteTemplate() {
  if (!_instantiator) _instantiator = GetComponent<UIViewInstantiator>();
  if (!_instantiator) _instantiator = Object().AddComponent<UIViewInstantiator>();
  if (!_contentView) _contentView = Object();
}

void UIViewDisplayer::Init() {
  if (_inited) return;
  _instantiator->Init(*_contentView, _defaultChildView);
  if (_defaultChildView) ShowView(_defaultChildView, EmptyClip());
  _inited = true;
  OnInit();
}

UIViewController* UIViewDisplayer::ShowView(const UIViewController* viewTemplate, const ClipRef& clip,
                                            const ViewModelRef& model, UIViewController* parentView,
                                            Action<> onComplete) {
  if (!viewTemplate) {
    Log::Error("{} was to show a view, but its template is missing.", Name());
    return nullptr;
  }
  // Only the top view counts here. When it matches, it is returned as it is, and this call's
  // model, clip and callback aren't used.
  if (_stack.IsCurrentView(viewTemplate->Name())) {
    Log::Warning("{} is already in the stack.", viewTemplate->Name());
    return _stack.GetCurrent();
  }
  UIViewController& view = _instantiator->GetView(*viewTemplate, *_contentView, false);
  return ShowInstantiatedView(&view, clip, model, parentView, false, std::move(onComplete));
}

UIViewController* UIViewDisplayer::ShowInstantiatedView(UIViewController* view, const ClipRef& clip,
                                                        const ViewModelRef& model, UIViewController* parentView,
                                                        bool isForcedPopup, Action<> onComplete) {
  if (!view) {
    Log::Error("[UIViewDisplayer] Failed to instantiate view.");
    return nullptr;
  }
  view->SetParents(this, parentView);
  // A view that is in the stack already keeps its model when none is given. A new one is handed
  // even an empty model.
  if (model || !_stack.ContainsView(*view)) GiveModel(*view, model);
  if (UIViewController* covered = _stack.GetCurrent()) {
    if (!isForcedPopup) LetReact(*covered, false);
    covered->TriggerOnWillHide();
  }
  if (parentView && parentView->Header()) parentView->Header()->SetActive(view->UseDefaultHeader());
  EnableView(view);

  // Asked before the push, or the new view would count itself.
  const bool isFirst = !HasActiveViews();
  if (isFirst) OnFirstViewWillShow();
  OnViewWillShow(view);
  OnShowBackground(view);
  // Listeners to the events above still find the covered view on top; from here on it is the new
  // one.
  _stack.Push(*view);
  view->Show(clip, {this, [this, view = Ref(*view), showing = Showing{isFirst, isForcedPopup, std::move(onComplete)}] {
                      FinishShow(view, showing);
                    }});
  return view;
}

// A view that refuses its model doesn't stay on the screen half made.
void UIViewDisplayer::GiveModel(UIViewController& view, const ViewModelRef& model) {
  try {
    view.GiveModel(model);
  } catch (...) {
    // This show hasn't pushed the view yet, so putting it away is enough before the error goes on
    // to the caller.
    Discard(view);
    throw;
  }
}

void UIViewDisplayer::Discard(UIViewController& view) {
  view.EnableView(false);
  if (!view.IsPersisted) _instantiator->DestroyView(view);
}

void UIViewDisplayer::FinishShow(UIViewController* view, const Showing& showing) {
  // Not popped: the covered view is switched off but stays in the stack for the way back. For the
  // first view there is none, which DisableView accepts.
  if (!showing.isForcedPopup) DisableView(_stack.GetPrevious());
  if (showing.isFirst) OnFirstViewShown();
  OnViewShown(view);
  showing.onComplete();
}

UIViewController* UIViewDisplayer::ShowQueued(const UIViewController* viewTemplate, const ClipRef& clip,
                                              const ViewModelRef& model, UIViewController* parentView, bool forced) {
  // A missing template goes on as a missing view, which is logged and answered with null.
  if (!viewTemplate) return ShowInstantiatedView(nullptr, clip, model, parentView);
  UIViewController& view = _instantiator->GetView(*viewTemplate, *_contentView, true);
  if (_stack.IsEmpty() || forced) return ShowInstantiatedView(&view, clip, model, parentView, true);
  _queue.push_back({view, clip, model, parentView});
  // It exists already but stays off until its turn.
  view.EnableView(false);
  return &view;
}

void UIViewDisplayer::HideView(UIViewController* view, const ClipRef& clip, bool pop, Action<> onComplete) {
  if (!view) return;
  // Only the top view can be popped. For another one the wish is ignored, and it is hidden without
  // being destroyed.
  const bool isPopped = pop && view == _stack.GetCurrent();
  if (isPopped) {
    _stack.Pop();
    LetReact(*view, false);
  }
  view->SetOpen(false);  // a page stays in the stack
  // A popped view can't be found through the stack any more, yet IsChanging still has to ask
  // whether it is leaving.
  _lastHidden = view;
  view->Hide(clip, {this, [this, view = Ref(*view), isPopped, onComplete = std::move(onComplete)] {
                      FinishHide(view, isPopped, onComplete);
                    }});
}

void UIViewDisplayer::FinishHide(UIViewController* view, bool isPopped, const Action<>& onComplete) {
  DisableView(view, isPopped);
  OnViewHidden();
  onComplete();
  // Asked after the event and the callback, since either may have shown another view. In that case
  // the last view hasn't gone.
  if (!HasActiveViews()) return OnLastViewHidden();
  if (_queue.empty()) return;
  Log::Information("HideView: stack and queue. show queued");
  ShowNextQueued();
}

bool UIViewDisplayer::IsAnyWaiting() {
  // Ends entries from the front until one still holds, and leaves that one in place. With A
  // outdated and B valid, A is destroyed and B is now first; those behind B aren't checked yet.
  for (; !_queue.empty(); _queue.pop_front()) {
    const auto& [view, clip, model, parent] = _queue.front();
    if (view && view->IsStillTrue() && (!model || model->IsStillTrue())) return true;
    if (view) _instantiator->DestroyView(*view);
  }
  return false;
}

// One that fails doesn't hold up those behind it.
void UIViewDisplayer::ShowNextQueued() {
  while (IsAnyWaiting()) {
    const UIQueueData next = std::move(_queue.front());
    // Removed before the attempt, so one that throws isn't tried again.
    _queue.pop_front();
    Guarded(
        [this] { return Origin("show queued"); },
        [&] { ShowInstantiatedView(next.InstantiatedView, next.AnimationClip, next.Data, next.ParentViewController); });
    // The stack tells whether the show got as far as the push. If it didn't, the next one gets its
    // chance.
    if (next.InstantiatedView && _stack.Holds(*next.InstantiatedView)) return;
  }
  // FinishHide saw a queue and left out this event, so it is made up for when none of the waiting
  // views could be shown.
  if (_stack.IsEmpty()) OnLastViewHidden();
}

void UIViewDisplayer::NavigateBack() { Log::Information("Navigate back not implemented: {}", Name()); }

void UIViewDisplayer::NavigateBack(const ClipRef& clip, bool keepBlur) {
  UIViewController* const current = _stack.GetCurrent();
  const Ref<UIViewController> previous = _stack.GetPrevious();
  const Action<> uncover(this, [this, previous] {
    if (!previous || GetCurrentView() != previous) return;  // closed or covered meanwhile
    previous->TriggerOnShown();
    OnViewShown(previous);
  });
  if (previous) OnViewWillHide(previous);
  // A waiting view goes before the one below, which isn't enabled here. When none waits, the check
  // has also emptied the queue, so without a previous view this really is the last.
  if (IsAnyWaiting()) return HideView(current, nullptr, true, uncover);  // the next one takes its place

  if (previous) {
    OnViewWillShow(previous);
    previous->TriggerOnWillShow();
    EnableView(previous);
  } else {
    OnLastViewWillHide();
    if (!keepBlur) OnHideBackground(current);
  }
  // Enabling the lower view has moved it to the front, so the leaving one has to go above it again
  // for its clip to be seen.
  if (current) current->Object().MoveToFront();
  HideView(current, clip, true, uncover);
}

void UIViewDisplayer::CloseCovered(UIViewController& view) {
  // No clip is played, and the view is destroyed at once unless it is persisted.
  _stack.RemoveView(&view);
  view.TriggerOnWillHide();
  DisableView(&view, true);
}

void UIViewDisplayer::ShowClone(const UIViewController* viewTemplate, const ViewModelRef& model,
                                UIViewController* parentView) {
  if (viewTemplate && !_stack.IsEmpty() && !_stack.IsCurrentView(*viewTemplate))
    return Log::Error("Tried to show a clone, but the viewController passed does not match the current VC.");
  UIViewController* const current = _stack.GetCurrent();
  if (!viewTemplate || !current)
    return Log::Error("Tried to show a clone, but the clone or current viewController is null.");
  UIViewController& clone = _instantiator->GetClone(*viewTemplate, *_contentView);
  // Forced, so that FinishShow doesn't disable a previous view; the current one is ended
  // separately below.
  ShowInstantiatedView(&clone, nullptr, model, parentView, true);
  CloseCovered(*current);  // only now: without any view the ground would go
}

bool UIViewDisplayer::ShowPersistedFromStack(const UIViewController& viewTemplate) {
  UIViewController* const found = _stack.GetPersistedView(viewTemplate);
  if (!found) {
    Log::Error("Failed to find {} in stack", viewTemplate.Name());
    return false;
  }
  UIViewController* const current = _stack.GetCurrent();
  if (found == current) return true;
  _stack.ClearAllAbove(*found);
  _stack.Push(*found);
  // Keeps its place among its siblings instead of being moved over the view that is leaving.
  EnableView(found, false);
  OnViewWillShow(found);
  found->TriggerOnWillShow();
  HideView(current, nullptr, false, {this, [this, found = Ref(*found)] {
                                       OnViewShown(found);
                                       if (found) found->TriggerOnShown();
                                     }});
  return true;
}

void UIViewDisplayer::Pop() {
  if (UIViewController* current = _stack.GetCurrent()) current->EnableView(false);
  _stack.Pop();
}

void UIViewDisplayer::PopAll() {
  while (!_stack.IsEmpty()) Pop();
}

void UIViewDisplayer::DropQueue() {
  // The queue is emptied before the first view is destroyed, so whatever runs meanwhile finds
  // nothing waiting.
  for (const auto& waiting : std::exchange(_queue, {}))
    if (waiting.InstantiatedView) _instantiator->DestroyView(*waiting.InstantiatedView);
}

bool UIViewDisplayer::IsChanging() const {
  const UIViewController* const current = GetCurrentView();
  // Two views can be moving: the leaving one, often off the stack already, and the one on top.
  return (_lastHidden && _lastHidden->Animator().IsHiding()) || (current && current->Animator().IsShowing());
}

void UIViewDisplayer::EnableView(UIViewController* view, bool setAsLastSibling) {
  if (!view) return;
  // Undoes the lock that covering or closing has put on the view.
  LetReact(*view, true);
  if (setAsLastSibling) view->Object().MoveToFront();
  view->EnableView(true);
}

void UIViewDisplayer::DisableView(UIViewController* view, bool popped) {
  if (!view) return;
  view->EnableView(false);
  view->TriggerOnHidden();
  // Destroyed last, since the view still has to tell its listeners that it is hidden.
  if (popped && !view->IsPersisted) _instantiator->DestroyView(*view);
}

void UIViewDisplayer::OnAndroidBackPressed() {
  UIViewController* const current = _stack.GetCurrent();
  if (!current) return;
  if (current->DisableAndroidBackNavigation)
    return Log::Information("Android back navigation is not allowed for view: {}", current->Name());
  // The view itself is asked to go back, so what happens next is its own choice.
  current->Navigateback(true);
}

const Register<UIViewDisplayer> registered;

}  // namespace vexmo::ui
