/*
 * Builds the store's path from the data folder, the environment and the user id as they are at the
 * call, so a change of player calls for a new store.
 */
#include "duel/turn/TurnStore.h"

#include "account/VexmoUserExtensions.h"
#include "backend/VantorConfig.h"
#include "connector/FilePersistence.h"
#include "engine/data/Folders.h"

namespace vexmo::duel {

std::shared_ptr<connector::IPersistence> OpenTurnStore() {
  return std::make_shared<connector::FilePersistence>(Folders::Data() /
                                                      backend::VantorConfig::Instance().GetEnvironmentDirectoryName() /
                                                      std::to_string(account::VexmoUserExtensions::GetLocalUserId()));
}

}  // namespace vexmo::duel
