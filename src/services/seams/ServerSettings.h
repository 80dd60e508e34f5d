#pragma once

#include <cstdint>
#include <optional>

#include "engine/core/Event.h"
#include "services/seams/Seam.h"

namespace vexmo::services {

// The settings that the server sent last, as the backend hub keeps them.
class ServerSettings {
 public:
  Event<> OnReceived;  // each time they have come from the server

  virtual ~ServerSettings() = default;

  // When the server wrote them, in epoch milliseconds; none while there are none.
  virtual std::optional<int64_t> Timestamp() const = 0;
};

}  // namespace vexmo::services
