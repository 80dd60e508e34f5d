#pragma once

#include "account/state/PersistedState.h"
#include "backend/settings/CommonMethods.h"
#include "engine/canvas/Sprite.h"
#include "questions/models/QuestionDataModel.h"
#include "quizzes/daily_question/DailyQuestionConfig.h"
#include "services/container/AbstractService.h"

namespace vexmo::quizzes {

using account::DailyQuestionProgress;

int ScoreOf(const DailyQuestionProgress& progress);  // the days answered
bool IsRewardClaimed(const DailyQuestionProgress& progress, int rewardIndex);

// One question a day through a month. Days are counted from the event's start, and from 0.
class DailyQuestionService : public services::AbstractService {
 public:
  static DailyQuestionService& Instance();

  Event<> OnQuestionsLoaded;

  bool IsEnabled() const { return _config.enabled; }
  bool IsReplayEnabled() const { return _config.replayEnabled; }
  // The running event, or an ended one while a reward of it waits; else none.
  std::shared_ptr<const DailyQuestionEventConfig> EventConfig();

  // None until the event was opened. They point into the player's document: use them at once.
  DailyQuestionProgress* GetProgress();
  DailyQuestionProgress* GetProgress(const std::string& eventId) const;
  std::vector<DailyQuestionState> GetQuestionStates();
  int GetEventMaxScore();  // -1 without questions
  bool HasPlayedToday();
  bool HasPlayedDate(DateTime date);
  bool CanPlayTomorrow();
  void RegisterOpenEvent();
  // Of the event that has asked, which may have ended since.
  void RegisterQuestionAnswered(const DailyQuestionEventConfig& event, int dayIndex, DailyQuestionState state);
  void Save() const { _userState->Save(true); }

  void PreloadQuestions();
  bool HasQuestions();  // those of the current event
  std::optional<questions::QuestionDataModel> GetQuestion(int dayIndex);

  std::vector<DailyQuestionReward> GetRewards();
  bool HasUnclaimedRewards();
  static bool HasUnclaimedRewards(const DailyQuestionProgress* progress,
                                  const std::vector<DailyQuestionReward>& rewards);
  void ClaimReward(int rewardIndex);

  static constexpr auto Fields() {
    using S = DailyQuestionService;
    return FieldTable(Field("commonMethods", &S::_commonMethods), Field("userState", &S::_userState),
                      Field("icon", &S::_icon));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  void OnSettingsUpdated(const backend::SettingsData&) { ReadConfig(); }
  void ReadConfig();
  std::shared_ptr<const DailyQuestionEventConfig> FindEvent();
  void SaveClaim(const std::string& eventId, int rewardIndex);

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoPersistedUserState> _userState;
  SpriteRef _icon;

  DailyQuestionConfig _config;
  questions::QuestionList _questions;
  int _questionsEventId = 0;
  std::optional<int> _fetchedEventId;  // while its questions are on their way
};

}  // namespace vexmo::quizzes
