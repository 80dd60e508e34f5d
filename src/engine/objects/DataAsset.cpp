/*
 * Keeps one process-wide list of loaded data assets and a table from class names to the functions
 * that build them. A lookup by name returns the loaded asset or reads its JSON file, picks the
 * class by "type" and hands the rest to Make. A class must be registered before an asset of it is
 * looked up by name.
 */
#include "engine/objects/DataAsset.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/AssetFiles.h"

namespace vexmo {

namespace {

std::unordered_map<std::string, Assets::Type>& Types() {
  // Made at the first call and never deleted, so registrations before main find it ready, whatever
  // order they run in.
  static auto* types = new std::unordered_map<std::string, Assets::Type>;
  return *types;
}

struct LoadedAssets {
  std::vector<std::unique_ptr<DataAsset>> all;
  AssetFiles files{"data"};
};

DataAsset* FindLoaded(const std::string& name) {
  for (const auto& asset : ProcessWide<LoadedAssets>().all)
    if (asset->Name() == name) return asset.get();
  return nullptr;
}

}  // namespace

void Assets::Register(std::string_view name, const Type& type) {
  if (Types().emplace(name, type).second) return;
  fmt::print(stderr, "Two classes of data assets are registered as {}\n", name);  // there is no log before main
  std::abort();
}

std::vector<DataAsset*> Assets::Loaded() {
  std::vector<DataAsset*> loaded;
  for (const auto& asset : ProcessWide<LoadedAssets>().all) loaded.push_back(asset.get());
  return loaded;
}

bool Assets::Exists(const std::string& name) { return FindLoaded(name) || ProcessWide<LoadedAssets>().files.Has(name); }

std::vector<std::string> Assets::Names() { return ProcessWide<LoadedAssets>().files.Names(); }

DataAsset& Assets::Named(const std::string& name) {
  if (DataAsset* loaded = FindLoaded(name)) return *loaded;
  Json settings = ProcessWide<LoadedAssets>().files.Read(name);
  const auto type = settings.find("type");
  // A missing "type" and an unregistered one both end up as end(), so one check covers them.
  const auto found = type == settings.end() ? Types().end() : Types().find(type->get<std::string>());
  if (found == Types().end()) throw JsonError("data asset " + name + ": its \"type\" is no known class");
  settings.erase("type");
  return Make(name, found->second, settings);
}

DataAsset& Assets::Make(const std::string& name, const Type& type, const Json& settings) {
  if (FindLoaded(name)) throw std::logic_error("there are two data assets named " + name);
  auto& all = ProcessWide<LoadedAssets>().all;
  DataAsset& asset = *all.emplace_back(type.create());  // first in the list: assets may refer to each other
  asset._name = name;
  try {
    type.wire(asset, settings);
    if (const auto missing = type.firstMissing(asset); !missing.empty()) throw JsonError(missing + " is not set");
  } catch (const std::exception& error) {
    // Found by address, not taken from the back: wiring may have appended other assets after this
    // one. They stay.
    std::erase_if(all, [&](const auto& each) { return each.get() == &asset; });
    throw JsonError("data asset " + name + ": " + error.what());
  }
  asset.OnLoad();
  return asset;
}

}  // namespace vexmo
