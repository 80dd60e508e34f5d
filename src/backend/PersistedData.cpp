#include "backend/PersistedData.h"

#include "backend/VantorConfig.h"
#include "engine/core/Encoding.h"
#include "engine/data/Folders.h"
#include "engine/data/Secrets.h"

namespace vexmo::backend {

std::string PersistedDataAsset::GetDirectoryName() const {
  return VantorConfig::Instance().GetEnvironmentDirectoryName();
}

connector::IPersistence& PersistedDataAsset::Store() {
  if (!_store)
    _store = std::make_unique<connector::FileOnlyPersistence>(Folders::Data() / GetDirectoryName(),
                                                              FromHex(Secrets::Get().key));
  return *_store;
}

}  // namespace vexmo::backend
