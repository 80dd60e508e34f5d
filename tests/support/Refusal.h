#pragma once

#include "tests/support/Await.h"
#include "tests/support/Player.h"

namespace vexmo::support {

// The message with which the server refuses; empty when it doesn't.
inline std::string RefusalOf(const std::function<void()>& ask) {
  try {
    ask();
    return "";
  } catch (const connector::ServerError& refusal) {
    return refusal.ServerMessage;
  }
}

template <connector::IsRequest R>
std::string RefusalOf(Player& player, const R& request) {
  return RefusalOf([&] { player.Ask(request); });
}

template <class Game, class T>
std::string RefusalOf(Game& game, const Promise<T>& promise) {
  return RefusalOf([&] { Await(game, promise); });
}

}  // namespace vexmo::support
