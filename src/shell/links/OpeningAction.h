/*
 * Fixes the order of steps for links that open something; subclasses supply only Open, which may
 * return null.
 */
#pragma once

#include "shell/links/DeepLinkAction.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

class OpeningAction : public DeepLinkAction {
 public:
  void Run(const DeepLinkParameters& parameters, DeepLinkActionCallback onFinished) override;

 protected:
  virtual ui::UIViewController* Open(ui::UISystem& system) const = 0;
};

}  // namespace vexmo::shell
