/*
 * Holds the folders for data, cache and assets, worked out from the environment when the shared
 * state is made. The getters return copies, so a later Use call changes what they give next, not
 * the paths handed out before.
 */
#include "engine/data/Folders.h"

#include <cstdlib>

#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {
using std::filesystem::path;

path Variable(const char* name) {
  // getenv gives null for a missing variable, from which no path can be made.
  const char* value = std::getenv(name);
  return value ? value : "";
}

// An empty variable counts as missing.
path Chosen(const char* ownVariable, const char* systemVariable, const char* belowHome) {
  // The own variable is taken as it is, the system's gets a folder below it. With
  // XDG_CACHE_HOME=/x the cache is /x/vexmo; with neither variable and HOME=/home/me it is
  // /home/me/.cache/vexmo.
  if (const path own = Variable(ownVariable); !own.empty()) return own;
  if (const path system = Variable(systemVariable); system.is_absolute()) return system / "vexmo";
  const path home = Variable("HOME");
  return (home.empty() ? std::filesystem::temp_directory_path() : home) / belowHome / "vexmo";
}

path ChosenAssets() {
  const path own = Variable("VEXMO_ASSETS");
  return own.empty() ? path(VEXMO_ASSET_FOLDER) : own;
}

struct FoldersState {
  path data = Chosen("VEXMO_DATA", "XDG_DATA_HOME", ".local/share");
  path cache = Chosen("VEXMO_CACHE", "XDG_CACHE_HOME", ".cache");
  path assets = ChosenAssets();
};
}  // namespace

path Folders::Data() { return ProcessWide<FoldersState>().data; }
path Folders::Cache() { return ProcessWide<FoldersState>().cache; }
path Folders::Assets() { return ProcessWide<FoldersState>().assets; }

void Folders::UseData(path folder) { ProcessWide<FoldersState>().data = std::move(folder); }
void Folders::UseCache(path folder) { ProcessWide<FoldersState>().cache = std::move(folder); }
void Folders::UseAssets(path folder) { ProcessWide<FoldersState>().assets = std::move(folder); }

}  // namespace vexmo
