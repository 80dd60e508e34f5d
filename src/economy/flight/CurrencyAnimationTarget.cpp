/*
 * Ties a landing place to a view, and registers it with the currency manager when that view will
 * show or comes to the front. The place registered last is thus the one preferred for its
 * currency.
 */
#include "economy/flight/CurrencyAnimationTarget.h"

#include "economy/currency/CurrencyManager.h"
#include "ui/system/UISystem.h"
#include "ui/views/UIViewController.h"

namespace vexmo::economy {

void CurrencyAnimationTarget::Init(ui::UIViewController* viewController) {
  // Keeping the first view also keeps the handlers from being added twice.
  if (!viewController || _viewController) return;
  _viewController = viewController;
  viewController->OnWillShow.Add({this, &CurrencyAnimationTarget::OnViewControllerWillShow});
  viewController->OnFront.Add({this, [this](bool isInFront) {  // a popup may have had counters of its own
                                 if (isInFront) RegisterTargetAsLatest();
                               }});
}

// Also above the pages, in the view that holds them all.
bool CurrencyAnimationTarget::IsInFront() const {
  const ui::UIViewController* const front = ui::UISystem::Instance()->GetFrontView();
  // Climbs from the front view towards the root; meeting this target's view means that the front
  // view lies inside it.
  const GameObject* object = front ? &front->Object() : nullptr;
  while (object && _viewController && object != &_viewController->Object()) object = object->Parent();
  return object || (_viewController && _viewController->IsInFront());
}

void CurrencyAnimationTarget::RegisterTargetAsLatest() {
  if (!_disableRegisterAsAnimationTarget && Object().IsActive())
    CurrencyManager::Instance()->RegisterTargetAsLatest(*this);
}

}  // namespace vexmo::economy
