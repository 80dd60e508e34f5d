/*
 * Plays one deed at a time by tapping through the running game, and tells the phone about it as
 * notes. A deed first tells with Trying under a name what it would pay or cost, then calls Aim,
 * then taps, so the name is already known if the process ends during the tap. Some deeds tell Done
 * themselves; for the others Claims rebuilds the same name from the game's own state, and the next
 * report settles it. The price of an entry has a second name, kept in _refund from Enter until
 * BeginRound drops it.
 */
#include "tools/kills/Deeds.h"

#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/daily/DailyRewardManager.h"
#include "economy/daily/DailyRewardPopup.h"
#include "economy/levels/ProgressionManager.h"
#include "economy/rewards/RewardPayer.h"
#include "economy/shop/cells/PurchaseButton.h"
#include "engine/objects/World.h"
#include "party/entry/PartyModeEventViewController.h"
#include "party/model/ArenaConfigCommon.h"
#include "party/model/VexmoPartyMethods.h"
#include "services/time/CommonHelper.h"
#include "ui/popups/UIPopupDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::kills {

using namespace economy;
using services::CommonHelper;
using Item = PartyRewardItemType;

namespace {

bool CanPay(CurrencyType type, int price) { return CurrencyManager::Instance()->CanAfford(type, price); }
bool IsAnyPopupOpen() { return ui::UISystem::Instance()->GetPopupDisplayer()->HasActiveViews(); }

// Used before the tap in ClaimDailyReward and afterwards in Claims. Both must give the same text,
// or the claim would never meet its Trying.
std::string NameOfDay(DateTime day) { return "daily:" + day.ToString("yyyy-MM-dd"); }
// Level 7 gives "level:7", in ClaimLevel as in Claims.
std::string NameOfLevel(int level) { return fmt::format("level:{}", level); }

}  // namespace

// The draw is weighted by repeating entries. On the first device with nothing to claim there are
// 11, two of them PlayDuel; a level that can be claimed makes them 13, two of them ClaimLevel.
void Deeds::DoAny() {
  std::vector deeds{&Deeds::Buy,
                    &Deeds::WinPrize,
                    &Deeds::VisitParty,
                    &Deeds::PlayDailyQuiz,
                    &Deeds::PlayDailyQuestion,
                    &Deeds::PlaySoloLevel,
                    &Deeds::PlayBlasterLevel,
                    &Deeds::PlayEvent};
  // A half-played round stays on its device.
  if (!_phone.IsSecond()) deeds.insert(deeds.end(), {&Deeds::PlayDuel, &Deeds::PlayDuel, &Deeds::PlaySpecialQuiz});
  if (ProgressionManager::Instance().CanLevelUp()) deeds.insert(deeds.end(), 2, &Deeds::ClaimLevel);
  // VisitParty is in the list already, so a waiting party reward brings it to three entries. The
  // events may still be null here.
  if (const auto parties = party::VexmoPartyMethods::Instance().GetEvents();
      parties && !parties->rewardsToClaim.empty())
    deeds.insert(deeds.end(), 2, &Deeds::VisitParty);
  // Offered only while there is something to claim, because ClaimDailyReward waits for a Collect
  // button and throws if none can be touched.
  if (DailyRewardManager::Instance()->CanClaim()) deeds.insert(deeds.end(), 2, &Deeds::ClaimDailyReward);
  (this->*_phone.chance.OneOf(deeds))();
}

// Reads what the game remembers, not what this process has done, so a claim that took effect just
// before a kill still appears in the next report.
std::vector<std::string> Deeds::Claims() {
  std::vector<std::string> names = ClaimsOfModes();
  // Level 1 is where the player starts, so it has no claim: at level 4 the names are level:2,
  // level:3 and level:4.
  for (int level = 2; level <= ProgressionManager::Instance().Level(); ++level) names.push_back(NameOfLevel(level));
  // Only the last claimed day is listed. The name holds nothing but the date, so the day must be
  // local; in another zone it could be the one beside it.
  if (const auto day = DailyRewardManager::Instance()->GetLastClaimedDate()) names.push_back(NameOfDay(day->ToLocal()));
  if (account::PrivateState().UserDataState().wasOnboardedToParty) names.push_back("welcome");
  // Two names for each room, matching the two Trying notes of ClaimParty.
  for (const auto& room : account::PrivateState().PartyRoomsClaimed().ClaimedRooms)
    for (const char* kind : {"party:", "party progress:"}) names.push_back(kind + room.id);
  return names;
}

// ---- purchases

void Deeds::Buy() {
  const bool wantsTickets = _phone.chance.Happens(0.6);
  // A ticket pack costs 100 coins and a coin pack 10 tickets, so the currency checked next is the
  // opposite of the one wanted.
  const int price = wantsTickets ? 100 : 10;
  if (!CanPay(wantsTickets ? CurrencyType::Coins : CurrencyType::Tickets, price)) return;
  _walk.Do(fmt::format("tap Header/Counters/{}\nwait for ShopPopup\nwait 1", wantsTickets ? "Tickets" : "Coins"));
  const auto buttons = World::Get().FindAll<PurchaseButton>();
  // The pack is recognised by its price as shown on the button, so the prices above must agree
  // with the shop's. Buttons that are loaded but can't be touched are passed over.
  const auto button = std::ranges::find_if(buttons, [&](PurchaseButton* each) {
    return each->Text->Content == std::to_string(price) && walks::Walk::CanTouch(&each->Object());
  });
  if (button == buttons.end()) throw std::runtime_error("the shop has no pack at that price");
  // The note names the pack, one of it, and not its price.
  Spend("purchase", {{wantsTickets ? "ticket_pack_5" : "coin_pack_100", 1}}, (*button)->Object());
  _phone.Settle();
  _walk.Do("tap Panel/Close\nwait for no ShopPopup");
}

// ---- claims

// As the modes pay what they have no name for.
void Deeds::WinPrize() {
  const std::vector<PartyRewardItem> items{{Item::Coins, int(_phone.chance.Between(20, 90))},
                                           {Item::Stars, int(_phone.chance.Between(1, 5))}};
  // The game keeps no name for this prize, so Claims can't list it. A fresh one is made here, and
  // Done has to be told here too.
  const std::string name = "prize:" + Random::Guid();
  TellOfReward(name, items);
  _phone.Aim(0.3);
  const Promise<> landed;
  RewardPayer::Instance().Pay({.Items = items}, {}, [landed] { landed.Resolve(); });
  // Told as soon as Pay has returned; the wait below is only for the reward to land on the screen.
  _phone.Tell({Note::Done, name});
  _walk.WaitUntil([&] { return landed.IsResolved(); });
  _phone.Settle();
  _walk.Do("background 30");  // the home page converts stars when it builds its rows
}

// Works out beforehand which levels the stars will buy, since the names must be told before the
// claim. At level 3 with 50 stars and steps of 20 each, the stars left are 30, 10 and -10: levels
// 4 and 5 can be reached. Both are told on a first conversion, otherwise level 4 alone.
void Deeds::ClaimLevel() {
  ProgressionManager& progression = ProgressionManager::Instance();
  const auto config = backend::ClientProperty<ProgressionConfig>(ProgressionConfig::key);
  const bool takesAll = progression.IsFirstTimeConversion();
  std::map<Item, int> left;  // taking all at once pays no more than this
  for (const LevelReward& most : config.conversionRewards) left[most.Type] = most.Amount;
  int stars = progression.GetStarsAvailable();
  for (const LevelConfig& level : config.levels) {
    if (level.level <= progression.Level()) continue;
    if ((stars -= level.deltaXP) < 0) break;
    std::vector<PartyRewardItem> items;
    for (const LevelReward& reward : level.rewards) {
      // With 50 coins left and two levels of 30 each, the first is told with 30 and the second
      // with 20. A type that the conversion doesn't list starts at zero and is told with zero.
      // Outside a conversion the full amount counts and `left` has no effect.
      items.push_back({reward.Type, takesAll ? std::min(reward.Amount, left[reward.Type]) : reward.Amount});
      left[reward.Type] -= items.back().Amount;
    }
    TellOfReward(NameOfLevel(level.level), items);
    if (!takesAll) break;
  }
  _phone.Aim(0.6);
  takesAll ? progression.DoSilentClaim() : progression.DoClaimPopup();
  // Popups may follow one another, so this goes on until none is open, with one tap at most in
  // each pass.
  for (int tries = 0; IsAnyPopupOpen(); _walk.PassTime(1)) {
    if (++tries > 60) throw std::runtime_error("the level's popup stays");
    if (!TapIfThere({"Collect", true}) && !TapIfThere({"Back", true})) TapIfThere({"OK", true});
  }
}

void Deeds::ClaimDailyReward() {
  // VisitParty comes here with the popup already open; a second one must not be put on top.
  if (!IsAnyPopupOpen()) ui::UISystem::Instance()->ShowPopup<DailyRewardPopup>();
  GameObject& collect = Await({"Collect", true});
  std::vector<PartyRewardItem> items;
  // Whatever isn't coins is told as tickets.
  for (const auto& [type, amount] : DailyRewardManager::Instance()->GetTodaysReward()->Items)
    items.push_back({type == DailyRewardItemData::Coins ? Item::Coins : Item::Tickets, amount});
  // No Done follows in this method: once the game has stored the day, Claims names it in the next
  // report.
  TellOfReward(NameOfDay(CommonHelper::Today()), items);
  _phone.Aim(0.6);
  _walk.Tap(collect);
  _walk.Do("wait for no DailyRewardPopup\nwait 4");
}

// ---- parties

void Deeds::VisitParty() {
  _walk.Do("tap \"Party\"");
  // Until another device is heard of that has claimed it.
  const auto isGreeted = [] { return DailyRewardManager::Instance()->CanClaimInArena(); };
  // The wait ends either with an open popup or with the claim gone, so the claim is asked for once
  // more before it is taken.
  if (isGreeted() && _walk.WaitUntil([&] { return IsAnyPopupOpen() || !isGreeted(); }) && isGreeted())
    ClaimDailyReward();
  // The same flag makes Claims list "welcome", so this is told only while it is unset.
  if (!account::PrivateState().UserDataState().wasOnboardedToParty) {
    GameObject& button = Await({"Continue"});
    TellOfReward("welcome", {{Item::Tickets, party::ArenaConfigCommon::Read().WelcomeTicketReward}});
    _phone.Aim(0.6);
    _walk.Tap(button);
  }
  _phone.Settle();
  const auto parties = party::VexmoPartyMethods::Instance().GetEvents();
  // A copy, so that sorting leaves the game's own list as it is. The party that ends soonest comes
  // first.
  auto running = parties->activeEvents;
  std::ranges::sort(running, {}, &party::PartyEventData::GetAdjustedEndDateTime);
  // A waiting reward goes before a new round, even when its button can't be touched yet. The first
  // device enters only a party it hasn't played, the second one also again; both need a ticket and
  // more than 10 minutes left.
  if (!parties->rewardsToClaim.empty()) {
    if (walks::Walk::CanTouch(walks::Target{"Collect", true}.Find())) ClaimParty(*parties->rewardsToClaim.front());
  } else if (!running.empty() && (_phone.IsSecond() || !running.front()->UserHasPlayed()) &&
             CanPay(CurrencyType::Tickets, 1) && running.front()->GetRemaining().TotalMinutes() > 10) {
    party::PartyModeEventViewController::OpenEvent(running.front());
    PlayParty(*running.front());
  }
  _walk.Do("tap \"Home\"\nwait 1");
}

void Deeds::PlayParty(const party::PartyEventData& event) {
  // The ticket can come back until the round has begun, which is why BeginRound waits for "Get
  // ready!".
  Enter("party ticket", Item::Tickets, 1, Await({"Starter/Play"}));
  _walk.Do("wait for \"Get ready!\" 60");
  BeginRound();
  for (int question = 0; question < event.GetQuestionsPerGame(); ++question) _walk.Do("answer right");
  _walk.Do("wait for PartyLeaderboard 60\nwait 10");
  const auto& scores = event.GetCurrentGameData()->LeaderboardAnimationModel;
  // The number is what this round added: 120 before and 150 after give 30. The time is the party's
  // end and not the present, so Career doesn't set its clock by such a note, and drops one from
  // the second device if the party is over by the time of its report.
  _phone.Tell({.kind = Note::Added,
               .name = event.GetRoomId(),
               .number = scores.ScoreAfterGame - scores.ScoreBeforeGame,
               .time = event.GetAdjustedEndDateTime().EpochMilliseconds()});
  if (TapIfThere({"Close"})) _walk.PassTime(5);  // the popup for newcomers
  _walk.Do("press back\nwait for no PartyLeaderboard");
  ui::UISystem::Instance()->GoHome();
}

void Deeds::ClaimParty(const party::PartyEventData& event) {
  // Positions count from zero: 0, 1 and 2 bring a medal, 3 doesn't. Without a bundle the reward is
  // told with nothing in it, so that its name is still known.
  const int position = event.GetCurrentPositionInEvent();
  const party::PartyRewardBundle* bundle = event.GetRewardForPosition(position);
  const auto items = bundle ? bundle->Items : std::vector<PartyRewardItem>();
  Amounts progress{{"medals", position < 3}};
  // TellOfReward leaves experience out, so it is added up here for the second note.
  for (const PartyRewardItem& item : items)
    if (item.IsRewardType(Item::XP)) progress["experience"] += item.Amount;
  TellOfReward("party:" + event.GetRoomId(), items);
  _phone.Tell({Note::Trying, "party progress:" + event.GetRoomId(), 0, progress});
  _phone.Aim(0.8);
  _walk.Do("tap \"Collect\"\nwait for Claim/Overlay\nwait for no Claim/Overlay 120");
}

// ---- the hand

void Deeds::TellOfReward(const std::string& name, const std::vector<PartyRewardItem>& items) {
  const std::map<Item, std::string> products{
      {Item::Coins, "reward_glint"}, {Item::Tickets, "reward_ticket"}, {Item::Stars, "reward_one_star"}};
  Amounts amounts;
  // Items of one type are added up: 20 and 30 coins become 50 of reward_glint. A product counts
  // once per item, whatever its amount, and other types are left out.
  for (const PartyRewardItem& item : items) {
    if (products.contains(item.RewardType)) amounts[products.at(item.RewardType)] += item.Amount;
    if (item.IsRewardType(Item::Product)) ++amounts[item.Id];
  }
  _phone.Tell({Note::Trying, name, 0, amounts});
}

void Deeds::Spend(const std::string& kind, const Amounts& amounts, GameObject& button) {
  // The same thing can be bought many times, so each purchase needs a name of its own.
  const std::string name = kind + ":" + Random::Guid();
  _phone.Tell({Note::Trying, name, 0, amounts});
  _phone.Aim(0.35);
  _walk.Tap(button);
  // The tap needs a frame to be taken. While the phone is behind no Done is told, and the Trying
  // stays open.
  _walk.PassFrame();
  if (!_phone.IsBehind()) _phone.Tell({Note::Done, name});
}

// The refund is told before the price is spent. The other way round, a kill between the two would
// leave a price whose return nobody had announced.
void Deeds::Enter(const std::string& kind, Item currency, int price, GameObject& button) {
  _refund = "refund:" + Random::Guid();
  TellOfReward(_refund, {{currency, price}});
  Spend(kind, {{currency == Item::Coins ? "use_one_glint" : "use_one_ticket", price}}, button);
}

void Deeds::BeginRound() {
  _phone.MayLoseLine();
  // The exchange empties the name, so a deed may call this at every question and the refund is
  // dropped just once.
  if (!_refund.empty()) _phone.Tell({Note::Dropped, std::exchange(_refund, {})});
}

// Throws when the target can't be touched in time. The object belongs to the game, so the
// reference should be used before more time passes.
GameObject& Deeds::Await(const walks::Target& target) {
  if (!_walk.WaitUntil([&] { return walks::Walk::CanTouch(target.Find()); }, 60))
    throw std::runtime_error(target.name + " can't be touched");
  _walk.PassTime(1);
  // Looked up again, because the game may have removed or rebuilt the object during the pause.
  if (GameObject* found = target.Find()) return *found;
  throw std::runtime_error(target.name + " has gone");
}

// Doesn't wait. True means that the tap was made, not that the game has acted on it.
bool Deeds::TapIfThere(const walks::Target& target) {
  GameObject* object = target.Find();
  if (!walks::Walk::CanTouch(object)) return false;
  _walk.TapAt(object->Transform.WorldBounds().Centre());
  return true;
}

}  // namespace vexmo::kills
