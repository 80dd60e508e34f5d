/*
 * Base fixture that starts a whole game with its server for a test, gives short ways to the
 * client's managers, and reads balances straight from the server so that both sides can be
 * compared.
 */
#pragma once

#include <gmock/gmock.h>

#include "backend/HubModules.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "server/commerce/Belongings.h"
#include "tests/support/WholeGame.h"

namespace vexmo::economy {

// A new player at home, with 200 coins and 10 tickets.
class EconomyGame : public testing::Test {
 protected:
  // Waiting until the 200 is on screen keeps a test from starting before the balance has arrived.
  EconomyGame() { _game.Do("do begin-at-home\nwait for \"200\""); }

  static CurrencyManager& Manager() { return *CurrencyManager::Instance(); }
  static const backend::ProductData& Product(std::string_view name) {
    // Dereferenced unchecked, so the name must be in the catalogue.
    return *CurrencyMethods::Instance().GetProductData(name);
  }

  int64_t OnServer(backend::CurrencyId currency) {
    int64_t balance = 0;
    _game.server.WithCall(_game.UserId(),
                          [&](server::Call& call) { balance = BalanceOf(call, call.userId, int(currency)); });
    return balance;
  }
  int64_t Coins() { return OnServer(backend::CurrencyId::Coin); }
  int64_t Tickets() { return OnServer(backend::CurrencyId::Stamp); }

  void Configure(const std::string& key, const std::string& json) {
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", key, json);
    });
    // Writing the row changes the server alone; the client must ask for its settings again to
    // learn of it.
    support::Await(_game, backend::FindModule<backend::CommonMethods>()->RequestGetSettings());
  }
  void Restart() {
    _game.Do("restart");
    // A failed ASSERT leaves this function but not the test that called it.
    ASSERT_TRUE(_game.RunUntil([] { return ui::UISystem::Instance() != nullptr; }));
    _game.Pass(3);
  }

  support::WholeGame _game;
};

}  // namespace vexmo::economy
