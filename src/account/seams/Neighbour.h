#pragma once

#include "services/seams/Seam.h"

namespace vexmo::account {

// The object that the program handed in for a later folder, or one that does nothing.
template <class Interface>
Interface& Neighbour() {
  static Interface silent;
  Interface* const filled = services::Seam<Interface>::Get();
  return filled ? *filled : silent;
}

}  // namespace vexmo::account
