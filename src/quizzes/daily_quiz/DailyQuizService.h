#pragma once

#include "account/state/PersistedState.h"
#include "backend/settings/CommonMethods.h"
#include "events/model/EventData.h"
#include "events/model/EventEntryPoint.h"
#include "quizzes/daily_quiz/DailyQuizConfig.h"
#include "services/container/AbstractService.h"
#include "tracking/typed/GameMode.h"

namespace vexmo::ui {
class UIViewController;
}

namespace vexmo::quizzes {

// The daily quiz: a few tiers of questions a day. Each tier won gives a star and a point in the room of the running
// event, where the points are the player's streak. An instance is one run of that event.
class DailyQuizService : public services::AbstractService {
 public:
  using Id = std::string;  // of an instance
  using RoomPtr = std::shared_ptr<events::EventRoom>;

  static DailyQuizService& Instance();
  static std::string GetEventType() { return "DailyQuiz"; }

  bool WarmedUp() const { return _isWarmedUp; }
  bool IsEnabledAndOngoing() const;
  std::shared_ptr<const DailyQuizConfig> Config() const { return _config; }
  account::DailyQuizProgress& Progress() const { return _userState->DailyQuizProgress(); }
  void Save(bool updateServer) const { _userState->Save(updateServer); }
  std::string GetEventPopupEventID() const { return _config ? _config->eventPopupEventID : ""; }

  // Opens the quiz, or the claim of one that has ended.
  void StartDailyQuiz(const Id& instanceId, events::EventEntryPoint entryPoint);

  // The event and its room
  std::shared_ptr<events::EventData> GetEventData(const Id& instanceId) const;  // or none
  bool HasEnded(const Id& instanceId) const;
  bool HasJoinedRoom(const Id& instanceId) const { return RoomOf(instanceId) != nullptr; }
  Promise<RoomPtr> JoinEvent(const Id& instanceId) const;
  void SetRoom(const Id& instanceId, const RoomPtr& room);
  void RefreshRoom(const Id& instanceId);

  // Today's tiers, numbered from 0
  int GetTotalNumTiers() const { return _config ? int(_config->tiers.size()) : 0; }
  int GetTotalNumBonusTiers() const { return _config ? int(_config->bonusTiers.size()) : 0; }
  int GetTiersAndBonusTiers() const { return GetTotalNumTiers() + GetTotalNumBonusTiers(); }
  int GetCurrentTierNumber(const Id& instanceId) const;
  std::optional<DailyQuizTierConfig> GetCurrentTierConfig(const Id& instanceId) const;  // never a bonus tier
  bool CanProgressToNewTier(const Id& instanceId) const {
    return GetCurrentTierNumber(instanceId) < GetTiersAndBonusTiers();
  }
  bool HasPlayedToday(const Id& instanceId) const;
  bool IsFirstTryOnTierToday(const Id& instanceId) const;
  void RegisterFirstTryOfTier(const Id& instanceId);
  void RegisterVictory(const Id& instanceId, int startTier);  // once for a tier, however often it is called
  static DateTime GetLocalTimeForNextTierReset();

  // Entering a tier
  int GetCurrentRetryCost() const { return _config ? _config->retryCost : 0; }
  int GetCurrentFreeRetries() const;
  DateTime GetNextFreeTry() const { return _freeTries ? _freeTries->GetNextReplenish() : DateTime(); }
  bool RegisterUse();            // of a free try; false when there is none
  bool HasTierUnderWay() const;  // entered, neither won nor lost: it costs nothing more, whatever the day is by now
  void SetIsOnARun(bool isOnARun, bool updateServer);

  // Streaks
  int GetCurrentWinStreak(const Id& instanceId) const;
  int GetCurrentTotalWinStreak() const;
  int GetCurrentMaxScore(const Id& instanceId) const;  // that anybody can have by today
  party::LeaderboardParticipants GetAllParticipantsSorted(const Id& instanceId) const;  // none above that
  int GetPositionOfLocalPlayer(const Id& instanceId) const;  // 9, 9, 6 and 2 have 0, 0, 2 and 3

  static constexpr auto Fields() {
    return FieldTable(Field("commonMethods", &DailyQuizService::_commonMethods),
                      Field("userState", &DailyQuizService::_userState));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  void OnSettingsReceived(const backend::SettingsData&) { ReadConfig(); }
  void ReadConfig();
  void UpdateEvents();
  void TakeIn(const std::shared_ptr<events::EventData>& event);
  RoomPtr RoomOf(const Id& instanceId) const;
  tracking::GameMode EnterGameMode(const Id& instanceId, events::EventEntryPoint entryPoint);
  void OpenDailyQuizView(const Id& instanceId, events::EventEntryPoint entryPoint, const tracking::GameMode& gameMode);
  void OpenClaimPopup(const Id& instanceId, events::EventEntryPoint entryPoint);
  void JoinRoom(const Id& instanceId);  // unless it is joined, or soon will be
  void UpdateEventPlayerState(const Id& instanceId);
  int TiersWon(const Id& instanceId) const;
  int StreakCap(const Id& instanceId) const;
  void LimitStreak(const Id& instanceId);

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoPersistedUserState> _userState;

  std::shared_ptr<const DailyQuizConfig> _config;
  std::optional<solo::FreeTriesController> _freeTries;
  std::map<Id, std::shared_ptr<events::EventData>> _events;
  std::map<Id, events::EventPlayerState> _localPlayers;  // ahead of the room where an update failed
  std::set<Id> _joining;
  Ref<ui::UIViewController> _claimPopup;  // while it is open
  bool _isWarmedUp = false;
};

}  // namespace vexmo::quizzes
