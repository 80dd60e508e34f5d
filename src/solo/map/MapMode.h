#pragma once

#include "account/state/ModeProgress.h"
#include "economy/currency/Buy.h"
#include "economy/rewards/RewardPayer.h"
#include "services/audio/AudioEnum.h"
#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::solo {

// What a chapter map and its bar ask of the mode that they show, which is a ChapterModeService.
class MapMode {
 public:
  struct Names {
    std::string viewFolder;      // of the events' own views
    std::string videoPlacement;  // of an entry by video
    std::string entryReason, rewardReason;
  };

  explicit MapMode(Names names) : names(std::move(names)) {}
  virtual ~MapMode() = default;

  const Names names;

  virtual account::ChapterProgress& Progress() const = 0;
  virtual int FreeTriesCap() const = 0;
  virtual int GetCurrentFreeRetries() const = 0;  // with those that have grown back
  virtual DateTime GetNextFreeTry() const = 0;    // when it is due
  virtual void AddFreeTries(int tries) = 0;
  virtual int GetCurrentRetryCost() const = 0;
  virtual economy::Offer OfferEntry() = 0;             // to the next level: free while a try is left
  virtual bool SellsRefills() const { return false; }  // of the free tries, in place of single entries
  virtual void OfferRefill(Action<>) {}

  virtual std::shared_ptr<const ChapterEventConfig> GetEvent() = 0;  // or none
  virtual bool IsEventActive(int eventId) const = 0;
  virtual std::string GetEventName() { return {}; }  // empty where it has none in the player's locale
  virtual DateTime GetEventEnd() = 0;
  virtual services::AudioEnum Music() = 0;
  virtual int GetNumChapters() = 0;

  // Of the chapter that is shown.
  virtual ChapterLook Look() = 0;
  virtual int NodeCount() = 0;
  virtual std::vector<SingleModeLevelRewardConfig> RewardsAt(int node) = 0;
  virtual economy::RewardClaim ClaimAt(int node) = 0;  // for them: the payer has it since the win
  virtual bool IsChapterCompleted() const = 0;
  virtual bool ChapterCompletedAndSeen() = 0;
  virtual bool EndIsReached() = 0;  // all is won, and the avatar has come to the last node
  virtual void RegisterSeenLevelOnCurrentChapter(int level) = 0;
  virtual void RegisterSeenChapter() = 0;
};

}  // namespace vexmo::solo
