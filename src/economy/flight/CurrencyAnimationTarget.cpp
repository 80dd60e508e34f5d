#include "economy/flight/CurrencyAnimationTarget.h"

#include "economy/currency/CurrencyManager.h"
#include "ui/views/UIViewController.h"

namespace vexmo::economy {

void CurrencyAnimationTarget::Init(ui::UIViewController* viewController) {
  if (!viewController || _viewController) return;
  _viewController = viewController;
  viewController->OnWillShow.Add({this, &CurrencyAnimationTarget::OnViewControllerWillShow});
  viewController->OnFront.Add({this, [this](bool isInFront) {  // a popup may have had counters of its own
                                 if (isInFront) RegisterTargetAsLatest();
                               }});
}

void CurrencyAnimationTarget::RegisterTargetAsLatest() {
  if (!_disableRegisterAsAnimationTarget && Object().IsActive())
    CurrencyManager::Instance()->RegisterTargetAsLatest(*this);
}

}  // namespace vexmo::economy
