#pragma once

#include "party/model/PartyConfig.h"
#include "party/model/PartyGameData.h"
#include "questions/models/QuestionDataModel.h"
#include "ui/seams/TimedEvent.h"
#include "ui/views/IViewModel.h"

namespace vexmo::party {

class PartyModeRoom;
class PartyStorage;

// One party: a category of a happening, in the player's locale. Every rebuild of the list makes a new one, so the
// round and the flags last only as long as a screen holds this.
class PartyEventData : public ui::IViewModel, public ui::TimedEvent {
 public:
  PartyEventData(PartyConfig config, std::shared_ptr<PartyStorage> storage);

  // What it is
  std::string GetEventId() const;  // the same for all categories of its happening
  const std::string& GetLegacyEventId() const { return _legacyEventId; }
  const std::string& GetHappeningsInstanceId() const { return _config.Happening.HappeningsInstanceId; }
  const std::string& GetEventType() const { return _config.Happening.EventType; }
  PartyModeGameType GetGameType() const { return _config.Template.GameType; }
  std::string GetEventName() const;
  const std::string& GetCategoryId(bool forceClassicCategory = false) const;  // else the tag, where there is one
  const std::string& GetCategoryTag() const { return _config.Category.tag; }
  bool HasCategoryTag() const { return !GetCategoryTag().empty(); }
  const questions::CategorySpriteMap* GetCategoryMap() const { return _map; }  // or none
  account::PartyProgressionData* GetProgressionData() const;

  // When it is, by the server's clock
  ui::EventState GetEventState() const override;  // never ClaimPeriod
  DateTime GetAdjustedStartDateTime() const override { return _config.Happening.StartDate; }
  DateTime GetAdjustedEndDateTime() const override { return _config.Happening.EndDate; }
  int GetDuration() const;  // minutes
  TimeSpan GetRemaining() const;

  // Its rules
  int GetMaxPlayersInEvent() const { return _config.Template.MaxPlayers; }
  int GetTotalNumberOfQuestions() const { return std::max(_config.Template.QuestionsTotal, 10); }
  std::string GetTextToImageRatio() const;
  int GetQuestionsPerGame() const { return std::max(_config.Template.QuestionsPerRound, 1); }
  int GetQuestionTimerSeconds() const { return std::max(_config.Template.TimerSeconds, 2); }
  int GetTimerScore() const { return _config.Template.TimerScore; }
  int GetMaxScore() const { return GetTimerScore(); }

  // Its room
  void SetRoom(std::shared_ptr<PartyModeRoom> room) { _room = std::move(room); }
  const std::shared_ptr<PartyModeRoom>& GetRoom() const { return _room; }
  bool RoomIsSet() const { return _room != nullptr; }
  std::string GetRoomId() const;  // empty without one
  questions::QuestionList GetQuestions() const;
  PartyParticipants GetAllParticipants() const;
  PartyParticipants GetAllParticipantsSorted() const;
  std::shared_ptr<PartyParticipant> GetLocalPlayer() const;  // none before the first round
  bool UserHasPlayed() const { return GetLocalPlayer() != nullptr; }
  int GetScoreForEvent() const;
  int GetCurrentPositionInEvent() const;  // from 0; 90, 80, 80 and 70 have 0, 1, 1 and 3

  // Its rewards
  const std::vector<PartyRewardBundle>& GetRewards() const { return _config.Template.Rewards; }
  const PartyRewardBundle* GetRewardForPosition(int position) const {
    return PartyRewardBundle::ForPosition(GetRewards(), position);
  }
  void UpdateRewardBadges();
  bool UserHasClaimedReward() const;

  // The round
  void StartNewGame();  // with fewer questions than usual when the room has no more
  const std::shared_ptr<PartyGameData>& GetCurrentGameData() const { return _gameData; }
  questions::QuestionList GetQuestionsOfRound() const;
  int GetBonusForPosition(int positionInRound) const;  // from 1
  void KeepRound();         // on the device, as if all that isn't answered yet had been missed
  void SetGameCompleted();  // sends the score to the room
  void SetTicketScoreBoost(bool isBoosted) { _hasTicketScoreBoost = isBoosted; }
  bool GetTicketScoreBoost() const { return _hasTicketScoreBoost; }
  void SetShowAnimatedLeaderboard(bool isShown) { _showAnimatedLeaderboard = isShown; }
  bool GetShowAnimatedLeaderboard() const { return _showAnimatedLeaderboard; }

 private:
  int GetRoomRefreshDelayMinutes() const;

  PartyConfig _config;
  std::shared_ptr<PartyStorage> _storage;
  const questions::CategorySpriteMap* _map = nullptr;
  std::string _legacyEventId;
  std::shared_ptr<PartyModeRoom> _room;
  std::shared_ptr<PartyGameData> _gameData;
  bool _hasTicketScoreBoost = false;
  bool _showAnimatedLeaderboard = false;
};
using PartyEvents = std::vector<std::shared_ptr<PartyEventData>>;

}  // namespace vexmo::party
