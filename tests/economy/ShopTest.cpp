/*
 * Covers the shop from its layout to the purchase. The first tests turn settings and offers into
 * rows without opening anything and compare them as short text through Describe. The later ones
 * tap through the shop, set the client's catalogue against the server's, and check messages,
 * cooldowns and closings. Offers are varied by replacing the stored catalogue's list, and time is
 * moved by skipping hours or days. The last test follows a round without advertisements from its
 * settings to its single use.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "backend/Vantor.h"
#include "duel/view/GameViewModel.h"
#include "economy/AdsFreeWithCoinsHandler.h"
#include "economy/RemoveAdsWithCoinsButton.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/FreeTicket.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopPopupToggledMessage.h"
#include "economy/shop/TimeFormatHelper.h"
#include "economy/shop/cells/ShopCellData.h"
#include "engine/net/SlowLine.h"
#include "engine/objects/Template.h"
#include "server/commerce/Belongings.h"
#include "services/bus/Broadcaster.h"
#include "services/time/CommonHelper.h"
#include "shell/startup/OfferDisplayer.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

namespace {

using backend::OfferData;

// A word for each row.
std::string Describe(const ShopCells::Cells& cells) {
  // Titles give their key, product rows their names in brackets, and the free ticket the word
  // video. Other cells give their id or, lacking one, their height, so "75 offer 75" is an offer
  // between two spaces.
  std::vector<std::string> rows;
  for (const auto& cell : cells) {
    if (const auto* title = dynamic_cast<ShopTitleItemCellData*>(cell.get())) {
      rows.push_back(title->HeaderLocaKey);
    } else if (const auto* row = dynamic_cast<ShopProductsCellData*>(cell.get())) {
      std::vector<std::string> names;
      for (const auto& item : row->CellData) names.push_back(item.Product.Name);
      rows.push_back(fmt::format("[{}]", fmt::join(names, " ")));
    } else if (dynamic_cast<ShopFreeTicketItemCellData*>(cell.get())) {
      rows.push_back("video");
    } else {
      rows.push_back(cell->UniqueId.empty() ? fmt::format("{}", int(cell->GetHeight(true))) : cell->UniqueId);
    }
  }
  return fmt::format("{}", fmt::join(rows, " "));
}

class ShopTest : public testing::Test {
 protected:
  ShopTest() { _game.Do("do begin-at-home\nwait 1"); }

  // Leaves the welcome offer alone in the catalogue, changed so.
  static void OfferOnly(const std::function<void(OfferData&)>& change) {
    OfferData offer;
    offer.CampaignKey = "welcome:1";
    offer.ProductNames = {"welcome_bundle"};
    offer.AvailableItems = 1;
    offer.Config = R"({"LayoutId": "offer"})";
    // The change runs after the defaults are set, so a test states just what differs from an offer
    // that can be bought.
    change(offer);
    // The whole list is replaced, so the catalogue's other offers can't show up among the expected
    // rows.
    Catalogue::Stored().UpdateData([&](backend::CommerceData& data) { data.Offers = {offer}; });
  }
  static int64_t In(int minutes) {
    return services::CommonHelper::GetCurrentServerTime().AddMinutes(minutes).EpochMilliseconds();
  }
  static account::VexmoPersistedUserState& State() {
    return Assets::Named<account::VexmoPersistedUserState>("PrivateState");
  }

  support::WholeGame _game;
};

// A group whose products are all missing leaves nothing behind, neither its space of 9 nor the
// title of section B. In A the unknown product, reward_ticket and the hat with an unknown picture
// drop out and the rest close up to one row of two. The second group of A gets no title of its
// own, and the group of an unlisted section comes last without one.
TEST_F(ShopTest, GroupsBecomeRowsUnderOneTitleASection) {
  OfferOnly([](OfferData&) {});
  const auto layout = FromText<StoreLayout>(R"({
    "Sections": [{"Id": "A", "CurrencyLoca": "A"}, {"Id": "B", "CurrencyLoca": "B"}],
    "LayoutGroups": [
      {"SectionName": "B", "SectionLayoutType": 2, "AddedSpaceTop": 9, "ProductLayouts": [{"Id": "gone"}]},
      {"SectionName": "A", "SectionLayoutType": 1, "AddedSpaceTop": 10, "AddedSpaceBottom": 20, "ProductLayouts": [
        {"Id": "gone"}, {"Id": "ticket_pack_5"}, {"Id": "reward_ticket"}, {"Id": "Hat_Wizard", "Icon": "No/such"},
        {"Id": "ticket_pack_20"}, {"Id": "ticket_pack_50"}]},
      {"SectionName": "A", "ProductLayouts": [{"Id": "video_ticket"}, {"Id": "coin_pack_100"}]},
      {"SectionName": "Unlisted", "SectionLayoutType": 2, "ProductLayouts": [{"Id": "coin_pack_500"}]}]})");
  const std::string section = "10 [ticket_pack_5 ticket_pack_20] 20 video [coin_pack_100]";
  EXPECT_EQ(Describe(ShopCells::OfSection(layout, "A")), section);
  // The whole shop is the offer between its spaces, the title A, the same rows as for the section
  // alone, and then the unlisted group.
  EXPECT_EQ(Describe(ShopCells::OfShop(layout)), "75 offer 75 A " + section + " [coin_pack_500]");
}

TEST_F(ShopTest, OnlyOffersThatCanBeBoughtAreListed) {
  // The first case is the control: with a minute left the offer is listed, so the others fail for
  // the one thing they change. An offer ending right now counts as over, and ticket_pack_5 exists
  // but isn't a bundle.
  const std::vector<std::tuple<const char*, std::function<void(OfferData&)>, bool>> cases{
      {"about to end", [](OfferData& offer) { offer.OfferEnds = In(1); }, true},
      {"just ended", [](OfferData& offer) { offer.OfferEnds = In(0); }, false},
      {"sold out", [](OfferData& offer) { offer.AvailableItems = 0; }, false},
      {"no layout", [](OfferData& offer) { offer.Config = ""; }, false},
      {"another locale", [](OfferData& offer) { offer.Config = R"({"Locales": ["xx_XX"]})"; }, false},
      {"an unknown picture", [](OfferData& offer) { offer.Config = R"({"Icon": "No/such"})"; }, false},
      {"no products", [](OfferData& offer) { offer.ProductNames = {}; }, false},
      {"no bundle", [](OfferData& offer) { offer.ProductNames = {"ticket_pack_5"}; }, false}};
  for (const auto& [name, change, isListed] : cases) {
    OfferOnly(change);
    // Without an offer its trailing space goes as well, and one 75 remains.
    EXPECT_EQ(Describe(ShopCells::OfShop({})), isListed ? "75 offer 75" : "75") << name;
  }
}

TEST_F(ShopTest, TimeLeftIsToldInItsLargestUnits) {
  // The offer format keeps the two largest units, zero included, so 1 day and 5 minutes is 1d 0h;
  // below a minute it has seconds alone. The no-break space holds both units on one line. The
  // clock leaves out leading days and hours that are zero, but keeps the minutes, as in 00:59.
  const std::tuple<TimeSpan, const char*, const char*> cases[] = {{{1, 0, 5, 9}, "1d\u00a00h", "01:00:05:09"},
                                                                  {{23, 59, 0}, "23h\u00a059m", "23:59:00"},
                                                                  {{0, 4, 59}, "4m\u00a059s", "04:59"},
                                                                  {{0, 0, 59}, "59s", "00:59"}};
  for (const auto& [left, offer, clock] : cases) {
    EXPECT_EQ(TimeFormatHelper::GetShopOfferFormat(left), offer);
    EXPECT_EQ(TimeFormatHelper::GetClockFormat(left), clock);
  }
}

TEST_F(ShopTest, AnOfferIsHighlightedOnceInItsCooldownAndCanBeBoughtThere) {
  shell::OfferDisplayer displayer(State(), {.OfferHighlightCooldown = 60});
  OfferOnly([](OfferData& offer) { offer.Config = R"({"Locales": ["xx_XX"]})"; });
  EXPECT_FALSE(displayer.CanShow());
  EXPECT_TRUE(Catalogue::GetOffers().empty());

  // Clears the time of the last highlight, so that the refusals below come from the offer or the
  // settings and not from the cooldown.
  State().UserDataState().LastSeenOfferPopup = 0;
  OfferOnly([](OfferData& offer) { offer.AvailableItems = 0; });
  // Nothing is shown for a sold-out offer, and that must not start the cooldown either, since
  // CanShow has to be true further down.
  displayer.Show();
  _game.Do("wait 1\nexpect no ShopPopup");
  // This bundle costs more than the player's 200 coins.
  OfferOnly([](OfferData& offer) { offer.ProductNames = {"weekly_bundle"}; });
  EXPECT_FALSE(displayer.CanShow()) << "beyond the player's means";
  OfferOnly([](OfferData&) {});
  EXPECT_FALSE(shell::OfferDisplayer(State(), {}).CanShow()) << "switched off";
  ASSERT_TRUE(displayer.CanShow());

  displayer.Show();
  // The bundle takes 50 of the 200 coins and adds 10 tickets to the 10 there were.
  _game.Do("tap CutOut/Buy\nwait for \"Sold out\"\nwait 4\nexpect balance 20 Tickets\nexpect balance 150 Coins");
  // The cooldown of 60 minutes is tried from both sides, at 59 and at 61 minutes after the
  // highlight.
  _game.Do("skip 59 minutes");
  EXPECT_FALSE(displayer.CanShow());
  _game.Do("skip 2 minutes");
  EXPECT_TRUE(displayer.CanShow());
}

TEST_F(ShopTest, NobodyPaysMoreThanTheButtonSays) {
  Catalogue::Stored().UpdateData([](backend::CommerceData& data) {
    // Lowers the price to 60 in the client's catalogue alone. The server still asks 100, so the
    // purchase fails instead of taking the higher price, and the button then changes to 100 with
    // the 200 coins untouched.
    std::ranges::find(data.Products, "ticket_pack_5", &backend::ProductData::Name)->Prices[0].Amount = 60;
  });
  _game.Do(R"(tap Header/Counters/Tickets
              tap "60"
              wait for "That didn't work. Please try again in a moment."
              wait for "100"
              expect balance 200 Coins)");
}

TEST_F(ShopTest, WhatAnotherDeviceHasBoughtIsNoLongerOnSale) {
  _game.Do("tap \"Shop\"\nwait for \"2 left\"");
  const auto campaign = Catalogue::Stored().Get()->FindOffer("weekly_bundle")->CampaignKey;
  _game.server.WithCall(_game.UserId(), [&](server::Call& call) {
    // Both items that were left are marked as taken for this campaign. The game learns of it
    // through the notification, without the shop being opened again.
    call.database.Run("insert into taken_offers values (?, ?, 2)", call.userId, campaign);
    server::NotifyOfBelongings(call, call.userId, false);
  });
  _game.Do("wait for no \"Offer of the week\"");
}

TEST_F(ShopTest, ATicketWonByAWrongClockWithholdsNoOther) {
  // A stamp a year ahead would otherwise hold the ticket back for a year, so one from the future
  // doesn't count. The stamp set next, at the present time, does.
  State().UserDataState().lastSeenTicketAd = Clock::UtcNow().AddDays(365).Ticks();
  EXPECT_FALSE(FreeTicket::IsOnCooldown());
  State().UserDataState().SetTicketRewardedTimestamp();
  EXPECT_TRUE(FreeTicket::IsOnCooldown());
}

TEST_F(ShopTest, WhoWaitsForTheShopHearsOfItsLastClosingAlone) {
  int closings = 0;
  // Adds 1 for a message that the shop has closed and 0 for one that it has opened.
  services::Broadcaster::Subscribe<ShopPopupToggledMessage>().Do(
      [&](const ShopPopupToggledMessage& message) { closings += !message.isShopPopupOpen; });
  // The shop for coins opens from the one for tickets, and closing it leads back there. The player
  // is still shopping, so no closing may be announced until the last one is gone.
  _game.Do("tap Header/Counters/Tickets\ntap Details/Coins\nwait for \"Get more coins\"\ntap Panel/Close\nwait 1");
  EXPECT_EQ(closings, 0);
  _game.Do("expect \"Get more tickets\"\npress back\nwait for no ShopPopup");
  EXPECT_EQ(closings, 1);
}

// The pack costs more than the player has, and it is bought straight from home, so the message has
// to appear without a shop to carry it.
TEST_F(ShopTest, ARefusalIsToldAlsoWhenTheShopHasClosed) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  methods.PurchaseProduct(*methods.GetProductData("ticket_pack_50"), methods.GetCurrency(backend::CurrencyId::Coin));
  _game.Do("wait for \"That didn't work. Please try again in a moment.\"");
}

TEST_F(ShopTest, AServerThatIsOnlySlowIsntSaidToBeAway) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  // A reference to the queue's own flag, so assigning to isSilent stops and restarts the queue
  // itself.
  bool& isSilent = backend::Vantor::Instance()->QueueExecutor().Stop;
  isSilent = true;
  methods.PurchaseProduct(*methods.GetProductData("ticket_pack_5"), methods.GetCurrency(backend::CurrencyId::Coin));
  _game.Pass(4);
  EXPECT_TRUE(methods.IsPurchaseLate());

  // Requests now take 3 seconds. One second after the queue is released the purchase is still
  // open, but it must no longer count as late, as it did after 4 seconds of standstill.
  SlowLine::Use([](const std::string&) { return 3.0; });
  isSilent = false;
  _game.Pass(1);
  EXPECT_TRUE(methods.IsPurchasing());
  EXPECT_FALSE(methods.IsPurchaseLate());
}

TEST_F(ShopTest, ARoundWithoutAdvertisementsIsPaidOnceAndUsedOnce) {
  _game.server.WithDatabase([](server::Database& database) {
    database.Run(R"(insert into client_properties
                    values ('AdsFreeWithCoinsConfig', '{"EnabledAndroid": true, "Price": 100}'))");
  });
  // The settings row is written before the restart, so the game starts with the feature enabled.
  _game.Do("restart\ndo arrive");
  // Two games of the same kind with different ids, to check that a paid round belongs to one of
  // them.
  const duel::ClassicDefaultGameViewModel game("continue", "room"), other("continue", "another");
  EXPECT_FALSE(AdsFreeWithCoinsHandler::IsEnabled()) << "a new player sees none anyway";
  _game.Do("skip 3 days");
  EXPECT_TRUE(AdsFreeWithCoinsHandler::IsEnabled());

  int started = 0;
  const auto buy = [&](int round) {
    AdsFreeWithCoinsHandler::TryBuyAdsFree(&game, round, [&] { ++started; });
    _game.Pass(1);
  };
  // Round 3 costs 100 and its repetition neither costs nor starts anything, round 4 takes the
  // remaining 100, and round 5 finds no coins. That makes two starts.
  for (const int round : {3, 3, 4, 5}) buy(round);  // the coins last for two
  EXPECT_EQ(started, 2);
  _game.Do("expect balance 0 Coins");
  EXPECT_TRUE(AdsFreeWithCoinsHandler::IsRoundAdsFree(&game, 3));
  EXPECT_FALSE(AdsFreeWithCoinsHandler::IsRoundAdsFree(&game, 5));
  EXPECT_FALSE(AdsFreeWithCoinsHandler::IsRoundAdsFree(&other, 3));
  // Using the round up removes its mark, so the same payment can't cover it a second time.
  AdsFreeWithCoinsHandler::RemoveAdsFree(&game, 3);
  EXPECT_FALSE(AdsFreeWithCoinsHandler::IsRoundAdsFree(&game, 3));

  auto& button = Instantiate(*Templates::Named("RemoveAdsWithCoinsButton").GetComponent<RemoveAdsWithCoinsButton>(),
                             &ui::UISystem::Instance()->RewardCanvas()->Object());
  int taps = 0, clicks = 0;
  button.OnTapped.Add([&] { ++taps; });
  button.Button().OnClick.Add([&] { ++clicks; });
  // The coins are spent by now, so updating the state greys the button out. A tap must then raise
  // OnTapped without reaching the inner button's OnClick.
  button.UpdateState();
  _game.Do("tap RemoveAdsWithCoinsButton");
  EXPECT_EQ(std::pair(taps, clicks), std::pair(1, 0)) << "greyed out, it still leads to the shop";
}

}  // namespace

}  // namespace vexmo::economy
