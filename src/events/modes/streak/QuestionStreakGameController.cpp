/*
 * Downloads the questions of a streak and arranges them from easy to hard, with spares for
 * swapping behind the run. Initialize builds the model from the completed level; FetchQuestions,
 * started by the base class, requests, logs and sorts, then sets the model to play. The
 * leaderboard counts the player's total and not the single run.
 */
#include "events/modes/streak/QuestionStreakGameController.h"

#include <fmt/ranges.h>

#include "engine/core/Random.h"
#include "events/framework/GameEventService.h"
#include "events/modes/streak/QuestionStreakViewModel.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

using questions::QuestionList;
using tracking::CrashReportModule;

// Picks evenly spread places from the list sorted by falling percentage of right answers. With 10
// questions and a run of 4 the step is 2.5, giving indexes 0, 2, 5 and 7; the other six are
// shuffled behind them as spares. With 3 questions and a run of 6 the step is 0.5, so each appears
// twice and no spare is left.
QuestionList QuestionStreakGameController::GetSortedQuestionsWithSwapBuffer(QuestionList all, int questionCount) {
  if (all.empty()) return all;
  std::ranges::stable_sort(all, std::greater(), [](const questions::QuestionDataModel& question) {
    return question.questionStatistics ? question.questionStatistics->correctAnswerPercent : 0;
  });
  QuestionList run, buffer;
  std::vector<bool> isPicked(all.size());
  for (float place = 0; std::ssize(run) < questionCount; place += float(all.size()) / float(questionCount)) {
    // The cap keeps a rounding error in the summed float from reaching past the end.
    const size_t index = std::min(size_t(place), all.size() - 1);
    run.push_back(all[index]);
    isPicked[index] = true;
  }
  for (size_t index = 0; index < all.size(); ++index)
    if (!isPicked[index]) buffer.push_back(all[index]);
  Random::Shuffle(buffer);
  run.insert(run.end(), buffer.begin(), buffer.end());
  return run;
}

void QuestionStreakGameController::Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level,
                                              EventMainView& mainView) {
  QuestionGameController::Initialize(event, level, mainView);
  const auto model = std::make_shared<QuestionStreakViewModel>();
  // Reads the level after the base class has completed it, so the event's custom data counts where
  // the level has none. Data that doesn't parse gives the defaults.
  model->Custom = ParseCustom<CustomQuestionStreakConfig>(_levelConfig.Custom).value_or(CustomQuestionStreakConfig());
  SetModel(model);
}

// Of several entries the last one is played.
Routine QuestionStreakGameController::FetchQuestions() {
  const FetchQuestionParams params = _levelConfig.QuestionParams;
  Response response;
  for (size_t entry = 0; entry < params.QuestionIds.value().size(); ++entry) {
    // Requests run one after another, and a failure in one fails the whole download, even if its
    // answer wouldn't be played.
    response = co_await Request(entry, _levelConfig.SpecialCategory);
    LogDiscrepancy(response, params.QuestionsToFetch->at(entry));
  }
  TakeQuestions(response);
  // Sorting follows TakeQuestions, which has thrown by now if the list is empty.
  _model->Questions = GetSortedQuestionsWithSwapBuffer(std::move(_model->Questions), params.MaxQuestions->front());
  _model->QuestionsReceived();
  _model->SetState(GameModeState::Play);
}

// An amount that differs from the request is reported as an exception but not thrown, so the run
// starts with what came.
void QuestionStreakGameController::LogDiscrepancy(const Response& response, int requested) {
  std::vector<std::string> ids, counts;
  int got = 0;
  for (const connector::QuestionResponse& category : response.Categories.Items()) {
    const int count = int(category.Questions.Items().size());
    got += count;
    ids.push_back(std::to_string(category.categoryId));
    counts.push_back(fmt::format("{} ({})", category.categoryId, count));
  }
  const bool gotAll = got == requested;
  if (gotAll && ids.size() == 1)
    return CrashReportModule::Log(fmt::format("Requested {} and got all of them in category {}", requested, ids[0]));
  const std::string outcome = gotAll ? "and got all of them" : fmt::format("but only got {}", got);
  CrashReportModule::Log(fmt::format("Requested {} {} split in {} categories", requested, outcome, ids.size()));
  CrashReportModule::Log(fmt::format("- categories = {}", fmt::join(gotAll ? ids : counts, ", ")));
  if (!gotAll)
    CrashReportModule::LogException(std::runtime_error("[QS] Failed to download requested amount of questions"));
}

// Of all its categories together.
int QuestionStreakGameController::LeaderboardScore(int) {
  // A reference, so the capped total is also written back to the player state. Callers must have
  // checked that the state exists, as the base class does before it asks.
  int& score = Service().CurrentPlayerState()->Score;
  return score = LimitScore(score);
}

const Register<QuestionStreakGameController> registered;

}  // namespace vexmo::events
