/*
 * Converts epoch milliseconds between UTC and a zone's wall clock by the rules of the date
 * library. A zone without rules is UTC, and times pass through it unchanged.
 */
#include "server/core/Zone.h"

#include <date/tz.h>

#include <stdexcept>

namespace vexmo::server {

using std::chrono::milliseconds;

std::optional<Zone> Zone::Named(const std::string& id) {
  try {
    return Zone(date::locate_zone(id));
  } catch (const std::runtime_error&) {
    return std::nullopt;
  }
}

int64_t Zone::ToLocal(int64_t utc) const {
  if (!_rules) return utc;
  return _rules->to_local(date::sys_time<milliseconds>(milliseconds(utc))).time_since_epoch().count();
}

int64_t Zone::ToUtc(int64_t local) const {
  if (!_rules) return local;
  const date::local_time<milliseconds> time{milliseconds(local)};
  // Without a choice, to_sys throws for a local time that comes twice or is skipped. A skipped one
  // becomes the moment of the change.
  return _rules->to_sys(time, date::choose::earliest).time_since_epoch().count();
}

}  // namespace vexmo::server
