/*
 * Hands out views for templates from one shared list. GetView returns the oldest live entry that
 * IsView matches, and InstantiateView makes what is missing and appends it. Init fills the list
 * once, and DestroyView takes a view out before ending its object.
 */
#include "ui/displayers/UIViewInstantiator.h"

#include <algorithm>

#include "engine/objects/Template.h"

namespace vexmo::ui {

void UIViewInstantiator::Init(GameObject& parent, UIViewController* defaultChildView) {
  // The flag is set before any work, so a second call changes nothing.
  if (std::exchange(_inited, true)) return;
  // The default child goes in first, so GetView finds it before a pre-warmed view of the same
  // kind.
  if (defaultChildView) _instantiatedViews.push_back(defaultChildView);
  for (const auto& view : _preWarmViews) InstantiateView(*view, parent);
}

UIViewController& UIViewInstantiator::GetView(const UIViewController& viewTemplate, GameObject& parent, bool forceNew) {
  if (!forceNew)
    for (const auto& view : _instantiatedViews)
      if (view && view->IsView(viewTemplate)) return *view;
  return InstantiateView(viewTemplate, parent);
}

UIViewController& UIViewInstantiator::InstantiateView(const UIViewController& viewTemplate, GameObject& parent) {
  UIViewController& view = Instantiate(viewTemplate, &parent);
  _instantiatedViews.push_back(view);
  if (view.Canvas()) {
    view.Transform().Scale = {1, 1, 1};
    view.Transform().StretchOverParent();
  }
  return view;
}

UIViewController& UIViewInstantiator::GetClone(const UIViewController& viewTemplate, GameObject& parent) {
  auto last = _instantiatedViews.end();
  for (auto view = _instantiatedViews.begin(); view != _instantiatedViews.end(); ++view)
    if (*view && (*view)->IsView(viewTemplate)) {
      (*view)->IsPersisted = false;
      last = view;
    }
  // The erase waits until the loop is over, since it would invalidate the iterator that walks the
  // list.
  if (last != _instantiatedViews.end()) _instantiatedViews.erase(last);
  return InstantiateView(viewTemplate, parent);
}

void UIViewInstantiator::DestroyView(UIViewController& view) {
  // Entries whose objects have ended are swept out on the same pass.
  std::erase_if(_instantiatedViews, [&](const auto& each) { return !each || each.Get() == &view; });
  view.Object().Destroy();
}

const Register<UIViewInstantiator> registered;

}  // namespace vexmo::ui
