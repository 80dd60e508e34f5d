#pragma once

#include "account/state/PersistedState.h"
#include "economy/rewards/RewardPayer.h"
#include "services/audio/AudioEnum.h"
#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::solo {

// What a chapter map and its bar ask of the mode that they show.
class MapMode {
 public:
  struct Names {
    std::string viewFolder;      // of the events' own views
    std::string videoPlacement;  // of an entry by video
    std::string entryReason;
  };

  explicit MapMode(Names names) : names(std::move(names)) {}
  virtual ~MapMode() = default;

  const Names names;

  virtual const account::ChapterProgress& Progress() const = 0;
  virtual int FreeTriesCap() const = 0;
  virtual int GetCurrentFreeRetries() const = 0;  // with those that have grown back
  virtual int GetCurrentRetryCost() const = 0;
  virtual bool PurchaseEntry() const = 0;
  virtual bool SellsRefills() const = 0;  // of the free tries, in place of single entries
  virtual void OfferRefill(Action<> onPurchase) const = 0;

  virtual std::shared_ptr<const ChapterEventConfig> Event() const = 0;
  virtual bool IsEventActive(int eventId) const = 0;
  virtual std::string GetEventName() const = 0;
  virtual DateTime GetEventEnd() const = 0;
  virtual services::AudioEnum Music() const = 0;
  virtual int GetNumChapters() const = 0;

  // Of the chapter that is shown.
  virtual ChapterLook Look() const = 0;
  virtual int NodeCount() const = 0;
  virtual std::vector<SingleModeLevelRewardConfig> RewardsAt(int node) const = 0;
  virtual economy::RewardClaim ClaimAt(int node) const = 0;  // for them; the payer has it since the win
  virtual bool IsChapterCompleted() const = 0;
  virtual bool ChapterCompletedAndSeen() const = 0;
  virtual bool EndIsReached() const = 0;
  virtual void RegisterSeenLevel(int node) const = 0;
  virtual void RegisterSeenChapter() const = 0;
};

// For any ChapterModeService.
template <class Service>
class MapModeOf final : public MapMode {
 public:
  using MapMode::MapMode;

  const account::ChapterProgress& Progress() const override { return Get().Progress(); }
  int FreeTriesCap() const override { return Get().Config() ? Get().Config()->freeTriesCap : 0; }
  int GetCurrentFreeRetries() const override { return Get().GetCurrentFreeRetries(); }
  int GetCurrentRetryCost() const override { return Get().GetCurrentRetryCost(); }
  bool PurchaseEntry() const override { return Get().PurchaseEntry(); }
  bool SellsRefills() const override { return sellsRefills; }
  void OfferRefill(Action<> onPurchase) const override {
    if constexpr (sellsRefills) Get().ShowEnergyPopup(std::move(onPurchase));
  }

  std::shared_ptr<const ChapterEventConfig> Event() const override { return Get().EventConfig(); }
  bool IsEventActive(int eventId) const override { return Get().IsEventActive(eventId); }
  std::string GetEventName() const override { return Get().GetEventName(); }
  DateTime GetEventEnd() const override { return Get().GetEventEnd(); }
  services::AudioEnum Music() const override { return Get().Music(); }
  int GetNumChapters() const override { return Get().GetNumChapters(); }

  ChapterLook Look() const override { return Get().GetCurrentSeenChapter(); }
  int NodeCount() const override { return Event() ? int(Get().GetCurrentSeenChapter().levels.size()) : 0; }
  std::vector<SingleModeLevelRewardConfig> RewardsAt(int node) const override {
    return Get().GetCurrentSeenChapter().levels.at(node).Rewards;
  }
  economy::RewardClaim ClaimAt(int node) const override {
    return Get().RewardAt(Get().GetCurrentSeenChapterNumber(), node);
  }
  bool IsChapterCompleted() const override { return Get().IsChapterCompleted(); }
  bool ChapterCompletedAndSeen() const override { return Get().ChapterCompletedAndSeen(); }
  bool EndIsReached() const override { return Get().EndIsReached(); }
  void RegisterSeenLevel(int node) const override { Get().RegisterSeenLevelOnCurrentChapter(node); }
  void RegisterSeenChapter() const override { Get().RegisterSeenChapter(); }

 private:
  static constexpr bool sellsRefills = requires(Service service) { service.ShowEnergyPopup(); };

  static Service& Get() { return Service::Instance(); }
};

}  // namespace vexmo::solo
