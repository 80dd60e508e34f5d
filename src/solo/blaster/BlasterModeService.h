#pragma once

#include "solo/blaster/BlasterModeConfig.h"
#include "solo/chapters/ChapterModeService.h"

namespace vexmo::solo {

extern template class ChapterModeService<BlasterModeConfig, account::BlasterModeProgress>;

// The block puzzle's levels. Entering one is free, and losing it costs energy.
class BlasterModeService : public ChapterModeService<BlasterModeConfig, account::BlasterModeProgress> {
 public:
  static constexpr int None = -1;

  BlasterModeService();
  static BlasterModeService& Instance();

  bool PlayedUsingEnergy = false;  // else the level was entered by a video
  // The puzzle keeps these two up to date.
  int LoadedLevel = None;  // its running number
  int LastFinishedLevelMovesLeft = None;

  void StartBlasterMode(const std::string& entryPoint);
  void LeaveBlasterMode() { LeaveMap(); }
  bool SeenBlasterMode() const { return Progress().startedBlasterMode; }

  int GetCurrentLevel() const { return GetDisplayedLevelNumber(); }
  int GetLastLevelNumMovesLeft() const { return LastFinishedLevelMovesLeft; }
  bool ChapterCompletedAndSeen() override;
  bool FinishedLastLevelInChapter() const { return IsChapterCompleted(); }

  // Running numbers count the puzzles of all chapters, without the reward nodes.
  int GetAggregatedLevelForChapterLevel(int chapter, int levelIndex);           // from 0
  int GetCurrentAggregatedLevel();                                              // from 1
  const BlasterModeLevelConfig* GetLevelConfigFromAggregatedLevel(int number);  // from 1; or none

  economy::Offer OfferEntry() override;
  bool SellsRefills() const override { return true; }
  void OfferRefill(Action<> onPurchase) override { ShowEnergyPopup(std::move(onPurchase)); }
  void ShowEnergyPopup(Action<> onPurchase = {}, Action<> onClose = {}) const;
  void RegisterVictory(int stars, int score);
  void RegisterLoss() const { Save(); }

 protected:
  void ResetOwnProgress() override;

 private:
  void Advance();
};

}  // namespace vexmo::solo
