#pragma once

#include <deque>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Sprite.h"
#include "ui/views/BaseViewControllerHeader.h"
#include "ui/views/IUnreadDataHandle.h"
#include "ui/views/IViewModel.h"
#include "ui/views/UIViewAnimator.h"

namespace vexmo::shell {
class DeepLinkParameters;
}

namespace vexmo::ui {

class UIViewDisplayer;

// A screen, page, popup or part of one: the component on the root of a view file. Displayers show and hide it and call
// its events in this order:
//   shown      OnParentsSet, SetModel, OnWillShow, the clip, OnShown
//   covered    OnWillHide as the other one starts to show, OnHidden when it has shown
//   uncovered  OnWillShow as the other one starts to hide, OnShown when it has hidden
//   closed     OnWillHide unless it has been called since OnWillShow, the clip, OnHidden
// OnRefresh comes after each OnWillShow, and again at most once a frame when what the player has, or what day it is,
// may have changed; to a covered view when it is uncovered, to one that still comes when it rests. Whoever fills the
// view listens to this alone. It keeps what is being typed or played, and sends nothing whose answer would change the
// state. OnOpened comes before OnWillShow and OnClosed before OnWillHide, once each, whichever way the view comes and
// goes.
class UIViewController : public Component {
 public:
  Event<> OnWillShow, OnRefresh, OnShown, OnWillHide, OnHidden, OnParentsSet;
  Event<> OnOpened, OnClosed;
  Event<bool> OnFront;  // with the end of the frame in which IsInFront has changed

  bool IsPersisted = true;                    // else it ends once it has been closed
  bool UseDefaultBackButtonBehaviour = true;  // the header's back button closes it
  bool DisableAndroidBackNavigation = false;  // the back key doesn't

  // Until it is closed, however much lies over it. Of pages, the chosen one.
  bool IsOpen() const { return _isOpen; }
  // It is what the player sees and can use: the top one of all layers, or the view that shows inside that one. None is
  // while a view still comes or goes, nor while the loading overlay, clouds, the help or an advertisement cover the
  // game. Whatever opens by itself asks first.
  bool IsInFront() const;
  // At once, or as soon as the view is in front. Dropped when it closes first.
  void WhenInFront(Action<> call);
  // Takes no step while the view isn't in front, though its timed waits run on, and ends when the view closes.
  void StartInFront(Routine routine);

  // None when the view is shown without a model.
  virtual void SetModel(const ViewModelRef& viewModel) = 0;

  // Closes this view, also under others; nothing while it is already leaving.
  virtual void Navigateback(bool triggeredByAndroidBack = false);
  virtual std::string GetTrackingValue() const { return {}; }
  virtual void NavBarTappedWhenActive() {}
  virtual std::unique_ptr<IUnreadDataHandle> GetUnreadHandle() { return std::make_unique<NullDataHandle>(); }
  virtual void TriggerDeepLinkParameters(const shell::DeepLinkParameters&) {}
  virtual bool ValidateDeepLinkParameters(const shell::DeepLinkParameters&) const { return true; }  // on the template
  virtual bool AreFieldsValid() const { return true; }
  virtual void ValidateForm(const std::string& = {}) {}
  virtual std::string ToString() const;
  // Asked of popups: one whose reason is gone closes by itself, or never opens. True as long as the player's own tap is
  // under way. A view without a model, or one that knows more than its model, answers itself.
  virtual bool IsStillTrue() const { return !_givenModel || _givenModel->IsStillTrue(); }

  // For displayers. Each callback comes when the clip has ended, or at once without one.
  void SetParents(UIViewDisplayer* displayer, UIViewController* view);
  void GiveModel(const ViewModelRef& model);
  void SetOpen(bool isOpen);
  void Show(const ClipRef& clip, Action<> onComplete);
  void Hide(const ClipRef& clip, Action<> onComplete);
  void EnableView(bool enable);
  void TriggerOnWillShow();
  void TriggerOnShown() { OnShown(); }
  void TriggerOnWillHide();  // once until it shows again
  void TriggerOnHidden() { OnHidden(); }
  void TriggerShowCallbacks();
  void FollowState();  // in every frame in which it is to be seen

  UIViewDisplayer* ParentDisplayer() const { return _parentDisplayer; }
  UIViewController* ParentViewController() const { return _parentViewController; }
  bool IsPopup() const;
  UIViewController* ViewInside() const;  // that its own displayer shows, none while it changes
  void MeetFront();                      // in every frame in which it is in front

  // The template's name: all its copies are the same view.
  const std::string& GetTag() const { return _tag; }
  void SetTag(std::string tag) { _tag = std::move(tag); }
  bool IsView(const UIViewController& view) const { return _tag == view._tag; }
  bool IsView(std::string_view tag) const { return _tag == tag; }

  UIViewAnimator& Animator() const { return *_animator; }
  IUIViewControllerHeader* Header() const { return _header; }
  bool UseDefaultHeader() const { return _useDefaultHeader; }
  vexmo::Canvas* Canvas() const { return _canvas; }

  // Of a page, for its button in the navigation bar.
  std::string ViewName() const;
  void SetViewNameOverride(std::string name) { _viewNameOverride = std::move(name); }
  bool ShowInNavBar() const { return _showInNavBar; }
  void SetShowInNavBar(bool showInNavBar) { _showInNavBar = showInNavBar; }
  const SpriteRef& ViewIcon() const { return _viewIcon; }
  const SpriteRef& ViewIconActive() const { return _viewIconActive; }
  void SetIcon(SpriteRef icon) { _viewIcon = std::move(icon); }
  const Colour& ViewTextColor() const { return _textColor; }
  const Colour& ViewColor1() const { return _viewColor1; }
  const Colour& ViewColor2() const { return _viewColor2; }
  GameObject* NavButtonTemplate() const { return _navButtonTemplate; }
  const std::string& StringId() const { return _stringId; }

  // A view that overrides these calls them first.
  void Start() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using V = UIViewController;
    return FieldTable(Field("tag", &V::_tag), Field("persisted", &V::IsPersisted),
                      Field("useDefaultBackButtonBehaviour", &V::UseDefaultBackButtonBehaviour),
                      Field("disableAndroidBackNavigation", &V::DisableAndroidBackNavigation),
                      Optional("animator", &V::_animator), Field("assertDefaultHeader", &V::_assertDefaultHeader),
                      Optional("header", &V::_header), Field("useDefaultHeader", &V::_useDefaultHeader),
                      Field("disableCanvasInsteadOfObject", &V::_disableCanvasInsteadOfObject),
                      Optional("canvas", &V::_canvas), Field("viewNameOverride", &V::_viewNameOverride),
                      Field("viewIcon", &V::_viewIcon), Field("viewIconActive", &V::_viewIconActive),
                      Field("viewName", &V::_viewNameKey), Field("textColour", &V::_textColor),
                      Field("viewColour1", &V::_viewColor1), Field("viewColour2", &V::_viewColor2),
                      Optional("navButton", &V::_navButtonTemplate), Field("stringId", &V::_stringId),
                      Field("applySafeAreaIfPopup", &V::_applySafeAreaIfPopup),
                      Field("showInNavBar", &V::_showInNavBar));
  }
  // A cross does what the header's back button does: "onClick": [{"target": "../..", "call": "Close"}].
  static constexpr auto Methods() { return MethodTable(Method("Close", &UIViewController::OnCloseTapped)); }

 protected:
  bool AssertDefaultHeader() const { return _assertDefaultHeader; }
  void SetAssertDefaultHeader(bool assertDefaultHeader) { _assertDefaultHeader = assertDefaultHeader; }

 private:
  void OnCloseTapped() { Navigateback(); }
  void DropWaiting();
  void Refresh();

  std::string _tag;
  Ref<UIViewAnimator> _animator;
  bool _assertDefaultHeader = true;  // a template takes the first header it finds below it
  Ref<BaseViewControllerHeader> _header;
  bool _useDefaultHeader = true;  // the parent view keeps its header while this one shows
  bool _disableCanvasInsteadOfObject = true;
  Ref<vexmo::Canvas> _canvas;
  std::string _viewNameOverride;
  SpriteRef _viewIcon, _viewIconActive;
  std::string _viewNameKey;
  Colour _textColor, _viewColor1, _viewColor2;
  Ref<GameObject> _navButtonTemplate;
  std::string _stringId;
  bool _applySafeAreaIfPopup = false;
  bool _showInNavBar = true;

  bool _triggeringOnHide = false;  // OnWillHide has been called since OnWillShow
  bool _addedPopupSafeArea = false;
  Ref<UIViewController> _parentViewController;
  Ref<UIViewDisplayer> _parentDisplayer, _ownDisplayer;
  ViewModelRef _givenModel;  // while it is open
  bool _isOpen = false;
  int _stateVersion = 0;  // that it shows
  std::deque<Action<>> _whenInFront;
  std::vector<RoutineHandle> _routinesInFront;
};

// A view without a model.
class SimpleViewController : public UIViewController {
 public:
  void SetModel(const ViewModelRef&) override {}
  void CompleteTemplate() override;
};

// For a part of a view, like a cell or a badge: `show` follows the OnRefresh of the view around it.
void RefreshWithView(const Component& part, Action<> show);

}  // namespace vexmo::ui
