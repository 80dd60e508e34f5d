#include "engine/objects/Component.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Keeps its object drawn above its siblings.
class KeepAsLastSibling : public Component {
 public:
  void OnEnable() override { Object().MoveToFront(); }
};

const Register<KeepAsLastSibling> registered;

}  // namespace vexmo::ui
