#pragma once

#include <deque>

#include "ui/displayers/UIViewInstantiator.h"
#include "ui/displayers/UIViewStack.h"

namespace vexmo::ui {

// A view that waits for its turn.
struct UIQueueData {
  Ref<UIViewController> InstantiatedView;
  ClipRef AnimationClip;
  ViewModelRef Data;
  Ref<UIViewController> ParentViewController;
};

// Shows the views of one area of the screen: a stack of those that have been shown, a queue of those that wait. Its
// events tell each step; with those of the views they come in this order:
//   show           the view's OnParentsSet and SetModel, the covered view's OnWillHide, OnFirstViewWillShow,
//                  OnViewWillShow, OnShowBackground, the view's OnWillShow, its clip, its OnShown, the covered view's
//                  OnHidden, OnFirstViewShown, OnViewShown
//   back           OnViewWillHide, OnViewWillShow and OnWillShow of the view below, the top view's OnWillHide, its
//                  clip, its OnHidden, OnViewHidden, the lower view's OnShown, OnViewShown
//   back from the  OnLastViewWillHide, OnHideBackground, the view's OnWillHide, its clip, its OnHidden, OnViewHidden,
//   last view      OnLastViewHidden
class UIViewDisplayer : public Component {
 public:
  Event<UIViewController*> OnViewWillShow, OnViewShown;  // also for a view that is uncovered
  Event<UIViewController*> OnViewWillHide;               // with the view that will be uncovered
  Event<> OnViewHidden;
  Event<> OnFirstViewWillShow, OnFirstViewShown;
  Event<> OnLastViewWillHide, OnLastViewHidden;
  Event<UIViewController*> OnShowBackground, OnHideBackground;

  // The view that shows, perhaps the one that did already. None without a template.
  UIViewController* ShowView(const UIViewController* viewTemplate, const ClipRef& clip, const ViewModelRef& model = {},
                             UIViewController* parentView = nullptr, Action<> onComplete = {});
  // In place of the top view, which is another copy of the same template.
  void ShowClone(const UIViewController* viewTemplate, const ViewModelRef& model = {},
                 UIViewController* parentView = nullptr);
  // Goes back to a view in the stack and forgets those above. False when it isn't there.
  bool ShowPersistedFromStack(const UIViewController& viewTemplate);

  virtual void NavigateBack();
  void NavigateBack(const ClipRef& clip, bool keepBlur);
  void OnAndroidBackPressed();
  void CloseCovered(UIViewController& view);  // one below the top, at once

  void Pop();  // without a word to anyone
  virtual void PopAll();
  void RemoveViewFromStack(UIViewController* view) { _stack.RemoveView(view); }
  // Ends the views that wait while none shows: their turn would never come.
  void DropQueue();

  bool HasActiveViews() const { return !_stack.IsEmpty() || !_queue.empty(); }
  UIViewController* GetCurrentView() const { return _stack.GetCurrent(); }
  const UIViewStack& Stack() const { return _stack; }
  bool IsChanging() const;  // a view still comes or goes
  void TriggerOnViewWillShow(UIViewController* view) { OnViewWillShow(view); }
  void TriggerOnViewShown(UIViewController* view) { OnViewShown(view); }

  void Start() override { Init(); }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using D = UIViewDisplayer;
    return FieldTable(Optional("content", &D::_contentView), Optional("instantiator", &D::_instantiator),
                      Optional("defaultChildView", &D::_defaultChildView));
  }

 protected:
  void Init();
  virtual void OnInit() {}

  // A new view on top when none shows or it is forced, else at the end of the queue.
  UIViewController* ShowQueued(const UIViewController* viewTemplate, const ClipRef& clip = {},
                               const ViewModelRef& model = {}, UIViewController* parentView = nullptr,
                               bool forced = false);
  void HideView(UIViewController* view, const ClipRef& clip, bool pop = false, Action<> onComplete = {});
  void EnableView(UIViewController* view, bool setAsLastSibling = true);
  void DisableView(UIViewController* view, bool popped = false);
  void Discard(UIViewController& view);  // off the screen, with nobody told
  UIViewController* LastHidden() const { return _lastHidden; }

 private:
  struct Showing {
    bool isFirst = false;
    bool isForcedPopup = false;  // the view below stays
    Action<> onComplete;
  };
  UIViewController* ShowInstantiatedView(UIViewController* view, const ClipRef& clip, const ViewModelRef& model,
                                         UIViewController* parentView, bool isForcedPopup = false,
                                         Action<> onComplete = {});
  void FinishShow(UIViewController* view, const Showing& showing);
  void FinishHide(UIViewController* view, bool isPopped, const Action<>& onComplete);
  bool IsAnyWaiting();  // of those whose reason still holds; the others end
  void ShowNextQueued();
  void GiveModel(UIViewController& view, const ViewModelRef& model);

  Ref<GameObject> _contentView;
  Ref<UIViewInstantiator> _instantiator;
  Ref<UIViewController> _defaultChildView;
  UIViewStack _stack;
  std::deque<UIQueueData> _queue;
  Ref<UIViewController> _lastHidden;
  bool _inited = false;
};

}  // namespace vexmo::ui
