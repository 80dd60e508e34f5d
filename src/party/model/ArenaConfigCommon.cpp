/*
 * Asks for the shared party settings by property name at each call.
 */
#include "party/model/ArenaConfigCommon.h"

#include "backend/HubModules.h"

namespace vexmo::party {

ArenaConfigCommon ArenaConfigCommon::Read() { return backend::ClientProperty<ArenaConfigCommon>("PartyMode"); }

}  // namespace vexmo::party
