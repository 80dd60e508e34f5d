#pragma once

#include <map>

#include "engine/canvas/Sprite.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::services {

// The pictures that the server names by address: kept in memory, on request also on disk, and downloaded once however
// many views ask for one.
class CloudImageCache : public DataAsset {
 public:
  using SpriteLoaded = Action<const SpriteRef&>;

  static CloudImageCache& Instance() { return Assets::Named<CloudImageCache>("CloudImageCache"); }

  // The picture, when it is here: `loaded` has then been called with it. Otherwise none, and `loaded` gets it when it
  // has come, or none when it can't be had. An empty address never calls back.
  SpriteRef Get(const std::string& url, const SpriteLoaded& loaded = {}, bool saveToDisk = false);
  void Dispose(const std::string& url);  // from memory alone

  std::filesystem::path GetFolderPath() const;
  std::filesystem::path GetFilePath(const std::string& url) const;

  static constexpr auto Fields() { return FieldTable(Field("folder", &CloudImageCache::_folder)); }

 private:
  SpriteRef ReadFile(const std::string& url) const;
  void Download(const std::string& url, bool saveToDisk);
  void Answer(const std::string& url, const SpriteRef& sprite);
  void WriteFile(const std::string& url, const Bitmap& picture) const;

  std::string _folder = "CloudImageCache";
  std::map<std::string, std::vector<SpriteLoaded>> _listeners;  // of the downloads under way
  std::map<std::string, SpriteRef> _loadedSprites;
};

}  // namespace vexmo::services
