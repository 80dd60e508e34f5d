/*
 * Makes it possible to tell afterwards whether an interrupted claim was credited. Begin stores the
 * player's progress with the room id, and Finish compares that note with the present progress,
 * records the room as claimed if experience or medals grew, and removes the note. Begin has to run
 * before anything is credited, or the growth can't be seen.
 */
#include "party/rewards/ClaimUnderWay.h"

#include "account/LocalPlayer.h"
#include "backend/Vantor.h"
#include "party/model/PartyProgressionManager.h"
#include "party/progress/LevelUpRewardController.h"

namespace vexmo::party {

namespace {

constexpr const char* ClaimFile = "party-claim";

struct ProgressBeforeClaim {
  std::string roomId;
  int level = 0, experience = 0, medals = 0;

  static constexpr auto Fields() {
    using P = ProgressBeforeClaim;
    return FieldTable(Field("roomId", &P::roomId), Field("level", &P::level), Field("experience", &P::experience),
                      Field("medals", &P::medals));
  }
};

ProgressBeforeClaim CurrentProgress(const std::string& roomId) {
  const PartyProgressionManager& progression = PartyProgressionManager::Instance();
  const auto& main = progression.GetMainProgressionData();
  ProgressBeforeClaim progress{roomId, main.Level, main.XP};
  for (const auto& category : progression.GetCategoryProgressions()) progress.medals += category.NumMedals();
  return progress;
}

}  // namespace

void ClaimUnderWay::Begin(const std::string& roomId) {
  backend::Vantor::Instance()->Persistence().Put(ClaimFile, CurrentProgress(roomId));
}

void ClaimUnderWay::Finish() {
  connector::IPersistence& store = backend::Vantor::Instance()->Persistence();
  const auto before = store.Get<ProgressBeforeClaim>(ClaimFile), now = CurrentProgress(before.roomId);
  // An empty room id is taken to mean that no claim was noted.
  if (before.roomId.empty()) return;
  const bool isCredited = now.experience > before.experience || now.medals > before.medals;
  if (isCredited && !account::PrivateState().PartyRoomsClaimed().HasClaimed(before.roomId)) {
    // Waiting level boxes stand in the same document as the claims, so they are made up for here:
    // going from level 4 to 6 saves 5 and 6.
    for (int level = before.level + 1; level <= now.level; ++level) LevelUpRewardController::SaveLevelUp(level);
    account::PrivateState().PartyRoomsClaimed().TryAddToClaimed(before.roomId);
    account::PrivateState().Save(true);
  }
  // Removed last, so that a crash before the save leaves the note for the next Finish.
  store.Remove(ClaimFile);
}

}  // namespace vexmo::party
