#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::events {

class AbstractGameController;
class AbstractMetaController;

// The screen of a component. It is made anew for each showing, and gets its controller before that one's Show.
template <class TController>
class ComponentView : public ui::UIViewController {
 public:
  TController* Controller = nullptr;

  void SetModel(const ui::ViewModelRef&) override {}
};

using MetaComponentView = ComponentView<AbstractMetaController>;
using GameComponentView = ComponentView<AbstractGameController>;

}  // namespace vexmo::events
