#include "connector/IPersistence.h"

#include <string>

#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

namespace {
constexpr std::string_view PlayerPrefix = "player-";
}

std::string IPersistence::OfPlayer(int64_t userId, std::string_view name) {
  return fmt::format("{}{}.{}", PlayerPrefix, userId, name);
}

bool IPersistence::IsOfPlayer(std::string_view name) { return name.starts_with(PlayerPrefix); }

void IPersistence::Clear() {
  for (const std::string& name : Keys())
    if (!IsOfPlayer(name)) Remove(name);
}

void IPersistence::ReportUnreadable(const std::exception& error) {
  CoreLogger::LogWarning(fmt::format("cannot read a stored value: {}", error.what()));
}

}  // namespace vexmo::connector
