#pragma once

#include <deque>
#include <set>

#include "backend/VantorMethods.h"
#include "economy/rewards/PartyRewardItem.h"

namespace vexmo::economy {

class CurrencyAnimationTarget;

struct RewardClaim {
  // Names what is rewarded, such as "level:5" or "party:" and a room's id: the server pays a name once a player, from
  // whichever device. Left empty, it is made up.
  std::string Id;
  std::vector<PartyRewardItem> Items;  // tickets, coins, stars and products are paid; the others are the caller's
  std::string Reason = "eventReward";
  Action<> Record;                       // saves that the reward is claimed; called for each claim of it
  std::optional<std::string> SpentUnit;  // for analytics: "rv" for a video
  std::vector<RewardClaim> Parts;        // with some, Items only show their sum: each is paid by its own name
};

// Pays the rewards of every mode, exactly once: the items are written to the RewardLedger and the claim is recorded in
// one Transaction, then they are granted. A closed popup, a logout or a crash in between only delays them.
//   RewardPayer::Instance().Pay({.Id = "chest:" + league, .Items = items, .Record = {this, &Chest::MarkOpened}});
class RewardPayer : public backend::VantorMethods {
 public:
  static RewardPayer& Instance();
  static bool IsPayable(PartyRewardItemType type);

  // Flies the items to the latest counters, one after the other and behind those of earlier claims. `done` always
  // comes: after the last flight, or at once for a claim that was made before.
  void Pay(RewardClaim claim, Vector2 start = {}, Action<> done = {});

  // For a view that presents the items itself: Claim once, then PayItem for each. What is left when the presenter
  // ends is paid unseen. False when the claim was made before.
  bool Claim(RewardClaim& claim, const Owner& presenter);
  static bool IsUnpaid(const RewardClaim& claim);  // false also for a claim that was paid unseen
  // Without a counter nothing flies. `done` always comes.
  void PayItem(const RewardClaim& claim, size_t index, CurrencyAnimationTarget* counter, Vector2 start = {},
               const Action<>& done = {});

  void OnLogout(bool clearPersistence) override;

 private:
  struct Payout {
    RewardClaim claim;
    Vector2 start;
    Action<> done;
  };
  Routine PayQueue();

  std::deque<Payout> _queue;
  RoutineHandle _paying;
  std::set<std::string> _claimed;  // since the login
};

}  // namespace vexmo::economy
