/*
 * Keeps what players own: amounts of currencies in wallets and counts of products in inventories.
 * A wallet without a row stands for the starting balance, and its row is written with the first
 * change. All changes go through ChangeBalance and ChangeInventory, which keep results between
 * zero and the limit and notify the player. MoveBalances empties one account into another without
 * counting the starting gift twice.
 */
#include "server/commerce/Belongings.h"

#include <limits>

#include "backend/VantorConfig.h"
#include "connector/records/Purchases.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int64_t Most = std::numeric_limits<int>::max();  // the game counts in 32 bits

int64_t StartingBalance(Call& call, int currency) {
  return call.database.Value<int64_t>("select amount from starting_balances where currency = ?", currency).value_or(0);
}

const Area belongings([](Handlers& handlers) {
  handlers.Table("wallets (user integer, currency integer, amount integer, primary key (user, currency))");
  handlers.Table("starting_balances (currency integer primary key, amount integer)");
  handlers.Table("inventories (user integer, product text, count integer, primary key (user, product))");
  handlers.Table("emptied_accounts (user integer primary key)");
  // The table is filled anew from the file at each setup, so a currency that was taken out of the
  // file doesn't linger. A new amount also reaches all players who have no row for that currency
  // yet.
  handlers.Run("delete from starting_balances");
  for (const auto& [currency, amount] : handlers.DataFile<std::vector<CommercePrice>>("startingBalances.json"))
    handlers.Run("insert into starting_balances values (?, ?)", currency, amount);
});

}  // namespace

int64_t BalanceOf(Call& call, int64_t userId, int currency) {
  if (NameOf(backend::CurrencyId(currency)).empty())
    throw ServerError(ServerError::EntityNotFound, fmt::format("there is no currency {}", currency));
  const auto amount =
      call.database.Value<int64_t>("select amount from wallets where user = ? and currency = ?", userId, currency);
  return amount ? *amount : StartingBalance(call, currency);
}

void NotifyOfBelongings(Call& call, int64_t userId, bool isInAnswer) {
  call.Notify(userId, fmt::format("primetime/currencyUpdate/{}", userId), isInAnswer);
}

void ChangeBalance(Call& call, int64_t userId, int currency, int64_t amount) {
  // A change of zero writes no row and sends no notice.
  if (amount == 0) return;
  const int64_t balance = BalanceOf(call, userId, currency);
  // With a balance of 30, an amount of -50 is below -30 and is refused, while -30 leaves 0. Both
  // limits are compared before adding, so a huge amount can't overflow the sum.
  if (amount < -balance)
    throw ServerError(InsufficientFunds, fmt::format("{} of currency {} are too few", balance, currency));
  if (amount > 0 && amount > Most - balance)
    throw InvalidRequest(fmt::format("the wallet of currency {} is full", currency));
  call.database.Run("insert or replace into wallets values (?, ?, ?)", userId, currency, balance + amount);
  NotifyOfBelongings(call, userId, true);
}

void MoveBalances(Call& call, int64_t from, int64_t to) {
  // Both accounts began with the starting balance, so the first move leaves it out. With a start
  // of 100, a giver with 130 hands over 30. Once the account stands in emptied_accounts, whatever
  // it has gained since moves in full.
  const bool hasGift = !call.database.Value<int>("select 1 from emptied_accounts where user = ?", from);
  for (const auto& [name, id] : Enumerators(backend::CurrencyId())) {
    const int currency = int(id);
    const int64_t balance = BalanceOf(call, from, currency);
    // This leaves a row with 0 in it; without a row the starting balance would be back.
    ChangeBalance(call, from, currency, -balance);
    ChangeBalance(call, to, currency, balance - (hasGift ? StartingBalance(call, currency) : 0));
  }
  call.database.Run("insert or ignore into emptied_accounts values (?)", from);
}

std::vector<CommerceWallet> WalletsOf(Call& call, int64_t userId, const std::vector<int>& currencies) {
  RequireAtMost(currencies.size(), LongestList, "currencies");
  std::vector<CommerceWallet> wallets;
  for (const int currency : currencies) {
    CommerceWallet& wallet = wallets.emplace_back();
    wallet.userId = userId;
    wallet.currency = currency;
    wallet.amount = BalanceOf(call, userId, currency);
  }
  return wallets;
}

std::vector<Item> InventoryOf(Call& call, int64_t userId) {
  std::vector<Item> items;
  // The order is that in which products were first gained.
  for (const auto& [name, count] : call.database.Rows<std::string, int>(
           "select product, count from inventories where user = ? order by rowid", userId))
    items.push_back({name, count});
  return items;
}

bool ChangeInventory(Call& call, int64_t userId, const std::string& productName, int count) {
  const int64_t owned =
      call.database.Value<int>("select count from inventories where user = ? and product = ?", userId, productName)
          .value_or(0);
  // Too few is an ordinary outcome, told by false with nothing changed, whereas too many throws.
  // The sum is made in 64 bits, so it can't overflow before it is compared.
  if (owned + count < 0) return false;
  if (owned + count > Most) throw InvalidRequest("there is no room for more of " + productName);
  // A product that is used up loses its row, so it vanishes from the list and comes last when
  // gained again. The other branch updates in place, which keeps the rowid and with it the order;
  // a replace would move the product to the end.
  if (owned + count == 0)
    call.database.Run("delete from inventories where user = ? and product = ?", userId, productName);
  else
    call.database.Run(
        "insert into inventories values (?, ?, ?) on conflict (user, product) do update set count = excluded.count",
        userId, productName, owned + count);
  NotifyOfBelongings(call, userId, true);
  return true;
}

}  // namespace vexmo::server
