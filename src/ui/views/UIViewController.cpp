/*
 * Carries a view from template to closing. Show and Hide wrap the will-show, shown and will-hide
 * callbacks around a clip of the animator, which CompleteTemplate must have found or added.
 * Refresh redraws and records the state version that FollowState later compares. Work that has to
 * wait until nothing covers the view goes to WhenInFront as a call or to StartInFront as a
 * routine, and closing the view drops both through DropWaiting.
 */
#include "ui/views/UIViewController.h"

#include "engine/core/Guarded.h"
#include "services/caching/StateVersion.h"
#include "services/texts/Localisation.h"
#include "ui/popups/PopupLayerViewSafeArea.h"
#include "ui/popups/UIPopupDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

void UIViewController::CompleteTemplate() {
  _tag = Name();
  if (_assertDefaultHeader && !_header) _header = Object().GetComponentInChildren<BaseViewControllerHeader>(true);
  _animator = GetComponent<UIViewAnimator>();
  if (!_animator) {
    _animator = Object().AddComponent<UIViewAnimator>();
    // The animator was added just now, so its own set-up is run by hand; it needs its clip player
    // before the first Show.
    _animator->CompleteTemplate();
  }
  _canvas = GetComponent<vexmo::Canvas>();
}

void UIViewController::Start() {
  if (UseDefaultBackButtonBehaviour && _header)
    _header->OnBackButtonPressed().Add({this, &UIViewController::OnCloseTapped});
  // IsPopup looks at the parent displayer, so SetParents has to come before this. The exchange
  // stands last, so the mark is set only when the area is really added.
  if (_applySafeAreaIfPopup && IsPopup() && !std::exchange(_addedPopupSafeArea, true))
    Object().AddComponent<PopupLayerViewSafeArea>();
  ValidateForm();
}

void UIViewController::Navigateback(bool) {
  if (!_parentDisplayer || !_isOpen) return;
  // Only the current view may go by NavigateBack; from a covered one that call would act on the
  // view above it.
  if (_parentDisplayer->GetCurrentView() == this) return _parentDisplayer->NavigateBack();
  _parentDisplayer->CloseCovered(*this);
}

std::string UIViewController::ToString() const {
  const GameObject* parent = Object().Parent();
  return fmt::format("[UIViewController] name:{} tag:{} parent:{}", Name(), _tag, parent ? parent->Name : "none");
}

void UIViewController::SetParents(UIViewDisplayer* displayer, UIViewController* view) {
  _parentDisplayer = displayer;
  _parentViewController = view;
  if (!_ownDisplayer) _ownDisplayer = Object().GetComponentInChildren<UIViewDisplayer>(true);
  OnParentsSet();
}

void UIViewController::GiveModel(const ViewModelRef& model) {
  _givenModel = model;
  SetModel(model);
}

// ---- open, and in front

void UIViewController::SetOpen(bool isOpen) {
  // Repeating the same state ends here, so OnOpened and OnClosed take turns.
  if (std::exchange(_isOpen, isOpen) == isOpen) return;
  if (isOpen) return OnOpened();
  // The model and the waiting work go before OnClosed runs, so an override cannot count on
  // _givenModel.
  _givenModel = nullptr;
  DropWaiting();
  OnClosed();
}

void UIViewController::DropWaiting() {
  _whenInFront.clear();
  // The list is swapped out first, so nothing that happens while a routine stops can disturb the
  // loop.
  for (RoutineHandle& routine : std::exchange(_routinesInFront, {})) routine.Stop();
  // Goes down through the nested views. It asks the displayer directly because ViewInside gives
  // none during a change, and waiting work would then survive.
  if (UIViewController* inside = _ownDisplayer ? _ownDisplayer->GetCurrentView() : nullptr) inside->DropWaiting();
}

UIViewController* UIViewController::ViewInside() const {
  return _ownDisplayer && !_ownDisplayer->IsChanging() ? _ownDisplayer->GetCurrentView() : nullptr;
}

bool UIViewController::IsInFront() const {
  if (const UISystem* system = UISystem::Instance()) return system->IsInFront(*this);
  return _parentDisplayer && _parentDisplayer->GetCurrentView() == this;
}

void UIViewController::WhenInFront(Action<> call) {
  // Runs at once only when no other call waits, which keeps the calls in the order they were made.
  if (_whenInFront.empty() && IsInFront()) return call();
  _whenInFront.push_back(std::move(call));
}

// One of the calls may open what the others have to wait for.
void UIViewController::MeetFront() {
  while (!_whenInFront.empty() && IsInFront()) {
    // Taken off the queue before it runs, so the call may queue more or close the view, which
    // clears the queue.
    const Action<> call = std::move(_whenInFront.front());
    _whenInFront.pop_front();
    Guarded([this] { return Origin("when in front"); }, call);
  }
}

namespace {
// Drives an inner routine from the waiting one. Each time isReady is asked, a covered view answers
// false without touching the inner routine, which so rests where it stood; a view in front steps
// it. The wait ends when Step answers true.
struct StepsInFront {
  const UIViewController& view;
  Routine& routine;

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle waiting) {
    waiting.promise().isReady = [this](const Frame& frame) { return view.IsInFront() && routine.Step(frame); };
  }
  void await_resume() const { routine.Rethrow(); }
};

// The routine is taken by value to live in this coroutine's frame, as StepsInFront holds only
// references.
Routine RestWhileCovered(const UIViewController& view, Routine routine) {
  StepsInFront steps{view, routine};
  co_await steps;
}
}  // namespace

void UIViewController::StartInFront(Routine routine) {
  // A link may choose a page while another scene stands in its place. It is shown again when that has gone.
  if (!Object().IsActiveInHierarchy()) return;
  // Handles of ended routines are cleared at each start, or the list would grow for as long as the
  // view stays open.
  std::erase_if(_routinesInFront, [](const RoutineHandle& each) { return !each.IsRunning(); });
  _routinesInFront.push_back(StartRoutine(RestWhileCovered(*this, std::move(routine))));
}

// ---- showing and hiding

void UIViewController::Show(const ClipRef& clip, Action<> onComplete) {
  TriggerOnWillShow();
  _animator->PlayAnimationShow(clip, {this, [this, onComplete] {
                                        OnShown();
                                        onComplete();
                                      }});
}

void UIViewController::Hide(const ClipRef& clip, Action<> onComplete) {
  TriggerOnWillHide();
  _animator->PlayAnimationHide(clip, std::move(onComplete));
}

// A covered view stays as it is laid out: only its canvas is switched off.
void UIViewController::EnableView(bool enable) {
  const bool usesCanvas = _canvas && _disableCanvasInsteadOfObject;
  if (usesCanvas) _canvas->IsVisible = enable;
  // Enabling switches the object on even where a canvas is used, in case the object itself was
  // off.
  if (enable || !usesCanvas) Object().SetActive(enable);
}

void UIViewController::TriggerOnWillShow() {
  if (_header) _header->OnWillShow();
  // Lets the next hide call OnWillHide again; further hides before another show do not repeat it.
  _triggeringOnHide = false;
  OnWillShow();
  Refresh();
}

void UIViewController::TriggerOnWillHide() {
  if (!std::exchange(_triggeringOnHide, true)) OnWillHide();
}

void UIViewController::TriggerShowCallbacks() {
  TriggerOnWillShow();
  OnShown();
}

// What it changes by that, such as a mark that something was seen, is no news to it.
void UIViewController::Refresh() {
  Guarded([this] { return Origin("OnRefresh"); }, [this] { OnRefresh(); });
  _stateVersion = services::StateVersion::Current();
}

void UIViewController::FollowState() {
  if (_stateVersion == services::StateVersion::Current() || !IsStillTrue()) return;
  Refresh();
}

void RefreshWithView(const Component& part, Action<> show) {
  auto* view = part.Object().GetComponentInParents<UIViewController>();
  if (!view) return;
  // Removing first keeps a part that registers twice from being called twice per refresh.
  view->OnRefresh.Remove(show);
  view->OnRefresh.Add(std::move(show));
}

// Without a parent displayer the cast gives null, so the answer is false.
bool UIViewController::IsPopup() const { return dynamic_cast<UIPopupDisplayer*>(_parentDisplayer.Get()); }

std::string UIViewController::ViewName() const {
  if (!_viewNameOverride.empty() || _viewNameKey.empty()) return _viewNameOverride;
  return services::Localisation::Text(_viewNameKey);
}

void SimpleViewController::CompleteTemplate() {
  // Has to precede the base call, which would otherwise search the children for a default header.
  SetAssertDefaultHeader(false);
  UIViewController::CompleteTemplate();
}

const Register<SimpleViewController> registered;

}  // namespace vexmo::ui
