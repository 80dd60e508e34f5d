#include "shell/carousel/strip/HorizontalLockedScroll.h"

namespace vexmo::shell {

const RegisterComponent<HorizontalLockedScroll> horizontalLockedScroll("HorizontalLockedScroll");

}  // namespace vexmo::shell
