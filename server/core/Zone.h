#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace date {
class time_zone;
}

namespace vexmo::server {

// A player's time zone. Times are epoch milliseconds; a local one is what the player's clock shows, read as UTC.
class Zone {
 public:
  Zone() = default;                                         // UTC
  static std::optional<Zone> Named(const std::string& id);  // such as "Europe/Berlin"

  int64_t ToLocal(int64_t utc) const;
  int64_t ToUtc(int64_t local) const;  // the earlier one of an hour that comes twice

 private:
  explicit Zone(const date::time_zone* rules) : _rules(rules) {}

  const date::time_zone* _rules = nullptr;
};

}  // namespace vexmo::server
