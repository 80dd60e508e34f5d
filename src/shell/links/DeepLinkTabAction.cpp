/*
 * Opens the page with the asset's tag for a link, while OpeningAction passes on the parameters. An
 * empty tag gives no controller, so nothing opens and nobody receives them.
 */
#include "shell/links/OpeningAction.h"

namespace vexmo::shell {

namespace {

using ui::UISystem;
using ui::UIViewController;

class DeepLinkTabAction : public OpeningAction {
 public:
  bool ValidateDeepLinkParameters(const DeepLinkParameters&) const override { return true; }

  static constexpr auto Fields() { return ExtendFields<DeepLinkAction>(Field("tag", &DeepLinkTabAction::_tag)); }

 private:
  UIViewController* Open(UISystem& system) const override { return _tag.empty() ? nullptr : system.GoToTag(_tag); }

  std::string _tag;
};

}  // namespace

const Register<DeepLinkTabAction> registered;

}  // namespace vexmo::shell
