#include "social/themes/ThemableRuntimeComponents.h"

#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

const RegisterComponent<ThemableRuntimeComponents> themableRuntimeComponents("ThemableRuntimeComponents");

void ThemableRuntimeComponents::OnComponentsInstatiated() {
  if (auto* view = Object().GetComponentInParents<ui::ThemableView>())
    view->AddRuntimeComponents(Object().GetComponentsInChildren<ui::ThemableComponent>(true));
}

}  // namespace vexmo::social
