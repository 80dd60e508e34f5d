#include "services/singletons/EngineEventsProvider.h"

namespace vexmo::services {

namespace {
const RegisterComponent<EngineEventsProvider> provider("EngineEventsProvider");
}

}  // namespace vexmo::services
