#include "ui/system/ViewsSource.h"

namespace vexmo::ui {

const RegisterAsset<ViewsSource> registered("ViewsSource");

}  // namespace vexmo::ui
