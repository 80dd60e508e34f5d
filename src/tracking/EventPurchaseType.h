#pragma once

#include <array>

#include "engine/core/Enumeration.h"

namespace vexmo::tracking {

// What an entry or a continue is paid with. RV is a rewarded video.
enum class EventPurchaseType { None, Energy, Coins, RV };

constexpr auto Enumerators(EventPurchaseType) {
  using enum EventPurchaseType;
  return std::to_array<std::pair<std::string_view, EventPurchaseType>>(
      {{"None", None}, {"Energy", Energy}, {"Coins", Coins}, {"RV", RV}});
}

}  // namespace vexmo::tracking
