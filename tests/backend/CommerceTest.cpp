/*
 * Buys products from a server started by the fixture and compares three views of the money: the
 * wallet stored on the device, the amount still available, and the balance the server reports.
 * Start logs in with the commerce module and counts fetched balances; tests wait for that count,
 * since products can be looked up only once the catalogue is here. Settle then runs the game until
 * a purchase is decided either way. The last two tests fill the catalogue and the inventory by
 * hand, without a server.
 */
#include <gmock/gmock.h>

#include "backend/commerce/CommerceMethods.h"
#include "backend/spare/PaymentMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

using testing::ElementsAre;

class CommerceTest : public testing::Test {
 protected:
  // Called by the tests and not by the constructor, because one test starts the game twice and
  // another needs different modules. The listener is added before the game first runs in the test,
  // so no balance goes uncounted.
  void Start() {
    _game.emplace(_server.ApiUrl(), "Ada", Json{{"commerceMethods", "CommerceMethods"}});
    commerce = &Assets::Named<CommerceMethods>("CommerceMethods");
    commerce->OnWalletBalanceFetched.Add([this](CurrencyId) { ++_fetched; });
  }
  // A login brings the catalogue and five balances.
  bool HasFetched(int balances) {
    // Waits for exactly this number, so a balance too many makes the test fail as well. The count
    // goes on over a restart.
    return _game->RunUntil([&] { return _fetched == balances; });
  }
  int64_t Amount(CurrencyId currencyId) { return commerce->GetPersistedWalletData(currencyId)->GetAmount(); }
  // Dereferences the result of the lookup, so call it only when the catalogue has come and holds
  // this name.
  const ProductData& Product(std::string_view name) { return *commerce->CommerceData().GetProduct(name); }
  // Waits for success or failure alike and hands back the promise it was given. For a temporary
  // promise that reference is valid only until the end of the full expression, so use the result
  // there and don't store it.
  template <class T>
  const Promise<T>& Settle(const Promise<T>& promise) {
    EXPECT_TRUE(_game->RunUntil([&] { return !promise.IsPending(); }));
    return promise;
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
  // Optional so that a test can end the game and start another one while the server keeps running.
  std::optional<support::GameClient> _game;
  CommerceMethods* commerce = nullptr;
  int _fetched = 0;
};

TEST_F(CommerceTest, ThePlayerBuysUntilTheFundsAreGone) {
  Start();
  int first = 0, updated = 0;
  // Gives 1 only if this event comes before the first update; after one update it would be 2, and
  // without the event it stays 0.
  commerce->OnCommerceDataFirstInitialized.Add([&] { first = updated + 1; });
  commerce->OnCommerceDataUpdated.Add([&] { ++updated; });
  ASSERT_TRUE(HasFetched(5));
  EXPECT_EQ(first, 1);
  EXPECT_EQ(Amount(CurrencyId::Stamp), 10);

  RequestPurchaseProduct2Params purchase{.Product = Product("use_one_ticket"), .CurrencyId = CurrencyId::Stamp};
  // The server goes from 10 to 6 and then to 2. The second purchase passes false, so the stored
  // wallet stays at 6 and the third looks affordable there, but the server has only 2 left and
  // refuses. Fetching the balance puts the wallet right, and the history counts 4 + 4 = 8.
  purchase.AmountToPurchase = 4;
  EXPECT_TRUE(Settle(commerce->RequestPurchaseProduct2(purchase, true)).IsResolved());
  EXPECT_EQ(Amount(CurrencyId::Stamp), 6);
  EXPECT_TRUE(Settle(commerce->RequestPurchaseProduct2(purchase, false)).IsResolved());
  EXPECT_EQ(Amount(CurrencyId::Stamp), 6);
  EXPECT_THROW(Settle(commerce->RequestPurchaseProduct2(purchase, true)).Get(), VantorRequestException);
  EXPECT_EQ(Settle(commerce->RequestGetBalance(CurrencyId::Stamp)).Get().Amount, 2);
  EXPECT_EQ(Amount(CurrencyId::Stamp), 2);
  // Rejected at once, without a turn of the game.
  EXPECT_TRUE(commerce->RequestGetBalance(CurrencyId::Gem).IsRejected());
  EXPECT_THAT(Settle(commerce->RequestGetPurchaseHistory()).Get().HistoricPurchases,
              ElementsAre(testing::Field(&PurchaseData::PurchaseCount, 8)));
}

TEST_F(CommerceTest, CoinsBuyTicketsUntilTheServerRefuses) {
  Start();
  ASSERT_TRUE(HasFetched(5));
  const RequestPurchaseProduct2Params pack{.Product = Product("ticket_pack_5"), .CurrencyId = CurrencyId::Coin};
  // Each pack costs 100 of the 200 coins and adds 5 to the 10 tickets: 100 and 15, then 0 and 20.
  // The third finds no coins, and the tickets stay at 20.
  for (const auto& [coins, tickets] : {std::pair(100, 15), {0, 20}}) {
    EXPECT_TRUE(Settle(commerce->RequestPurchaseProduct2(pack, true)).IsResolved());
    EXPECT_EQ(Amount(CurrencyId::Coin), coins);
    EXPECT_EQ(Amount(CurrencyId::Stamp), tickets);
  }
  EXPECT_THROW(Settle(commerce->RequestPurchaseProduct2(pack, true)).Get(), connector::ServerError);
  EXPECT_EQ(Settle(commerce->RequestGetBalance(CurrencyId::Stamp)).Get().Amount, 20);
}

TEST_F(CommerceTest, ABundleFillsTheWalletsOfItsContents) {
  Start();
  ASSERT_TRUE(HasFetched(5));
  const RequestPurchaseProduct2Params purchase{.Product = Product("welcome_bundle"), .CurrencyId = CurrencyId::Coin};
  EXPECT_EQ(Settle(commerce->RequestPurchaseAndConsumeBundleProduct(purchase)).Get().size(), 2);
  // The bundle takes 50 of the 200 coins, and its two products bring the stars to 5 and the
  // tickets from 10 to 20.
  EXPECT_THAT((std::vector{Amount(CurrencyId::Coin), Amount(CurrencyId::Star), Amount(CurrencyId::Stamp)}),
              ElementsAre(150, 5, 20));
  EXPECT_TRUE(Settle(commerce->RequestPurchaseProduct2(purchase, true)).IsRejected());  // one for each player
}

TEST_F(CommerceTest, BalancesAreFetchedAgainAfterMoreThanAMinute) {
  Start();
  ASSERT_TRUE(HasFetched(5));
  // Gaining focus after 30 seconds fetches nothing, so the request below makes 5 + 1 = 6. Another
  // 60 seconds later focus fetches all five again, which gives 11.
  _game->clock.Advance(30);
  World::Get().Focus(true);
  Settle(commerce->RequestGetBalance(CurrencyId::Coin));  // whatever was asked before is answered by then
  EXPECT_EQ(_fetched, 6);
  _game->clock.Advance(60);
  World::Get().Focus(true);
  ASSERT_TRUE(HasFetched(11));

  _game->hub.Logout({.clearPersistence = true});
  ASSERT_TRUE(_game->RunUntil([&] { return !_game->hub.IsLoggedIn(); }));
  EXPECT_FALSE(commerce->CommerceData().IsSet());
  EXPECT_EQ(Amount(CurrencyId::Coin), 0);
}

TEST_F(CommerceTest, WhatTheLastRunHasPaidIsGoneBeforeTheServerSaysSo) {
  Start();
  ASSERT_TRUE(HasFetched(5));
  _game->hub.QueueExecutor().Stop = true;  // it isn't sent before the game ends
  const RequestPurchaseProduct2Params payment{.Product = Product("use_one_ticket"),
                                              .CurrencyId = CurrencyId::Stamp,
                                              .AmountToPurchase = 4,
                                              .RequestId = "payment"};
  commerce->RequestPurchaseProduct2(payment, true);
  // Carries the same RequestId as the purchase above, so the two count as one payment of 4, not 8.
  commerce->RepeatPurchase(payment);
  _game.reset();
  // Together with ending the game this leaves only what was stored, as a new process would find
  // it. The commerce pointer is stale until Start sets it again.
  ResetProcess();

  Start();
  ASSERT_TRUE(_game->LogIn());
  // The stored wallet still says 10, but the unsent payment is already taken off what is
  // available: 10 - 4 = 6. Five more balances make ten, and by then the server has been paid once
  // and both amounts agree.
  EXPECT_EQ(Amount(CurrencyId::Stamp), 10);
  EXPECT_EQ(commerce->GetAvailableAmount(CurrencyId::Stamp), 6);
  ASSERT_TRUE(HasFetched(10));
  EXPECT_EQ(Amount(CurrencyId::Stamp), 6);
  EXPECT_EQ(commerce->GetAvailableAmount(CurrencyId::Stamp), 6);
}

TEST_F(CommerceTest, RealMoneyHasARateButIsNeverPaidOut) {
  // Has to exist before the game below, which refers to it by name.
  auto& payments = Assets::Make<PaymentMethods>("payments");
  _game.emplace(_server.ApiUrl(), "Ada",
                Json{{"commerceMethods", "CommerceMethods"}, {"additionalMethods", {"payments"}}});
  ASSERT_TRUE(_game->LogIn());
  commerce = _game->hub.Get<CommerceMethods>();
  EXPECT_FLOAT_EQ(Settle(commerce->RequestGetExchangeRate("SEK")).Get().rate, 10.5f);
  EXPECT_THROW(Settle(commerce->RequestGetExchangeRate("XXX")).Get(), connector::ServerError);
  // Wrapped in a lambda because the matcher calls it to catch the exception and look at its
  // message.
  EXPECT_THAT([&] { Settle(payments.RequestStartFullPayout("Ada", "Lark", "SE", "vexmo")).Get(); },
              testing::ThrowsMessage<connector::ServerError>(testing::HasSubstr("nothing to pay out")));
}

TEST(CommerceDataTest, AnAnswerReplacesTheListsThatItBrings) {
  CommerceData data;
  // Product "a" has the foreign id "b" and stands first, so looking up "b" finds it before the
  // product really named "b". The campaign's name is the part before the first colon, and an end
  // of -1 means that there is none.
  data.Set(FromText<connector::CommerceDetails>(R"({"products":[{"name":"a","foreignId":"b"},{"name":"b"}],
      "offers":[{"campaignKey":"spring:2:x","productNames":"b","offerEnds":-1}]})"));
  EXPECT_EQ(data.GetProduct("b")->Name, "a");
  EXPECT_EQ(data.Offers[0].CampaignName(), "spring");
  EXPECT_FALSE(data.Offers[0].HasEndDate());
  EXPECT_FALSE(data.GetProduct("a")->ToCommerceProduct().prices);
  // This answer has no offers, so the old ones stay; the empty list in the next one does replace
  // them.
  data.Set(FromText<connector::CommerceDetails>(R"({"products":[{"name":"c"}]})"));
  EXPECT_EQ(data.Products.size(), 1);
  EXPECT_TRUE(data.HasOfferForProduct("b"));
  data.Set(FromText<connector::CommerceDetails>(R"({"offers":[]})"));
  EXPECT_FALSE(data.HasOfferForProduct("b"));
}

TEST(CommerceDataTest, ThingsOfOneNameAreCountedTogether) {
  auto& inventory = Assets::Named<InventoryPersistedData>("InventoryData");
  // The two entries of "a" add up to 1 + 3 = 4, at the place where the name first appeared.
  inventory.Set({{"a", 1}, {"b", 2}, {"a", 3}});
  EXPECT_EQ(ToText(inventory.GetItems()), R"([{"_name":"a","_quantity":4},{"_name":"b","_quantity":2}])");
}

}  // namespace
}  // namespace vexmo::backend
