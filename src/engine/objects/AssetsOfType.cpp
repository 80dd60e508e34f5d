/*
 * Reads the data folder's assets to index their names by type; those without a type are left out.
 */
#include "engine/objects/AssetsOfType.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/AssetFiles.h"

namespace vexmo {

namespace {

struct Index {
  std::map<std::string, std::vector<std::string>> namesByType;

  Index() {
    const AssetFiles files("data");
    for (const std::string& name : files.Names())
      if (const Json content = files.Read(name); content.contains("type"))
        namesByType[content["type"].get<std::string>()].push_back(name);
  }
};

}  // namespace

// An unknown type gets an empty list entered, so there is always something to refer to.
const std::vector<std::string>& AssetsOfType(const std::string& type) { return ProcessWide<Index>().namesByType[type]; }

}  // namespace vexmo
