/*
 * Opens the map of the puzzle levels, numbers them, records wins, pays stars and moves the player
 * on. LoadedLevel must be set before a win is reported, for RegisterVictory uses that running
 * number to find the result's place in levelProgress. A first win goes on to Advance, while a
 * better replay changes just the result.
 */
#include "solo/blaster/BlasterModeService.h"

#include "ads/PlacementName.h"
#include "connector/Transaction.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "solo/blaster/map/RefillEnergyPopup.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using economy::ChangeStarsBalanceData;
using tracking::TrackingApi;
using tracking::TrackingParameters;

BlasterModeService::BlasterModeService()
    : ChapterModeService({.viewFolder = "BlasterChapterPrefabs",
                          .videoPlacement = ads::PlacementName::RewardedVideoBlasterEntry,
                          .entryReason = economy::ChangeCoinBalanceData::ReasonBlasterModeEntry,
                          .rewardReason = economy::ChangeCoinBalanceData::ReasonBlasterLevelReward}) {}

BlasterModeService& BlasterModeService::Instance() { return Assets::Named<BlasterModeService>("BlasterModeService"); }

// With levelProgress empty each level counts as new again, and with the flag down the next start
// tracks a first visit.
void BlasterModeService::ResetOwnProgress() {
  Progress().openedCurrentBlasterEvent = false;
  Progress().levelProgress.clear();
}

void BlasterModeService::StartBlasterMode(const std::string& entryPoint) {
  if (!PinEvent()) return;  // it ended under the player's finger
  OpenMap();

  tracking::RuntimeParameters game = DescribeGame("Blaster", entryPoint);
  // Read when tracking asks for it, as the number changes from level to level.
  game.GetMergeFillRate = {this, [this] { return LastFinishedLevelMovesLeft; }};
  GameMode = TrackingParameters::EnterGameMode(std::move(game));

  // Tests and sets the flag in one step, so the first visit is tracked once until the next reset.
  if (!std::exchange(Progress().openedCurrentBlasterEvent, true)) {
    Save(false);
    TrackFirstVisit();
  }
}

bool BlasterModeService::ChapterCompletedAndSeen() {
  // For a chapter of ten levels this holds when seenCompletedLevels is 9.
  return GetNumLevels(GetCurrentSeenChapterNumber()) == Progress().seenCompletedLevels + 1;
}

// Counts the puzzles before a node. With chapter 0 as puzzle, reward, puzzle and chapter 1 as two
// puzzles, (1, 1) gives 2 + 1 = 3.
int BlasterModeService::GetAggregatedLevelForChapterLevel(int chapter, int levelIndex) {
  const auto& chapters = RequireEvent().chapters;
  int puzzles = 0;
  for (int each = 0; each <= chapter && each < std::ssize(chapters); ++each) {
    const auto& levels = chapters[each].levels;
    // Earlier chapters count whole; in the wanted one the clamp keeps an index outside the list
    // from running past its ends.
    const int nodes = each < chapter ? int(levels.size()) : std::clamp(levelIndex, 0, int(levels.size()));
    puzzles += nodes - int(std::count_if(levels.begin(), levels.begin() + nodes,
                                         std::mem_fn(&BlasterModeLevelConfig::IsReward)));
  }
  return puzzles;
}

int BlasterModeService::GetCurrentAggregatedLevel() {
  return GetAggregatedLevelForChapterLevel(GetCurrentSeenChapterNumber(), GetCurrentLevelNumber()) + 1;
}

const BlasterModeLevelConfig* BlasterModeService::GetLevelConfigFromAggregatedLevel(int number) {
  // Counts down from the number, and skips rewards before the decrement. In the example above 4
  // finds the second puzzle of chapter 1. Zero, negatives and numbers past the last puzzle find
  // none.
  for (const auto& chapter : RequireEvent().chapters)
    for (const auto& level : chapter.levels)
      if (!level.IsReward() && --number == 0) return &level;
  return nullptr;
}

economy::Offer BlasterModeService::OfferEntry() {
  // A callback, so that the energy is counted again when the offer is checked.
  return {.Reason = names.entryReason, .IsStillOffered = {this, [this] { return GetCurrentFreeRetries() > 0; }}};
}

void BlasterModeService::ShowEnergyPopup(Action<> onPurchase, Action<> onClose) const {
  if (!Config()) return;
  const auto model = std::make_shared<RefillEnergyPopupModel>();
  model->RefillAmount = Config()->freeTriesCap;
  model->Energy = GetCurrentFreeRetries();
  model->RefillCost = Config()->RefillEnergyCost;
  model->OnPurchase = std::move(onPurchase);
  model->OnClose = std::move(onClose);
  ui::UISystem::Instance()->ShowPopup<RefillEnergyPopup>(model, false);
}

void BlasterModeService::RegisterVictory(int stars, int score) {
  if (LoadedLevel < 1 || !EventConfig()) return Log::Error("No level loaded when trying to register victory");
  auto& results = Progress().levelProgress;
  // Running numbers start at 1, so level 5 is new while there are four results. The emplace_back
  // below then puts it at index 4, which needs first wins to come in order.
  const bool isNew = std::ssize(results) < LoadedLevel;
  const auto former = isNew ? account::BlasterModeLevelProgress() : results[LoadedLevel - 1];
  // A replay that betters neither stars nor score pays and saves nothing.
  if (!isNew && former.Stars >= stars && former.Score >= score) return;
  // Lives to the end of the method, so payments, result and save fall within it.
  const connector::Transaction together;
  // Going from one star to three pays twice, with ids ending in 1 and 2.
  for (int star = former.Stars; star < stars; ++star)  // each by itself: another device may have won some of them
    economy::RewardPayer::Instance().Pay(
        {.Id = fmt::format("blaster-stars:{}:{}:{}", Progress().eventId, LoadedLevel, star),
         .Items = {{economy::PartyRewardItemType::Stars, 1}},
         .Reason = ChangeStarsBalanceData::ReasonBlasterModeLevelComplete});
  (isNew ? results.emplace_back() : results[LoadedLevel - 1]) = {stars, score};
  if (isNew) Advance();
  Save();
}

void BlasterModeService::Advance() {
  auto& stats = tracking::VXStatsService::Instance();
  // Read once before the chapter can change, so the calls below report the same type.
  const std::string gameType = TrackingParameters::GetGameType();
  if (CompleteLevel()) {
    TrackingApi::Trackhappening_tier1_finished(true);
    stats.TrackGameTier1Ended(gameType);
    EnterNextChapter();
  }
  if (CanProgressToNewChapter()) return;
  TrackingApi::Trackhappening_tier1_finished(true);
  TrackingApi::Trackhappening_finished();
  stats.TrackGameEnded(gameType);
  stats.TrackGameTier1Ended(gameType);
}

const Register<BlasterModeService> registered;

}  // namespace vexmo::solo
