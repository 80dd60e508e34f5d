/*
 * Runs a whole game against its server and compares two views of the player's money.
 * Manager().GetBalance is the client's own figure, lowered as soon as something is spent, while
 * Coins() reads the wallet the server keeps. Tests start a spend, a purchase or a reward flight,
 * then let time pass with Pass, RunUntil or a scripted step until the server's answer has settled
 * the client's figure. Several rewrite the server's wallet first, so that the two sides disagree.
 * During a flight a counter may be blocked, and its plain balance then has no value.
 */
#include "backend/Vantor.h"
#include "backend/commerce/CommerceMethods.h"
#include "economy/counters/CurrencyCounter.h"
#include "economy/currency/Buy.h"
#include "economy/flight/GiveRewardAnimator.h"
#include "economy/rewards/EntryFee.h"
#include "economy/rewards/RewardLedger.h"
#include "economy/store/OfferLayoutData.h"
#include "economy/store/ShopHelper.h"
#include "services/bus/Messages.h"
#include "services/language/VXLanguageHelper.h"
#include "tests/economy/EconomyGame.h"

namespace vexmo::economy {
namespace {

using backend::CurrencyId;
using testing::ElementsAre;

using CurrencyTest = EconomyGame;

// From 200 coins the first 150 leaves 50, and the second stops the client's figure at 0 instead of
// below it. The server takes the first and refuses the second, so both sides end at 50. The change
// of 0 must report its completion too, or the count would stop at 2.
TEST_F(CurrencyTest, ASpendIsTheServersToMakeAndARefusedOneCostsNothing) {
  int completions = 0;
  for (const int change : {-150, -150, 0})
    Manager().ChangeCurrencyBalance(ChangeCoinBalanceData("ClassicReroll", change, "Home"), [&] { ++completions; });
  EXPECT_EQ(Manager().GetBalance(CurrencyType::Coins), 0);
  ASSERT_TRUE(_game.RunUntil([&] { return completions == 3; }));
  _game.Pass(0.1);
  EXPECT_EQ(Coins(), 50);
  EXPECT_TRUE(_game.Shows("50"));

  // A blocked balance reads as absent, yet CanAfford goes on reckoning with the 50 coins, hence
  // the edge between 50 and 51.
  Manager().BlockCurrencyUpdate(CurrencyType::Coins);
  EXPECT_EQ(Manager().GetBalance(CurrencyType::Coins), std::nullopt);
  EXPECT_TRUE(Manager().CanAfford(CurrencyType::Coins, 50));
  EXPECT_FALSE(Manager().CanAfford(CurrencyType::Coins, 51));
}

TEST_F(CurrencyTest, WhatIsPaidIsGoneBeforeTheServerAnswers) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  const CurrencyWrapper* coins = methods.GetCurrency(CurrencyId::Coin);
  // With the queue stopped no answer can arrive, so the figures below are the client's alone: 200
  // - 50 - 100 for the pack leaves 50.
  backend::Vantor::Instance()->QueueExecutor().Stop = true;
  Manager().ChangeCurrencyBalance(ChangeCoinBalanceData("test", -50));
  EXPECT_TRUE(methods.PurchaseProduct(Product("ticket_pack_5"), coins));
  EXPECT_EQ(Manager().GetBalance(CurrencyType::Coins), 50);
  EXPECT_EQ(coins->GetAvailableAmount(), 50);
  EXPECT_FALSE(Buy({.Reason = "test", .Price = 51})) << "it opens the shop";
  EXPECT_TRUE(Buy({.Reason = "test", .Price = 50}));
  EXPECT_FALSE(Manager().CanAfford(CurrencyType::Coins, 1));
}

TEST_F(CurrencyTest, NothingIsDeliveredThatCantBePaidFor) {
  // The price of 10 is well within 200 coins, so the refusal comes from the missing data and not
  // from the player's means.
  CurrencyMethods::Instance().GetCommerceMethods().CommerceData().ClearMemory();  // as when the login's fetch failed
  bool isDelivered = false;
  EXPECT_FALSE(Buy({.Reason = "test", .Price = 10, .Deliver = [&] { isDelivered = true; }}));
  EXPECT_FALSE(isDelivered);
}

TEST_F(CurrencyTest, WhatHasChangedIsShownAndNotSold) {
  std::string heard;
  // The flag is captured by value because the parameter is gone once this lambda returns, while
  // heard outlives both offers and can be held by reference.
  const auto offer = [&](bool isStillOffered) {
    return Offer{.Reason = "test",
                 .Price = 30,
                 .Deliver = [&] { heard += "bought "; },
                 .IsStillOffered = [=] { return isStillOffered; },
                 .OnChanged = [&] { heard += "changed "; }};
  };
  EXPECT_FALSE(Buy(offer(false)));
  EXPECT_EQ(Manager().GetBalance(CurrencyType::Coins), 200);
  EXPECT_TRUE(Buy(offer(true)));
  EXPECT_EQ(heard, "changed bought ");
}

TEST_F(CurrencyTest, OnlyWhatTheServerHasTakenIsPaidBack) {
  // Sets the server's wallet without telling the client, then pays a fee of 50. Buy succeeds if
  // the client believes it has enough, even where the server will refuse.
  const auto pay = [this](int onServer) {
    _game.server.WithDatabase([=](server::Database& database) {
      database.Run("insert or replace into wallets select id, 1, ? from accounts", onServer);
    });
    EXPECT_TRUE(Buy({.Reason = "test", .Price = 50, .RefundReason = "test"}));
  };
  // With 200 the server takes 50 and the refund brings 150 back to 200. With 20 it refuses the
  // fee, and paying back 50 would make 70 out of nothing. Refund returns true in both rounds, so
  // its result doesn't tell whether coins came back.
  for (const int onServer : {200, 20}) {
    pay(onServer);
    EXPECT_TRUE(EntryFee::Refund());
    _game.Pass(3);
    EXPECT_EQ(Coins(), onServer);
    EXPECT_EQ(Manager().GetBalance(CurrencyType::Coins), onServer);
  }

  // The last round left the client at 20, too little for the fee. These 100 let the Buy inside pay
  // succeed, although pay first puts the server back to 20.
  support::Await(_game, CurrencyMethods::Instance().RewardGlints(100, "test"));
  pay(20);  // and the game is closed before the round begins
  Restart();
  EXPECT_EQ(Coins(), 20);
  EXPECT_THAT(*Assets::Named<DebtsPersistedData>("RewardDebts").Get(), testing::IsEmpty());
}

// The client still believes in 200 coins and lets the spend begin. After the refusal it must take
// over the server's 20, not return to its own 200.
TEST_F(CurrencyTest, ARefusalTellsWhatAnotherDeviceHasSpent) {
  _game.server.WithDatabase([](server::Database& database) {
    database.Run("insert or replace into wallets select id, 1, 20 from accounts");
  });
  EXPECT_TRUE(Buy({.Reason = "test", .Price = 30}));
  _game.Pass(1);
  EXPECT_EQ(Manager().GetBalance(CurrencyType::Coins), 20);
}

TEST_F(CurrencyTest, PurchasesGoOneAtATimeInTheGivenCurrencyAndAFailureEndsThem) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  std::vector<std::string> heard;
  methods.OnPurchaseSuccess.Add([&](const auto& product) { heard.push_back("bought " + product.Name); });
  methods.OnPurchaseFail.Add([&](const auto& product, const auto&) { heard.push_back("failed " + product.Name); });
  const CurrencyWrapper* coins = methods.GetCurrency(CurrencyId::Coin);

  methods.PurchaseProduct(Product("welcome_tickets"), nullptr);  // fails before it is sent
  // The result tells whether a purchase was started, not whether it went through: this one returns
  // true and fails later. The next is turned away while it is under way and raises neither event,
  // so heard has no entry for it.
  EXPECT_TRUE(methods.PurchaseProduct(Product("ticket_pack_50"), coins));
  EXPECT_FALSE(methods.PurchaseProduct(Product("ticket_pack_5"), coins));
  _game.Do("wait for \"That didn't work. Please try again in a moment.\"\nwait 2");
  EXPECT_FALSE(Manager().IsCurrencyUpdateBlocked(CurrencyType::Tickets));
  // A copy, so that the catalogue keeps its prices. With a foreign price put first, the purchase
  // works only if the price is picked by the given currency and not by its position.
  backend::ProductData pack = Product("ticket_pack_5");
  pack.Prices.insert(pack.Prices.begin(), Product("coin_pack_100").Prices[0]);
  // Two packs at 100 coins use up all 200 and bring 2 x 5 = 10 tickets. Soon afterwards +10 is on
  // screen while the counter still says 10; it reaches 20 later.
  EXPECT_TRUE(methods.PurchaseProduct(pack, coins, 2));
  _game.Pass(0.6);
  EXPECT_TRUE(_game.Shows("+10") && _game.Shows("10"));
  _game.Do("wait for \"20\"");
  EXPECT_THAT(heard, ElementsAre("failed welcome_tickets", "failed ticket_pack_50", "bought ticket_pack_5"));
  EXPECT_EQ(Coins(), 0);
}

TEST_F(CurrencyTest, WhatIsBoughtFliesToNoCounterThatLiesCovered) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  for (const bool isCovered : {false, true}) {
    if (isCovered) _game.Do("wait for no Shade\nopen profile\nwait 1");
    // This is dereferenced below, so the flight of the first pass must be over by now, which the
    // wait for no Shade sees to.
    const auto before = Manager().GetBalance(CurrencyType::Tickets);
    ASSERT_TRUE(methods.PurchaseProduct(Product("ticket_pack_5"), methods.GetCurrency(CurrencyId::Coin)));
    ASSERT_TRUE(_game.RunUntil([&] { return !methods.IsPurchasing(); }));
    _game.Do(isCovered ? "expect no Shade" : "expect Shade");
    EXPECT_EQ(Manager().GetBalance(CurrencyType::Tickets).has_value(), isCovered) << "the counter waits for the flight";
    // Passing true reads the balance even while the counter is blocked, so both passes can check
    // for five more tickets.
    EXPECT_EQ(Manager().GetBalance(CurrencyType::Tickets, true), *before + 5);
  }
}

TEST_F(CurrencyTest, OverlappingFlightsEachCompleteAndGiveTheCounterBack) {
  const GameObject& counter = Manager().Animator().GetLatestTarget(CurrencyType::Coins)->Object();
  // The counter's home, noted before the first flight lifts it to another parent. A flight that
  // starts while it is lifted must not take that borrowed place for its home.
  const auto place = std::pair(counter.Parent(), counter.Transform.AnchoredPosition);
  std::vector<bool> swipesOff;
  services::Broadcaster::Subscribe<services::DisableSwipeManagerMessage>().Do(
      [&](const auto& message) { swipesOff.push_back(message.Disable); });
  int completions = 0;
  // The flights start at 0, 0.5 and 1.85 seconds, and the last 3 seconds let them finish. Three
  // times 5 coins makes 215.
  for (const double pause : {0.5, 1.35, 3.0}) {
    Manager().GiveCurrencyAndAnimateToLatestTarget(ChangeCoinBalanceData("test", 5, "Home"), {},
                                                   [&] { ++completions; });
    EXPECT_NE(counter.Parent(), place.first);
    _game.Pass(pause);
  }
  EXPECT_EQ(completions, 3);
  EXPECT_EQ(std::pair(counter.Parent(), counter.Transform.AnchoredPosition), place);
  EXPECT_FALSE(swipesOff.back());
  EXPECT_TRUE(_game.Shows("215"));

  // Its counter has closed meanwhile.
  Manager().GiveCurrencyAndAnimateToTarget(nullptr, ChangeCoinBalanceData("test", 5, "Home"), {},
                                           [&] { ++completions; });
  // Without a target completion comes at once, before any time passes, and exactly one error is
  // reported.
  EXPECT_EQ(completions, 4);
  EXPECT_THAT(_game.walk.TakeUnexpectedErrors(), testing::SizeIs(1));
}

TEST_F(CurrencyTest, AtMostTenCopiesOfAPrizeFlyAndNoneIsLeft) {
  GameObject& canvas = ui::UISystem::Instance()->RewardCanvas()->Object();
  GameObject& target = GameObject::Make("Target", &canvas);
  target.Transform.AnchoredPosition = {300, 600};
  bool isFinished = false;
  target.AddComponent<GiveRewardAnimator>().AnimateTo(Templates::Named("FlyingIcon"), 25, 1, target, canvas,
                                                      [&] { isFinished = true; });
  // The copies hang under the target while they fly, so its children can be counted: 25 are asked
  // for and 10 are made. They must be gone once the callback has run.
  EXPECT_EQ(target.ChildCount(), 10);
  _game.Pass(1.5);
  EXPECT_FALSE(isFinished);
  _game.Pass(1.5);
  EXPECT_TRUE(isFinished);
  EXPECT_EQ(target.ChildCount(), 0);
}

TEST_F(CurrencyTest, TheWeeklyOfferEndsAndComesBack) {
  auto& commerce = CurrencyMethods::Instance().GetCommerceMethods();
  const auto offer = [&] { return *support::Await(_game, commerce.RequestGetProducts()).FindOffer("weekly_bundle"); };
  const auto buy = [&] {
    return support::Await(_game, CurrencyMethods::Instance().PurchaseInGameProduct(Product("weekly_bundle")));
  };
  _game.Do("win 400 Coins\nwait for \"600\"");
  buy();
  EXPECT_EQ(offer().AvailableItems, 1);
  EXPECT_GT(offer().OfferEnds, Clock::UtcNow().EpochMilliseconds());
  // Seven days later the client still holds the old terms, which the server must reject. The new
  // week then has 2 available again, though one was bought before.
  _game.Do("skip 7 days");
  EXPECT_THROW(buy(), connector::ServerError);  // on last week's terms
  EXPECT_EQ(offer().AvailableItems, 2);
}

TEST_F(CurrencyTest, TheShopHasCoinsOnlyWithTheirSection) {
  EXPECT_TRUE(ShopHelper::IsCoinsAvailable());
  Configure(StoreConfig::key, R"({"storelayout": {"Sections": [{"Id": "Tickets"}]}})");
  EXPECT_FALSE(ShopHelper::IsCoinsAvailable());
  EXPECT_TRUE(ShopHelper::FindSection(CurrencyType::Tickets));
  // Text that doesn't parse as JSON must not leave the store unloaded.
  Configure(StoreConfig::key, "[");
  EXPECT_TRUE(CurrencyMethods::Instance().IsStoreLoaded());
}

// An empty object names no locales and so excludes none. Names are compared with their case, so
// sv_se doesn't match sv_SE. The check of layout itself covers text that yields no layout to ask.
TEST(OfferLayoutTest, AnOfferRunsInItsLocalesAlone) {
  services::VXLanguageHelper::SetLocale("sv_SE");
  for (const auto& [text, isSupported] : {std::pair("{}", true),
                                          {R"({"Locales": ["sv_SE"]})", true},
                                          {R"({"Locales": ["sv_se"]})", false},
                                          {R"({"ExcludedLocales": ["sv_SE"]})", false},
                                          {"[1]", false},
                                          {"", false}}) {
    const auto layout = OfferLayoutData::CreateOfferLayoutData(text);
    EXPECT_EQ(layout && layout->LocaleIsSupported(), isSupported) << text;
  }
}

}  // namespace
}  // namespace vexmo::economy
