#include "ui/views/UIViewController.h"

#include "services/texts/Localisation.h"
#include "ui/popups/PopupLayerViewSafeArea.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::ui {

const RegisterComponent<SimpleViewController> simpleViewController("SimpleViewController");

void UIViewController::CompleteTemplate() {
  _tag = Name();
  if (_assertDefaultHeader && !_header) _header = Object().GetComponentInChildren<BaseViewControllerHeader>(true);
  _animator = GetComponent<UIViewAnimator>();
  if (!_animator) {
    _animator = Object().AddComponent<UIViewAnimator>();
    _animator->CompleteTemplate();
  }
  _canvas = GetComponent<vexmo::Canvas>();
}

void UIViewController::Start() {
  if (UseDefaultBackButtonBehaviour && _header)
    _header->OnBackButtonPressed().Add({this, &UIViewController::OnHeaderBack});
  if (_applySafeAreaIfPopup && IsPopup() && !std::exchange(_addedPopupSafeArea, true))
    Object().AddComponent<PopupLayerViewSafeArea>();
  ValidateForm();
}

void UIViewController::Navigateback(bool) {
  if (_parentDisplayer && _parentDisplayer->Stack().Holds(*this)) _parentDisplayer->NavigateBack();
}

std::string UIViewController::ToString() const {
  const GameObject* parent = Object().Parent();
  return fmt::format("[UIViewController] name:{} tag:{} parent:{}", Name(), _tag, parent ? parent->Name : "none");
}

void UIViewController::SetParents(UIViewDisplayer* displayer, UIViewController* view) {
  _parentDisplayer = displayer;
  _parentViewController = view;
  OnParentsSet();
}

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
  if (enable || !usesCanvas) Object().SetActive(enable);
}

void UIViewController::TriggerOnWillShow() {
  if (_header) _header->OnWillShow();
  _triggeringOnHide = false;
  OnWillShow();
}

void UIViewController::TriggerOnWillHide() {
  if (!std::exchange(_triggeringOnHide, true)) OnWillHide();
}

void UIViewController::TriggerShowCallbacks() {
  TriggerOnWillShow();
  OnShown();
}

bool UIViewController::IsPopup() const { return dynamic_cast<UIPopupDisplayer*>(_parentDisplayer.Get()); }

std::string UIViewController::ViewName() const {
  if (!_viewNameOverride.empty() || _viewNameKey.empty()) return _viewNameOverride;
  return services::Localisation::Text(_viewNameKey);
}

void SimpleViewController::CompleteTemplate() {
  SetAssertDefaultHeader(false);
  UIViewController::CompleteTemplate();
}

}  // namespace vexmo::ui
