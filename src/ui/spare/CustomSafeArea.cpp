#include "engine/objects/ComponentClass.h"
#include "ui/fitting/DeviceUtils.h"

namespace vexmo::ui {

// Fills its parent but for a strip at the top, as high as what is cut off at the bottom of the screen.
class CustomSafeArea : public Component {
 public:
  void Start() override { Transform().SetOffsets({0, 0}, {0, -DeviceUtils::GetSafeArea(true, false).y}); }
};

const Register<CustomSafeArea> registered;

}  // namespace vexmo::ui
