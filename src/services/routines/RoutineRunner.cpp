/*
 * Logs the core runner's notes and complaints and registers both runners.
 */
#include "services/routines/RoutineRunner.h"

#include "engine/core/Log.h"

namespace vexmo::services {

void core::RoutineRunner::Note(const std::string& text) { Log::Information("[RoutineRunner] " + text); }
void core::RoutineRunner::Complain(const std::string& text) { Log::Error("❌ [RoutineRunner] " + text); }

// Both classes are called RoutineRunner, so these names tell them apart.
const Register<RoutineRunner, core::RoutineRunner> registered({"RoutineRunner", "CoreRoutineRunner"});

}  // namespace vexmo::services
