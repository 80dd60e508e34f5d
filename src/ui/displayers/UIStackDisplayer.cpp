#include "ui/displayers/UIStackDisplayer.h"

namespace vexmo::ui {

const RegisterComponent<UIStackDisplayer> uiStackDisplayer("UIStackDisplayer");

}  // namespace vexmo::ui
