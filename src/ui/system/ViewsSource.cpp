/*
 * Registers ViewsSource with the engine; its lookups are in the header.
 */
#include "ui/system/ViewsSource.h"

namespace vexmo::ui {

const Register<ViewsSource> registered;

}  // namespace vexmo::ui
