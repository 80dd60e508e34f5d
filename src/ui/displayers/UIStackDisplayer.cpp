#include "ui/displayers/UIStackDisplayer.h"

namespace vexmo::ui {

const Register<UIStackDisplayer> registered;

}  // namespace vexmo::ui
