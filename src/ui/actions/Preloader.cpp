/*
 * Makes the Preloader component known under the name "Preloader".
 */
#include "ui/actions/Preloader.h"

namespace vexmo::ui {

const RegisterComponent<Preloader> registered("Preloader");

}  // namespace vexmo::ui
