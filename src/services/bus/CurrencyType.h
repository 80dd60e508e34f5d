/*
 * Lists the currencies and pairs each with the text of its name.
 */
#pragma once

#include <array>

#include "engine/core/Enumeration.h"

namespace vexmo::services {

// The numbers are set by hand and 2 is left out, so a new entry between others doesn't shift those
// after it.
enum class CurrencyType { Undefined = 0, Tickets = 1, Coins = 3, PartyXp = 4, Avatar = 5, Stars = 6 };

// Written by hand too: a value added to the enum needs its own pair here.
constexpr auto Enumerators(CurrencyType) {
  return std::to_array<std::pair<std::string_view, CurrencyType>>({{"Undefined", CurrencyType::Undefined},
                                                                   {"Tickets", CurrencyType::Tickets},
                                                                   {"Coins", CurrencyType::Coins},
                                                                   {"PartyXp", CurrencyType::PartyXp},
                                                                   {"Avatar", CurrencyType::Avatar},
                                                                   {"Stars", CurrencyType::Stars}});
}

}  // namespace vexmo::services
