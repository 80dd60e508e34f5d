#include "connector/Request.h"

#include <algorithm>

#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

void RequestMembers::SetTrack(KeyValue track) {
  if (!tracks) tracks.emplace();
  std::erase_if(*tracks, [&](const KeyValue& each) { return each.key == track.key; });
  tracks->push_back(std::move(track));
}

RequestMembers& RequestMembers::TrackVars(const connector::TrackVars& variables) {
  for (const KeyValue& variable : variables.BackingMap()) SetTrack(variable);
  return *this;
}

void RequestMembers::AddGlobalTrackVar(const GlobalTrackVar& variable) {
  std::optional<std::string> value;
  try {
    value = variable.value();
  } catch (const std::exception& error) {
    CoreLogger::LogError(error.what());
  }
  const auto hasKey = [&](const KeyValue& each) { return each.key == variable.key; };
  if (!tracks || std::none_of(tracks->begin(), tracks->end(), hasKey)) SetTrack({variable.key, value});
}

}  // namespace vexmo::connector
