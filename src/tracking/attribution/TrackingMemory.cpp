/*
 * Keeps the counters under one key of the hub's persistence; without a hub, loading and saving do
 * nothing.
 */
#include "tracking/attribution/TrackingMemory.h"

#include "backend/Vantor.h"

namespace vexmo::tracking {

using backend::Vantor;

namespace {
constexpr const char* StoreKey = "adjust";
}

void TrackingMemory::Load() {
  if (_isLoaded || !Vantor::HasInstance()) return;
  *this = Vantor::Instance()->Persistence().Get(StoreKey, *this);
  // Set after the assignment, which overwrites this flag too.
  _isLoaded = true;
}

void TrackingMemory::Save() const {
  if (Vantor::HasInstance()) Vantor::Instance()->Persistence().Put(StoreKey, *this);
}

}  // namespace vexmo::tracking
