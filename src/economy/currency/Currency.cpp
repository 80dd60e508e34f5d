/*
 * Holds the fixed table that ties a currency to its wallet, its server products and its shop
 * section, and looks rows up by type or by id.
 */
#include "economy/currency/Currency.h"

#include <algorithm>
#include <array>

namespace vexmo::economy {

using backend::CurrencyId;
using services::CurrencyType;

namespace {

constexpr auto Table = std::to_array<Currency>({
    {CurrencyType::Tickets, CurrencyId::Stamp, "use_one_ticket", "reward_ticket", false, "Tickets"},
    {CurrencyType::Coins, CurrencyId::Coin, "use_one_glint", "reward_glint", true, "Glints"},
    {CurrencyType::Stars, CurrencyId::Star, "use_one_star", "reward_one_star", true, ""},
});

// The result points into the static table, so it stays valid for the whole run; a key without a
// row gives null.
template <class Key>
const Currency* FindBy(Key Currency::*member, Key key) {
  const auto found = std::ranges::find(Table, key, member);
  return found == std::end(Table) ? nullptr : &*found;
}

}  // namespace

std::span<const Currency> Currency::All() { return Table; }
const Currency* Currency::Find(CurrencyType type) { return FindBy(&Currency::Type, type); }
const Currency* Currency::Find(CurrencyId id) { return FindBy(&Currency::Id, id); }

}  // namespace vexmo::economy
