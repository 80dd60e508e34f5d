/*
 * Loads a JSON file of version strings into a map that is shared by the whole process.
 */
#include "tracking/typed/schema/TrackingVersion.h"

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::tracking::typed {

namespace {

struct VersionTable {
  std::map<std::string, std::string> versions;

  VersionTable() {
    const auto file = Folders::Assets() / "resources/CoreTracking/tracking_version.json";
    // Reading, parsing and filling share one guard, so a failure in any of them leaves the caller
    // with a usable map and not an exception.
    Guarded("TrackingVersion", [&] { FromJson(ParseJson(Files::Read(file), file.string()), versions); });
  }
};

}  // namespace

const std::map<std::string, std::string>& TrackingVersion::TrackingVersionsDict() {
  return ProcessWide<VersionTable>().versions;
}

}  // namespace vexmo::tracking::typed
