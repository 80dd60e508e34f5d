/*
 * Registers EngineEventsProvider while the program's static objects are being built.
 */
#include "services/singletons/EngineEventsProvider.h"

namespace vexmo::services {

const Register<EngineEventsProvider> registered;

}  // namespace vexmo::services
