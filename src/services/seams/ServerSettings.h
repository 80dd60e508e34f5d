#pragma once

#include <cstdint>
#include <optional>

#include "services/seams/Seam.h"

namespace vexmo::services {

// The settings that the server sent last, as the backend hub keeps them.
class ServerSettings {
 public:
  virtual ~ServerSettings() = default;

  // When the server wrote them, in epoch milliseconds; none while there are none.
  virtual std::optional<int64_t> Timestamp() const = 0;
};

}  // namespace vexmo::services
