#pragma once

#include "tests/support/Player.h"

namespace vexmo::support {

// The message with which the server refuses the request; empty when it doesn't.
template <connector::IsRequest R>
std::string RefusalOf(Player& player, const R& request) {
  try {
    player.Ask(request);
    return "";
  } catch (const connector::ServerError& refusal) {
    return refusal.ServerMessage;
  }
}

}  // namespace vexmo::support
