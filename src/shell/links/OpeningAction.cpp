/*
 * Closes the privacy pages, opens the subclass's page and hands it the link's parameters.
 */
#include "shell/links/OpeningAction.h"

#include "privacy/hub/ZephCenter.h"

namespace vexmo::shell {

using ui::UISystem;
using ui::UIViewController;

void OpeningAction::Run(const DeepLinkParameters& parameters, DeepLinkActionCallback onFinished) {
  privacy::ZephCenter::ClosePages();
  UISystem* system = UISystem::Instance();
  if (UIViewController* shown = system ? Open(*system) : nullptr) shown->TriggerDeepLinkParameters(parameters);
  // Reported even when nothing opened, so the service forgets this use of the link.
  onFinished({.CanRerun = true});
}

}  // namespace vexmo::shell
