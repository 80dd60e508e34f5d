#pragma once

#include <memory>

#include "connector/IPersistence.h"

namespace vexmo::duel {

// Where the round managers keep half-played turns: enciphered, in a folder of this player and this environment.
std::shared_ptr<connector::IPersistence> OpenTurnStore();

}  // namespace vexmo::duel
