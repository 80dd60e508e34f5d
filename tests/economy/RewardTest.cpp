/*
 * Checks that a reward reaches the player once, whatever interrupts it. RewardPayer and the claim
 * popup are given the same chest under double taps, restarts and early closing, and the server's
 * wallets are compared with the starting 200 coins and 10 tickets. What is still owed lies in the
 * stored RewardDebts, which must be empty in the end. The daily reward tests set the player's
 * saved state directly, move the clock and the time zone, and follow how the streak goes on, wraps
 * or breaks.
 */
#include "economy/claim/ClaimRewardPopup.h"
#include "economy/daily/DailyRewardManager.h"
#include "economy/daily/DailyRewardPopup.h"
#include "economy/rewards/RewardLedger.h"
#include "engine/core/TimeZone.h"
#include "services/time/CommonHelper.h"
#include "tests/economy/EconomyGame.h"
#include "ui/system/VexmoUISystem.h"

namespace vexmo::economy {
namespace {

using Type = PartyRewardItemType;

class RewardTest : public EconomyGame {
 protected:
  // Claims made here share the Id "chest", by which a repeated one is known. Record counts its
  // calls, so a test can tell recording from paying.
  RewardClaim Chest() {
    return {.Id = "chest", .Items = {{Type::Coins, 100}, {Type::BadgeGold, 1}, {Type::Tickets, 2}}, .Record = [this] {
              ++_records;
            }};
  }
  // 200 + 100 coins and 10 + 2 tickets, on the server as well as on screen. Paid twice it would be
  // 400 and 14.
  void ExpectChestPaidOnce() {
    _game.Pass(5);
    EXPECT_EQ(Coins(), 300);
    EXPECT_EQ(Tickets(), 12);
    EXPECT_TRUE(_game.Shows("300") && _game.Shows("12"));
    EXPECT_THAT(*Assets::Named<DebtsPersistedData>("RewardDebts").Get(), testing::IsEmpty());
  }

  int _records = 0;
};

TEST_F(RewardTest, ADoubleTapIsPaidOnceAndBothFinish) {
  int finished = 0;
  // The second Pay comes before any time has passed, while the first is unfinished. It adds no
  // money, but its Record and its callback must still run, or whoever waits for it would hang.
  for (int tap = 0; tap < 2; ++tap) RewardPayer::Instance().Pay(Chest(), {}, [&] { ++finished; });
  ExpectChestPaidOnce();
  EXPECT_EQ(_records, 2);
  EXPECT_EQ(finished, 2);
}

TEST_F(RewardTest, AGameThatEndsBetweenClaimAndGrantPaysAtItsNextStart) {
  // No time passes between Pay and the restart, so the payment has to come from what was stored.
  RewardPayer::Instance().Pay(Chest());
  Restart();
  ExpectChestPaidOnce();
}

TEST_F(RewardTest, AClaimWhoseRecordWasLostIsNotPaidAgain) {
  RewardPayer::Instance().Pay(Chest());
  _game.Pass(5);
  // After the chest's 300 coins this leaves 270. A second payment after the restart would show as
  // 370.
  Manager().ChangeCurrencyBalance(ChangeCoinBalanceData("test", -30, "Home"));
  _game.Pass(1);
  Restart();
  RewardPayer::Instance().Pay(Chest());
  _game.Pass(5);
  EXPECT_EQ(Coins(), 270);
  EXPECT_TRUE(_game.Shows("270"));
}

TEST_F(RewardTest, APopupClosedInMidFlightStillPaysEverythingOnce) {
  int completions = 0;
  const auto model = std::make_shared<ClaimRewardPopupData>();
  model->Items = Chest().Items;
  model->OnSaveClaim = Chest().Record;
  model->OnComplete = [&] { ++completions; };
  const Ref<ClaimRewardPopup> popup = ui::UISystem::Instance()->ShowPopup<ClaimRewardPopup>(model);
  // The Ref turns false once its object is destroyed, which shows below that the ticket counter
  // went away with the popup.
  const Ref<GameObject> lifted = popup->Object().Find("Top/Counters/Tickets");
  _game.Pass(2);
  for (int tap = 0; tap < 2; ++tap) popup->Object().Find("Panel/Flow/Button")->GetComponent<Button>()->Click();
  // Caught in mid-flight: +2 is on screen while the server still has 200 coins. Pressing back now
  // must not lose the rest.
  _game.Pass(0.4);
  EXPECT_TRUE(_game.Shows("+2"));
  EXPECT_EQ(Coins(), 200);
  _game.Do("press back");
  ExpectChestPaidOnce();
  EXPECT_FALSE(lifted);
  // Unlike two direct calls to Pay, two clicks on the popup's button record the claim once.
  EXPECT_EQ(_records, 1);
  EXPECT_EQ(completions, 1);
}

TEST_F(RewardTest, AProductIsARewardOnlyWhereItIsFree) {
  // The pack has a price and the unknown name isn't in the catalogue, so neither gives anything.
  // The free video_ticket makes 10 tickets 11.
  RewardPayer::Instance().Pay(
      {.Items = {
           {Type::Product, 1, "ticket_pack_5"}, {Type::Product, 1, "unknown"}, {Type::Product, 1, "video_ticket"}}});
  _game.Pass(3);
  EXPECT_EQ(Coins(), 200);
  EXPECT_EQ(Tickets(), 11);
}

TEST_F(RewardTest, TheDailyStreakWrapsOrStaysAtItsLastDayAndInvalidDaysChangeNothing) {
  DailyRewardManager& daily = *DailyRewardManager::Instance();
  EXPECT_EQ(daily.GetDailyRewardStatus(), DailyRewardStatus::NotOnboardedToParty);
  const auto configure = [&](std::string_view restart, int lastAmount) {
    // Day 1 is listed before day 0, so a reward found by its place in the list instead of its
    // RewardDay would give the wrong amount.
    Configure(DailyRewardsConfig::key, fmt::format(R"({{"Enabled": true, "RestartOnComplete": {}, "DailyRewardsArray": [
        {{"RewardDay": 1, "Items": [{{"Type": "Coins", "Amount": {}}}]}},
        {{"RewardDay": 0, "Items": [{{"Type": "Coins", "Amount": 1}}]}}]}})",
                                                   restart, lastAmount));
  };
  auto& state = Assets::Named<account::VexmoPersistedUserState>("PrivateState").UserDataState();
  state.wasOnboardedToParty = true;
  state.dailyRewardNextRewardDay = 4;
  state.dailyRewardLastClaimedDate.emplace(services::CommonHelper::GetCurrentServerTime().AddDays(-1));
  // The streak stands at 4 with two days configured. Restarting wraps it to day 0, worth 1 coin,
  // and otherwise it stays at day 1, worth 7. The amount of 0 makes the last settings invalid, so
  // the 7 from before remains.
  for (const auto& [restart, lastAmount, today] : {std::tuple("true", 7, 1), {"false", 7, 7}, {"false", 0, 7}}) {
    configure(restart, lastAmount);
    EXPECT_EQ(daily.GetTodaysReward()->Items[0].Amount, today) << restart << lastAmount;
  }
  EXPECT_TRUE(daily.CanClaimInArena());
  EXPECT_FALSE(daily.CanClaimAtHome());

  // A device that hadn't heard of the day before began a streak of its own.
  const int yesterday = int(services::CommonHelper::GetCurrentServerTime().AddDays(-1).Ticks() / TimeSpan::TicksPerDay);
  auto& merged = Assets::Named<account::VexmoPersistedUserState>("PrivateState").UserDataState();
  merged.dailyRewardNextRewardDay = 1;
  // Yesterday's 1 follows directly on the 3 of the day before, so the two join to a streak of 4 in
  // place of the stored 1.
  merged.dailyRewardDays = {{yesterday - 1, 3}, {yesterday, 1}};
  EXPECT_EQ(daily.NextRewardDay(), 4);
}

TEST_F(RewardTest, TheDailyRewardGoesByThePlayersOwnDays) {
  DailyRewardManager& daily = *DailyRewardManager::Instance();
  Assets::Named<account::VexmoPersistedUserState>("PrivateState").UserDataState().wasOnboardedToParty = true;
  _game.Do("skip until 23");
  int streak = 0;
  // The hours add up from row to row, and the reward is due when the date in the current zone is
  // later than the last one claimed. From 18:00 in New York, 5 hours lead to 23:00 on the same
  // date, which isn't due, and 21 more to 20:00 on the next, which is.
  for (const auto& [zone, hoursLater, isDue] : {std::tuple("America/New_York", 0, true),  // at six in the evening
                                                {"America/New_York", 5, false},
                                                {"America/New_York", 21, true},
                                                {"America/New_York", 5, true},  // an hour after midnight
                                                {"Asia/Tokyo", 40, true},       // the flight took a day away
                                                {"America/New_York", 15, false},
                                                {"America/New_York", 25, true},
                                                {"America/New_York", 35, true},  // at eight in the evening
                                                {"Asia/Tokyo", 33, true}}) {     // and at seven, two dates later
    TimeZone::Use(zone);
    _game.Do(fmt::format("skip {} hours\nwait 1", hoursLater));
    EXPECT_EQ(daily.CanClaim(), isDue) << zone << hoursLater;
    daily.GiveDailyReward();
    // isDue adds 1 or 0, so a claim that isn't due must leave the streak where it was.
    EXPECT_EQ(daily.NextRewardDay(), streak += isDue) << zone << hoursLater;
  }
  _game.Do("skip 36 hours\nwait 1");  // to the morning after the next day
  EXPECT_EQ(daily.NextRewardDay(), 0);
}

TEST_F(RewardTest, AnOpenerThatCollectsTheDailyRewardItselfGetsTheTopBar) {
  Assets::Named<account::VexmoPersistedUserState>("PrivateState").UserDataState().wasOnboardedToParty = true;
  auto& views = dynamic_cast<ui::VexmoUISystem&>(*ui::UISystem::Instance());
  const auto model = std::make_shared<DailyRewardPopupModel>();
  bool isClosed = false;
  // With ExternalClaim the Collect button closes the popup without paying, so the tickets stay at
  // 10 until the opener gives the reward itself.
  model->ExternalClaim = true;
  model->OnClosed = [&](bool) { isClosed = true; };
  views.ShowPopup<DailyRewardPopup>(model);
  _game.Do("tap \"Collect\"\nwait 2");
  EXPECT_TRUE(isClosed);
  EXPECT_EQ(Tickets(), 10);

  const RectTransform& bar = views.RewardCanvas()->Object().Find("TopBar")->Transform;
  views.ShowCurrencyAnimationTarget([] { DailyRewardManager::Instance()->GiveDailyReward(); });
  _game.Pass(2);
  // At 0 the bar is in view; two seconds later it has gone back to 300, and the ticket has been
  // paid.
  EXPECT_FLOAT_EQ(bar.AnchoredPosition.y, 0);
  _game.Pass(2);
  EXPECT_FLOAT_EQ(bar.AnchoredPosition.y, 300);
  EXPECT_EQ(Tickets(), 11);
}

}  // namespace
}  // namespace vexmo::economy
