#include "engine/objects/ComponentClass.h"
#include "ui/views/UIViewController.h"

namespace vexmo::events {

// A screen for the shell that only shows what its view file holds.
class EventMainContentView : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
};

const Register<EventMainContentView> registered;

}  // namespace vexmo::events
