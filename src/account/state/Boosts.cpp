/*
 * Keeps the player's boost counts beside totals per device that only grow, which ChangeBoosts
 * writes and AddChanges carries over from another copy.
 */
#include "account/state/Boosts.h"

#include <algorithm>
#include <cstdlib>

#include "engine/core/Encoding.h"
#include "engine/data/Hashes.h"
#include "platform/Device.h"

namespace vexmo::account {

void ChangeBoosts(Boosts& boosts, const std::string& name, int amount) {
  const int more = amount - std::exchange(boosts[name], amount);
  // Not the id itself, which opens a guest's account.
  const std::string device = ToHex(Sha1(platform::Device::Get().Id())).substr(0, 6);
  if (more != 0) boosts[name + (more > 0 ? '+' : '-') + device] += std::abs(more);
}

void AddChanges(Boosts& boosts, const Boosts& other) {
  for (const auto& [name, count] : other) {
    const size_t sign = name.find_first_of("+-");
    if (sign == name.npos) continue;
    // With 5 under "Bomb+1f3a90" in other and 3 here, 2 Bombs are added; a second call finds 5 and
    // adds none.
    const int more = std::max(count - boosts[name], 0);
    boosts[name] += more;
    boosts[name.substr(0, sign)] += name[sign] == '+' ? more : -more;
  }
}

}  // namespace vexmo::account
