/*
 * Settles the one device id of this process: an id in memory wins, then the first file that has
 * one, then a new Guid. RestoreDeviceId takes the result into memory and rewrites each stored copy
 * that differs.
 */
#include "platform/DeviceId.h"

#include "engine/core/ProcessWide.h"
#include "engine/core/Random.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {

constexpr std::string_view IdentityFiles[] = {"identity.json", "identity-copy.json"};

struct Identity {
  std::string id;

  static constexpr auto Fields() { return FieldTable(Field("id", &Identity::id)); }
};

}  // namespace

std::string KeptDeviceId() {
  std::string id = ProcessWide<Identity>().id;
  for (const std::string_view file : IdentityFiles)
    if (id.empty()) id = Recall<Identity>(file).id;
  RestoreDeviceId(id.empty() ? Random::Guid() : id);
  return ProcessWide<Identity>().id;
}

void RestoreDeviceId(const std::string& id) {
  Identity& identity = ProcessWide<Identity>();
  // An id that is held already touches no file, so repeated calls cost no reads.
  if (std::exchange(identity.id, id) == id) return;
  for (const std::string_view file : IdentityFiles)
    if (Recall<Identity>(file).id != id) Remember(file, identity);
}

}  // namespace vexmo::platform
