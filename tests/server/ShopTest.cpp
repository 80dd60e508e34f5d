/*
 * Sends two customers to a shop with a catalogue of its own, and counts their coins and tickets
 * after purchases, refusals, sales and wallet syncs. Both begin with 200 coins and 10 tickets,
 * from which the expected sums follow. Requests are built by small helpers and then either
 * answered or refused; a refused one must leave the balances alone. A sync also needs both players
 * on one device, which is written straight into the database first.
 */
#include <gmock/gmock.h>

#include "connector/records/Purchases.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Refusal.h"

namespace vexmo::server {
namespace {

using namespace connector;
using support::Player;
using support::RefusalOf;
using testing::ElementsAre;

// A price without an amount is free: coin, fortune and chest cost nothing. A crown can be had once
// per player; rarity allows two per player and three in all; a chest holds two hats.
constexpr const char* Catalogue = R"({"products": [
  {"name": "coin", "type": 3, "prices": {"currency": 1}, "walletAmount": {"currency": 1, "amount": 1}},
  {"name": "fortune", "type": 3, "prices": {"currency": 1}, "walletAmount": {"currency": 2, "amount": 1500000000}},
  {"name": "ticket", "type": 3, "prices": {"currency": 1, "amount": 20}, "walletAmount": {"currency": 9, "amount": 1}},
  {"name": "hat", "type": 2, "prices": {"currency": 1, "amount": 10}, "sellPrices": {"currency": 1, "amount": 4}},
  {"name": "crown", "type": 1, "prices": {"currency": 1, "amount": 10}},
  {"name": "rarity", "type": 2, "prices": {"currency": 1, "amount": 10}},
  {"name": "chest", "type": 7, "prices": {"currency": 1},
   "bundleConfig": {"numberOfEntriesToPick": 1, "bundleEntries": {"productName": "hat", "amount": 2}}}],
  "offers": {"campaignKey": "rare:2", "productNames": "rarity", "availableItems": 2, "limitedSupply": 3,
             "offerEnds": -1}})";

template <class R = RequestPurchase2>
R Buy(const std::string& name, int count, const std::string& currency = "1", OptionalText campaignKey = {}) {
  R request;
  request.product.name = name;
  request.numberOfProducts = count;
  request.currency = currency;
  request.campaignKey = campaignKey;
  return request;
}

RequestConsumeProduct Consume(const std::string& name, int count, int currency) {
  RequestConsumeProduct request;
  request.productName = name;
  request.numberOfProducts = count;
  request.currency = currency;
  return request;
}

SyncWalletsRequest SyncFrom(std::optional<int64_t> source) {
  SyncWalletsRequest request;
  request.syncSourceUserId = source;
  return request;
}

class ShopTest : public testing::Test {
 protected:
  ShopTest() { Clock::Use(&_clock); }

  // Coins and tickets.
  static std::vector<int64_t> Balances(Player& player) {
    RequestGetMultipleBalances request;
    request.currencies = std::vector{1, 9};
    const auto wallets = *player.Ask(request).wallet;
    return {wallets.at(0).amount, wallets.at(1).amount};
  }
  // Players 1 and 2 share the phone; 3 has just the tablet and serves as a stranger.
  void ShareADevice() {
    _server.WithDatabase([](Database& database) {
      database.Run("insert into devices (device, user) values ('phone', 1), ('phone', 2), ('tablet', 3)");
    });
    _anna.queue.DeviceId = "phone";
  }

  ManualClock _clock{Clock::UtcNow()};
  Server _server{{.folder = Folders::Data() / "server", .settings = {{"catalogue", ParseJson(Catalogue)}}}};
  Player _anna{_clock, _server.ApiUrl(), 1}, _ben{_clock, _server.ApiUrl(), 2};
};

TEST_F(ShopTest, AnUnsoundPurchaseIsRefusedAndCostsNothing) {
  auto haggled = Buy("ticket", 1);
  haggled.product.prices = std::vector<CommercePrice>{{1, 0}};
  haggled.currencyMultiplier = 0.01f;
  // 11 tickets cost 220 of 200 coins. Two fortunes would be 3,000,000,000, beyond a 32-bit int,
  // while a billion coins would still fit one and are refused all the same. The last two name a
  // campaign that isn't in the catalogue, and one that doesn't sell hats.
  const std::pair<RequestPurchase2, std::string> cases[] = {
      {Buy("ticket", 11), "insufficient funds"},
      {haggled, "invalid request"},
      {Buy("ticket", 0), "invalid request"},
      {Buy("ticket", -1), "invalid request"},
      {Buy("ticket", 1, "9"), "invalid request"},
      {Buy("coin", 1'000'000'000), "invalid request"},
      {Buy("fortune", 2), "invalid request"},
      {Buy("chest", 50'000), "invalid request"},
      {Buy("crown", 2), "invalid request"},
      {Buy("moon", 1), "entity not found"},
      {Buy("rarity", 1, "1", "rare:1"), "entity not found"},
      {Buy("hat", 1, "1", "rare:2"), "entity not found"},
  };
  for (const auto& [request, refusal] : cases)
    EXPECT_EQ(RefusalOf(_anna, request), refusal) << request.numberOfProducts << " " << request.product.name;

  using Opening = RequestPurchaseAndConsumeBundleProduct;
  EXPECT_EQ(RefusalOf(_anna, Buy<Opening>("chest", -1)), "invalid request");
  EXPECT_EQ(RefusalOf(_anna, Buy<Opening>("hat", 1)), "invalid request");
  auto picky = Buy<Opening>("chest", 1);
  // With its only content excluded, the chest has nothing left to pick.
  picky.productBlacklist.emplace().push_back("hat");
  EXPECT_EQ(RefusalOf(_anna, picky), "invalid request");
  RequestGetBalance balance;
  balance.currency = "77";
  EXPECT_EQ(RefusalOf(_anna, balance), "entity not found");

  EXPECT_THAT(Balances(_anna), ElementsAre(200, 10));
  EXPECT_FALSE(_anna.Ask(RequestPurchaseHistory()).HasHistoricPurchases());
}

TEST_F(ShopTest, WhatIsLimitedRunsOut) {
  _anna.Ask(Buy("crown", 1));
  EXPECT_EQ(RefusalOf(_anna, Buy("crown", 1)), "invalid request");
  _ben.Ask(Buy("crown", 1));

  // Two of the supply of three go to _anna, who has then used up her own two; _ben sees one left,
  // is refused two and gets one.
  _anna.Ask(Buy("rarity", 2, "1", "rare:2"));
  EXPECT_EQ(RefusalOf(_anna, Buy("rarity", 1)), "entity not found");
  EXPECT_EQ(_ben.Ask(RequestCommerceDetails()).offers->at(0).availableItems, 1);
  EXPECT_EQ(RefusalOf(_ben, Buy("rarity", 2)), "entity not found");
  _ben.Ask(Buy("rarity", 1));
}

TEST_F(ShopTest, OnlyWhatIsOwnedIsConsumedAndPaidFor) {
  // A count of 0 still opens a chest and brings its two hats.
  EXPECT_EQ(_anna.Ask(Buy<RequestPurchaseAndConsumeBundleProduct>("chest", 0)).newInventory->at(0).count, 2);
  EXPECT_EQ(RefusalOf(_anna, Consume("hat", 3, 1)), "entity not found");
  EXPECT_EQ(RefusalOf(_anna, Consume("hat", -1, 1)), "entity not found");
  // Currency 0 consumes without payment, so one hat is left for the batch.
  EXPECT_TRUE(_anna.Ask(Consume("hat", 1, 0)).newBalances->empty());

  RequestConsumeProductBatch batch;
  // One failed entry doesn't stop the rest: the crown isn't owned, the hat is sold for 4, which
  // makes 204.
  batch.commerceRequests = {Consume("crown", 1, 1), Consume("hat", 1, 1)};
  const auto answer = _anna.Ask(batch);
  EXPECT_THAT(*answer.unsuccessfulCommerceRequests, ElementsAre("crown"));
  EXPECT_EQ(answer.newBalances->at(0).amount, 204);
  EXPECT_TRUE(answer.newInventory->empty());
}

TEST_F(ShopTest, ASyncMovesWalletsOnceAndMakesNoMoney) {
  ShareADevice();
  // No source, the player's own id, one without the shared device, and an id that no device has.
  for (const auto source : std::vector<std::optional<int64_t>>{std::nullopt, 1, 3, 99})
    EXPECT_EQ(RefusalOf(_anna, SyncFrom(source)), "invalid request");

  _ben.Ask(Buy("ticket", 3));
  for (int attempt = 0; attempt < 2; ++attempt) {
    // _ben has 200 - 60 = 140 coins and 13 tickets. Added to the 200 and 10 of _anna, less one
    // starting gift, that makes 140 and 13. The second round changes nothing: the source is empty
    // and the gift isn't taken off again.
    EXPECT_EQ(_anna.Ask(SyncFrom(2)).amount, 140);
    EXPECT_THAT(Balances(_anna), ElementsAre(140, 13));
    EXPECT_THAT(Balances(_ben), ElementsAre(0, 0));
  }
  _ben.Ask(Buy("coin", 5));
  EXPECT_EQ(_anna.Ask(SyncFrom(2)).amount, 145);
}

TEST_F(ShopTest, AStartingGiftIsntSpentTwiceThroughASync) {
  ShareADevice();
  _anna.Ask(Buy("ticket", 10));
  _ben.Ask(Buy("ticket", 10));
  // Both have spent their 200 coins, so 0 + 0 less one gift would be -200; the sync is refused and
  // neither wallet changes.
  EXPECT_EQ(RefusalOf(_anna, SyncFrom(2)), "insufficient funds");
  EXPECT_THAT(Balances(_anna), ElementsAre(0, 20));
  EXPECT_THAT(Balances(_ben), ElementsAre(0, 20));
}

}  // namespace
}  // namespace vexmo::server
