#include "connector/IPersistence.h"

#include <string>

#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

void IPersistence::Clear() {
  for (const std::string& name : Keys()) Remove(name);
}

void IPersistence::ReportUnreadable(const std::exception& error) {
  CoreLogger::LogWarning(fmt::format("cannot read a stored value: {}", error.what()));
}

}  // namespace vexmo::connector
