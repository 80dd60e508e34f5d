#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::ui {

// Makes the views of a displayer and keeps them for the next time.
class UIViewInstantiator : public Component {
 public:
  void Init(GameObject& parent, UIViewController* defaultChildView);

  UIViewController& GetView(const UIViewController& viewTemplate, GameObject& parent, bool forceNew);
  UIViewController& InstantiateView(const UIViewController& viewTemplate, GameObject& parent);
  // A new one, while the present ones end when they are closed.
  UIViewController& GetClone(const UIViewController& viewTemplate, GameObject& parent);
  void DestroyView(UIViewController& view);

  static constexpr auto Fields() { return FieldTable(Field("preWarm", &UIViewInstantiator::_preWarmViews)); }

 private:
  std::vector<Ref<UIViewController>> _preWarmViews;
  std::vector<Ref<UIViewController>> _instantiatedViews;  // the oldest first
  bool _inited = false;
};

}  // namespace vexmo::ui
