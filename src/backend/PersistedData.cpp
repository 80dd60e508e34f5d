/*
 * Places persisted assets in a folder named by the configured environment and opens each asset's
 * store on first use.
 */
#include "backend/PersistedData.h"

#include "backend/VantorConfig.h"
#include "connector/FileOnlyPersistence.h"
#include "engine/data/Folders.h"

namespace vexmo::backend {

std::filesystem::path PersistedDataAsset::GetDirectoryName() const {
  return VantorConfig::Instance().GetEnvironmentDirectoryName();
}

connector::IPersistence& PersistedDataAsset::Store() {
  // The folder is fixed here: an asset whose store is open doesn't follow a later change of
  // environment.
  if (!_store) _store = std::make_unique<connector::FileOnlyPersistence>(Folders::Data() / GetDirectoryName());
  return *_store;
}

}  // namespace vexmo::backend
