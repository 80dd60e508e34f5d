#pragma once

#include "account/state/PersistedState.h"
#include "backend/settings/CommonMethods.h"
#include "services/container/AbstractService.h"
#include "solo/map/MapMode.h"
#include "tracking/typed/GameMode.h"
#include "tracking/typed/RuntimeParameters.h"
#include "ui/views/UIViewController.h"

namespace vexmo::solo {

// A mode whose events are played along a map of chapters: the single mode, Blaster. It picks the event and moves the
// player through it. What is completed runs ahead of what is seen, which the map catches up with.
template <class ModeConfig, class ModeProgress>
class ChapterModeService : public services::AbstractService, public MapMode {
 public:
  using Event = typename ModeConfig::Event;
  using Chapter = typename decltype(Event::chapters)::value_type;

  bool WarmedUp() const { return _freeTries.has_value(); }
  std::shared_ptr<const ModeConfig> Config() const { return _config; }
  ModeProgress& Progress() const override { return ProgressIn(*_userState); }
  void Save(bool updateServer = true) const { _userState->Save(updateServer); }

  // The event being played, or none. Asking may change the progress: it is reset and saved for a new event.
  std::shared_ptr<const Event> EventConfig();
  std::shared_ptr<Event> GetCurrentEventConfig() const;  // by the calendar alone
  bool IsEnabledAndOngoing() { return WarmedUp() && _config && _config->enabled && EventConfig(); }
  std::shared_ptr<const ChapterEventConfig> GetEvent() override { return EventConfig(); }
  bool IsEventActive(int eventId) const override;
  bool IsOpenEventOver() const { return !_openEvent || !IsEventActive(_openEvent->eventId); }
  TimeSpan GetEventTimeLeft();
  services::AudioEnum Music() override;

  // These throw std::logic_error without an event. References last until the next settings arrive.
  int GetEventId() { return RequireEvent().eventId; }
  std::string GetEventNameKey() { return RequireEvent().eventNameKey; }
  DateTime GetEventEnd() override;
  int GetNumChapters() override { return int(RequireEvent().chapters.size()); }
  const Chapter& GetChapter(int index);  // the last one for all beyond it
  int GetNumLevels(int chapter) { return int(GetChapter(chapter).levels.size()); }
  const Chapter& GetCurrentChapter() { return GetChapter(GetCurrentChapterNumber()); }
  const Chapter& GetCurrentSeenChapter() { return GetChapter(GetCurrentSeenChapterNumber()); }
  bool CanProgressToNewChapter() { return GetCurrentChapterNumber() + 1 < GetNumChapters(); }
  bool IsLastChapter(int chapterIndex);
  void CheckForNewChaptersToUnlock();  // an event that the player had finished may have grown

  int GetCurrentLevelNumber() const { return Progress().completedLevels; }
  int GetCurrentChapterNumber() const { return Progress().completedChapters; }
  int GetCurrentSeenChapterNumber() const { return Progress().seenCompletedChapters; }
  int GetDisplayedLevelNumber() const { return GetCurrentLevelNumber() + 1; }
  int GetDisplayedChapterNumber() const { return GetCurrentChapterNumber() + 1; }
  bool IsChapterCompleted() const override { return GetCurrentSeenChapterNumber() < GetCurrentChapterNumber(); }
  bool EndIsReached() override;
  void RegisterSeenLevelOnCurrentChapter(int level) override;
  void RegisterSeenChapter() override;

  ChapterLook Look() override { return GetCurrentSeenChapter(); }
  int NodeCount() override { return EventConfig() ? GetNumLevels(GetCurrentSeenChapterNumber()) : 0; }
  std::vector<SingleModeLevelRewardConfig> RewardsAt(int node) override {
    return GetCurrentSeenChapter().levels.at(node).Rewards;
  }
  economy::RewardClaim ClaimAt(int node) override { return ClaimAt(GetCurrentSeenChapterNumber(), node); }

  solo::FreeTriesController& FreeTriesController() { return _freeTries.value(); }  // once it has warmed up
  int FreeTriesCap() const override { return _config ? _config->freeTriesCap : 0; }
  int GetCurrentFreeRetries() const override;
  void AddFreeTries(int tries) override { FreeTriesController().Add(tries); }
  DateTime GetNextFreeTry() const override { return _freeTries ? _freeTries->GetNextReplenish() : DateTime(); }
  int GetCurrentRetryCost() const override { return _config ? _config->retryCost : 0; }
  bool CanAffordEntry() const;

  static constexpr auto Fields() {
    using S = ChapterModeService;
    return FieldTable(Field("commonMethods", &S::_commonMethods), Field("userState", &S::_userState),
                      Optional("map", &S::_map), Field("fallbackMusic", &S::_fallbackMusic),
                      Field("pinnedEvent", &S::_pinnedEvent));
  }

 protected:
  explicit ChapterModeService(Names names) : MapMode(std::move(names)) {}

  Routine Initialize() override;
  void Dispose() override;
  virtual void ResetOwnProgress() = 0;  // for a new event

  const Event& RequireEvent();
  bool CompleteLevel();  // true when that was the last one of a chapter which another follows
  void EnterNextChapter();
  bool PinEvent();  // the current one, for as long as its map is open; false when there is none
  void OpenMap();
  void LeaveMap();
  tracking::RuntimeParameters DescribeGame(const std::string& mode, const std::string& entryPoint);
  static void TrackFirstVisit();

  tracking::GameMode GameMode;  // while the map is open

 private:
  static ModeProgress& ProgressIn(account::VexmoPersistedUserState& userState);
  void OnSettingsReceived(const backend::SettingsData&) { ReadConfig(); }
  void ReadConfig();
  bool LoadChapters(Event& event) const;
  void ResetProgress(int eventId);
  economy::RewardClaim ClaimAt(int chapter, int node);
  void AdvanceTo(int node);
  void TellOfNewMap();

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoPersistedUserState> _userState;
  Ref<ui::UIViewController> _map;
  services::AudioEnum _fallbackMusic = services::AudioEnum::MusicWorldMap;

  std::shared_ptr<const ModeConfig> _config;
  std::shared_ptr<Event> _pinnedEvent, _openEvent;  // stay the event, whatever the calendar says
  std::shared_ptr<Event> _resolvedEvent;
  std::optional<solo::FreeTriesController> _freeTries;
  std::optional<services::AudioEnum> _music;
  std::optional<Owner> _visit{std::in_place};  // of the map: what it hasn't shown is paid when it ends
};

}  // namespace vexmo::solo
