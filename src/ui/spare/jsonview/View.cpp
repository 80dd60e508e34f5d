/*
 * Finds a view's neighbours by walking the object tree, and raises OnSetup at each change of the
 * initialized flag, even to the same value.
 */
#include "ui/spare/jsonview/View.h"

namespace vexmo::ui {

void View::SetInitialized(bool initialized) {
  _initialized = initialized;
  OnSetup(*this);
}

View* View::Parent() const {
  const GameObject* above = Object().Parent();
  return above ? above->GetComponentInParents<View>() : nullptr;
}

std::vector<View*> View::Children() const {
  std::vector<View*> views;
  if (const GameObject* container = ChildContainer())
    for (const GameObject* child : container->Children())
      if (View* view = child->GetComponent<View>()) views.push_back(view);
  return views;
}

void View::DestroyChildren(GameObject& parent) {
  // Runs backwards, so removing a child can't shift those still to visit.
  for (size_t i = parent.ChildCount(); i-- > 0;) parent.Child(i).Destroy();
}

}  // namespace vexmo::ui
