#include "shell/links/OpeningAction.h"

namespace vexmo::shell {

using ui::UISystem;
using ui::UIViewController;

void OpeningAction::Run(const DeepLinkParameters& parameters, DeepLinkActionCallback onFinished) {
  UISystem* system = UISystem::Instance();
  if (UIViewController* shown = system ? Open(*system) : nullptr) shown->TriggerDeepLinkParameters(parameters);
  onFinished({.CanRerun = true});
}

}  // namespace vexmo::shell
