#pragma once

#include <map>

#include "ads/assets/Asset.h"
#include "ads/assets/AssetManagerConfig.h"
#include "engine/core/Routine.h"

namespace vexmo::ads {

class DiskPersistence;

// Pictures and texts by their address: from memory, else from its folder, else from the web.
class AssetManagerApi : public Owner {
 public:
  using Callback = Action<const Asset&>;

  AssetManagerApi();
  ~AssetManagerApi() override;

  void Init(const AssetManagerConfig& config);  // may be tried again when it failed
  bool IsInitialized() const { return _disk != nullptr; }
  bool HasInitializeError() const { return _initializeError.has_value(); }
  const std::optional<std::string>& InitializeError() const { return _initializeError; }

  // One for each distinct address. The callback hears of each when it is ready or has failed, but not of one whose
  // download somebody else began.
  std::vector<AssetRef> GetAssets(const std::vector<std::string>& urls, const Callback& callback);
  AssetRef GetAsset(const std::string& url, const Callback& callback);
  void WarmupAssets(const std::vector<std::string>& urls) { GetAssets(urls, {}); }
  void DeleteFromDiskOtherAssetsThan(const std::vector<std::string>& urls);

 private:
  bool ValidateInitialization() const;
  AssetRef CreateAsset(const std::string& url) const;
  AssetRef Get(const std::string& url, const Callback& callback);
  Routine Load(AssetRef asset, Callback callback);
  Routine ReadFromDisk(Asset& asset);
  Routine Download(Asset& asset);

  FileType _fileType = FileType::Images;
  std::unique_ptr<DiskPersistence> _disk;
  std::optional<std::string> _initializeError;
  std::map<std::string, AssetRef> _memory;
};

}  // namespace vexmo::ads
