#pragma once

#include "connector/records/Questions.h"
#include "engine/core/Routine.h"
#include "events/framework/AbstractGameController.h"
#include "events/framework/EventGameViewModel.h"

namespace vexmo::events {

// The screen of a mode that waits for its questions.
class QuestionGameView : public GameComponentView {
 public:
  virtual void ShowLoader(bool show) = 0;
};

// What the modes that ask questions share: the level's configuration, the download and its failure.
class QuestionGameController : public AbstractGameController {
 public:
  // What the level leaves out comes from the event.
  static LevelConfig CreateLevelConfig(const GlobalGameModeConfig& global, LevelConfig level);
  static questions::QuestionList MapToVxType(const connector::QuestionResponse& category);

  void Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level, EventMainView& mainView) override;
  std::vector<std::string> GetCategoryIds() const override;
  void Show() override;

 protected:
  using Response = connector::QuestionsWithDifficultyResponse;
  static constexpr const char* QuestionType = "mixed";

  virtual Routine FetchQuestions() = 0;  // and starts the run; whatever it throws is a failed download
  void OnRegisterResult(bool didWin, int score);
  virtual int LeaderboardScore(int score) = 0;  // what counts there, once a run with this score is registered

  void SetModel(std::shared_ptr<EventGameViewModel> model);
  Promise<Response> Request(size_t entry, bool isTag) const;  // for one entry of the level's lists
  void TakeQuestions(const Response& response);               // into the model; throws when there is none
  int LimitScore(int score) const;

  std::shared_ptr<EventGameViewModel> _model;

 private:
  void OnScored(bool didWin, int score);
  Routine DownloadQuestions();
  void OnQuestionDownloadFailed(const std::exception& error);
  void ShowLoader(bool show);
};

}  // namespace vexmo::events
