#pragma once

#include <stdexcept>

#include "engine/core/Promise.h"

namespace vexmo::support {

// Runs the game, a GameClient or a WholeGame, until the promise is settled. Answers its value or throws its error.
template <class Game, class T>
typename Promise<T>::Value Await(Game& game, const Promise<T>& promise) {
  promise.OnSettled([](const std::exception_ptr&) {});  // a rejection is the test's to handle
  if (!game.RunUntil([&] { return !promise.IsPending(); })) throw std::runtime_error("the promise stays pending");
  return promise.Get();
}

}  // namespace vexmo::support
