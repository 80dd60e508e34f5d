#include "services/routines/RoutineRunner.h"

#include "engine/core/Log.h"

namespace vexmo::services {

namespace {
const RegisterComponent<RoutineRunner> runner("RoutineRunner");
const RegisterComponent<core::RoutineRunner> coreRunner("CoreRoutineRunner");
}  // namespace

void core::RoutineRunner::Note(const std::string& text) { Log::Information("[RoutineRunner] " + text); }
void core::RoutineRunner::Complain(const std::string& text) { Log::Error("❌ [RoutineRunner] " + text); }

}  // namespace vexmo::services
