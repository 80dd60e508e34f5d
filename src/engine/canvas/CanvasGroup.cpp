#include "engine/canvas/CanvasGroup.h"

namespace vexmo {

const RegisterComponent<CanvasGroup> canvasGroup("CanvasGroup");

}  // namespace vexmo
