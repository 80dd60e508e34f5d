/*
 * Turns a link into a visible page in two steps: validation first, then Run, which calls the
 * subclass's Open and gives the parameters to the controller it returns. The subclasses differ in
 * how they open and in what they accept.
 */
#include "shell/links/DeepLinkAction.h"
#include "ui/system/UISystem.h"

// The links that open a screen, a popup or a page, and hand their parameters to it.
namespace vexmo::shell {

using ui::UISystem;
using ui::UIViewController;

namespace {

class OpeningAction : public DeepLinkAction {
 public:
  void Run(const DeepLinkParameters& parameters, DeepLinkActionCallback) override {
    UISystem* system = UISystem::Instance();
    // Without a UI system, or when Open returns null, the parameters are dropped.
    if (UIViewController* shown = system ? Open(*system) : nullptr) shown->TriggerDeepLinkParameters(parameters);
  }

 protected:
  virtual UIViewController* Open(UISystem& system) const = 0;
};

class ViewAction : public OpeningAction {
 public:
  bool ValidateDeepLinkParameters(const DeepLinkParameters& parameters) const override {
    // Asks the same view that Open later passes to the system, so bad parameters can be turned
    // down before anything is shown.
    return _view->ValidateDeepLinkParameters(parameters);
  }

  static constexpr auto Fields() { return ExtendFields<DeepLinkAction>(Field("view", &ViewAction::_view)); }

 protected:
  Ref<UIViewController> _view;
};

class DeepLinkFullscreenAction : public ViewAction {
  // Though private here, it is reached through the declaration in OpeningAction.
  UIViewController* Open(UISystem& system) const override { return system.ShowFullScreen(_view.Get()); }
};

class DeepLinkPopupAction : public ViewAction {
  UIViewController* Open(UISystem& system) const override { return system.ShowPopup(_view.Get(), {}, true); }
};

class DeepLinkTabAction : public OpeningAction {
 public:
  bool ValidateDeepLinkParameters(const DeepLinkParameters&) const override { return true; }

  static constexpr auto Fields() { return ExtendFields<DeepLinkAction>(Field("tag", &DeepLinkTabAction::_tag)); }

 private:
  UIViewController* Open(UISystem& system) const override { return _tag.empty() ? nullptr : system.GoToTag(_tag); }

  std::string _tag;
};

// Only the three concrete classes are registered; OpeningAction and ViewAction leave Open without
// a body and can't be created.
const RegisterAsset<DeepLinkFullscreenAction> fullscreenAction("DeepLinkFullscreenAction");
const RegisterAsset<DeepLinkPopupAction> popupAction("DeepLinkPopupAction");
const RegisterAsset<DeepLinkTabAction> tabAction("DeepLinkTabAction");

}  // namespace

}  // namespace vexmo::shell
