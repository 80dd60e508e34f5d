/*
 * Opens the view set in the asset, full screen or as a popup, when a link asks for it. ViewAction
 * holds the view and lets it judge the parameters; the subclasses choose how it is shown.
 */
#include "shell/links/OpeningAction.h"

namespace vexmo::shell {

namespace {

using ui::UISystem;
using ui::UIViewController;

class ViewAction : public OpeningAction {
 public:
  bool ValidateDeepLinkParameters(const DeepLinkParameters& parameters) const override {
    return _view->ValidateDeepLinkParameters(parameters);
  }

  // Adds the view to the prefix and repeat settings inherited from DeepLinkAction.
  static constexpr auto Fields() { return ExtendFields<DeepLinkAction>(Field("view", &ViewAction::_view)); }

 protected:
  Ref<UIViewController> _view;
};

class DeepLinkFullscreenAction : public ViewAction {
  UIViewController* Open(UISystem& system) const override { return system.ShowFullScreen(_view.Get()); }
};

class DeepLinkPopupAction : public ViewAction {
  UIViewController* Open(UISystem& system) const override { return system.ShowPopup(_view.Get(), {}, true); }
};

}  // namespace

const Register<DeepLinkFullscreenAction, DeepLinkPopupAction> registered;

}  // namespace vexmo::shell
