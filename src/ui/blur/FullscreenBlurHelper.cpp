/*
 * Makes the FullscreenBlurHelper component known under the name "FullscreenBlurHelper".
 */
#include "ui/blur/FullscreenBlurHelper.h"

namespace vexmo::ui {

const RegisterComponent<FullscreenBlurHelper> fullscreenBlurHelper("FullscreenBlurHelper");

}  // namespace vexmo::ui
