/*
 * Registers the component whose hooks and events the header defines.
 */
#include "services/spare/EngineEventsProvider.h"

namespace vexmo::services {

const Register<EngineEventsProvider> registered;

}  // namespace vexmo::services
