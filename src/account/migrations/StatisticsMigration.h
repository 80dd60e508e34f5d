#pragma once

#include "engine/core/Routine.h"

namespace vexmo::account {

class VexmoUserMethods;

// The server moves the statistics of old players once. The document comes first: its date decides.
Routine MigrateStatistics(VexmoUserMethods& user);

}  // namespace vexmo::account
