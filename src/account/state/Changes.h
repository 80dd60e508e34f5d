#pragma once

#include <map>
#include <string>

#include "engine/data/Fields.h"

namespace vexmo::account {

// When each member of a document was changed, in ticks of the server's clock. Those of its records of settings count
// one by one, as "userData.wasOnboarded".
using Changes = std::map<std::string, int64_t>;

// What every document of the player's begins with.
struct VersionedState {
  int64_t lastUpdated = 0;              // UTC, in ticks
  int version = 0;                      // raised with every save; 0 is none
  std::optional<Changes> changed;       // older games don't keep them: then everything is as old as the last save
  bool hasPendingServerUpdate = false;  // until the server has all of it; forgotten with the process

  static constexpr auto Fields() {
    return FieldTable(Field("lastUpdated", &VersionedState::lastUpdated), Field("version", &VersionedState::version),
                      Field("changed", &VersionedState::changed));
  }
};

// A document as text, with what is known of its age.
struct Copy {
  const VersionedState& state;
  Json json;
};

// The times of `now`, whose members were changed at `time` where they differ from `before`.
Changes NoteChanges(const Copy& before, const Copy& now, int64_t time);
// Each member from the copy that changed it later, the server's when both did at once.
Json TakeLaterChanges(const Copy& local, const Copy& server);
bool HasSameMembers(const Json& one, const Json& other);

}  // namespace vexmo::account
