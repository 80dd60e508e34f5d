/*
 * Collects the themable components below this object and adds them to a ThemableView above it;
 * without one, nothing happens.
 */
#include "social/themes/ThemableRuntimeComponents.h"

#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

void ThemableRuntimeComponents::OnComponentsInstatiated() {
  if (auto* view = Object().GetComponentInParents<ui::ThemableView>())
    view->AddRuntimeComponents(Object().GetComponentsInChildren<ui::ThemableComponent>(true));
}

const Register<ThemableRuntimeComponents> registered;

}  // namespace vexmo::social
