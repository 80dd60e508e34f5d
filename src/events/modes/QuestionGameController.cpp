/*
 * Prepares a question mode and carries it from download to result. A derived class calls
 * Initialize, then SetModel, which hands the completed configuration and the result callbacks to
 * the model; Show passes that model to the view and starts the download. FetchQuestions in the
 * derived class uses Request and TakeQuestions, and what it throws ends in a popup that offers
 * another try. Results come back through the model's callbacks, which do nothing without a player
 * state.
 */
#include "events/modes/QuestionGameController.h"

#include "backend/HubModules.h"
#include "backend/questions/QuestionMethods.h"
#include "engine/core/Log.h"
#include "events/framework/GameEventService.h"
#include "events/global/GlobalLeaderboard.h"
#include "events/model/GameEventHelper.h"
#include "events/model/TimeLimit.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/CrashReportModule.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

// The level wins over the event, list by list: a level that sets just QuestionIds keeps them and
// takes, say, MaxQuestions {10} from the event. Lists are taken whole and never merged by entry.
// One that neither side sets stays empty and makes Request throw.
LevelConfig QuestionGameController::CreateLevelConfig(const GlobalGameModeConfig& global, LevelConfig level) {
  if (level.Custom.empty()) level.Custom = global.Custom;
  if (!global.StandardQuestionParams) return level;
  using P = FetchQuestionParams;
  const auto complete = [&](auto list) {
    if (!(level.QuestionParams.*list)) level.QuestionParams.*list = *global.StandardQuestionParams.*list;
  };
  // Handled apart from the loop because this list holds strings, so its member pointer has another
  // type.
  complete(&P::QuestionIds);
  for (const auto list : {&P::MaxQuestions, &P::QuestionsToFetch, &P::MinDifficulties, &P::MaxDifficulties})
    complete(list);
  return level;
}

questions::QuestionList QuestionGameController::MapToVxType(const connector::QuestionResponse& category) {
  const auto& fetched = category.Questions.Items();
  auto list = questions::GetQuestionsHelper::MapToVXType(fetched, std::to_string(category.categoryId));
  // Pairs by index, so the mapped list must keep the order of the fetched one. Missing statistics
  // become 0 percent, which the streak mode's sorting places among the hardest questions.
  for (size_t i = 0; i < list.size(); ++i)
    list[i].questionStatistics = {.correctAnswerPercent = fetched[i].Stats ? fetched[i].Stats->PercentCorrect : 0};
  return list;
}

void QuestionGameController::Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level,
                                        EventMainView& mainView) {
  AbstractGameController::Initialize(event, level, mainView);
  // Replaces the level with the completed one; derived classes read it as soon as this call
  // returns.
  _levelConfig = CreateLevelConfig(_globalGameModeConfig, level);
}

// Call it after Initialize, as the configurations are copied into the model here, and before Show,
// which gives the model to the view.
void QuestionGameController::SetModel(std::shared_ptr<EventGameViewModel> model) {
  _model = std::move(model);
  _model->LevelConfig = _levelConfig;
  _model->GlobalConfig = _globalGameModeConfig;
  _model->OnScored = {this, &QuestionGameController::OnScored};
  _model->OnRegisterResult = {this, &QuestionGameController::OnRegisterResult};
}

// The game may be closed before the run ends. The metas and the leaderboards keep the best.
void QuestionGameController::OnScored(bool didWin, int score) {
  if (!Service().CurrentPlayerState()) return;
  // Registering comes before LeaderboardScore is asked, because a mode may compute that from the
  // player state instead of from this score.
  Service().RegisterResult({didWin, score}, false);
  const auto& leaderboard = _event->GlobalLeaderboard();
  if (leaderboard && Service().HasLeaderboard()) leaderboard->UpdateScore(LeaderboardScore(score), {});
}

void QuestionGameController::OnRegisterResult(bool didWin, int score) {
  if (!Service().CurrentPlayerState()) return;
  RegisterSessionResult(didWin, score);
  // Also asked after registering, for the same reason as in OnScored.
  UpdateStatsAndOpenMeta(LeaderboardScore(score));
}

std::vector<std::string> QuestionGameController::GetCategoryIds() const {
  return _levelConfig.QuestionParams.QuestionIds.value_or(std::vector<std::string>());
}

void QuestionGameController::Show() {
  View()->SetModel(_model);
  EnableMainViewComponents({});
  // The routine is bound to the view, so a download doesn't outlive the screen it would fill.
  View()->StartRoutine(DownloadQuestions(), Until::Destroyed);
}

// One index reads four lists, so they must all reach that far; a missing or shorter list throws,
// which counts as a failed download. A tag is sent as text, while a category id must parse as a
// number or it throws too.
Promise<QuestionGameController::Response> QuestionGameController::Request(size_t entry, bool isTag) const {
  const FetchQuestionParams& params = _levelConfig.QuestionParams;
  const std::string& id = params.QuestionIds.value().at(entry);
  const int count = params.QuestionsToFetch.value().at(entry);
  const int from = params.MinDifficulties.value().at(entry), to = params.MaxDifficulties.value().at(entry);
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  tracking::CrashReportModule::Log(
      fmt::format("Requesting {} questions from {} in {} with difficulty {}-{}", QuestionType, id, locale, from, to));
  auto& supply = *backend::FindModule<backend::QuestionMethods>();
  return WithTimeLimit(
      isTag ? supply.GetQuestionsWithDifficulty(locale, id, QuestionType, count, from, to)
            : supply.GetQuestionsWithDifficulty(locale, ParseInteger(id).value(), QuestionType, count, from, to));
}

void QuestionGameController::TakeQuestions(const Response& response) {
  // Emptied first, so that another try doesn't add to what an earlier answer left.
  _model->Questions.clear();
  _model->CategoryModels.clear();
  for (const connector::QuestionResponse& category : response.Categories.Items()) {
    for (auto& question : MapToVxType(category)) _model->Questions.push_back(std::move(question));
    // A category gets its model even if it brought no questions; the check below looks at the
    // questions of all categories together.
    _model->CategoryModels.push_back(
        GameEventHelper::GetCategoryBaseModel(std::to_string(category.categoryId), _levelConfig));
  }
  if (_model->Questions.empty()) throw std::runtime_error("the answer holds none");
}

// A limit of 0 or less means none: with a limit of 500 a score of 620 becomes 500, with 0 it stays
// 620.
int QuestionGameController::LimitScore(int score) const {
  const int limit = _event->CustomData().MaxParticipantScore;
  return limit > 0 ? std::min(score, limit) : score;
}

Routine QuestionGameController::DownloadQuestions() {
  try {
    // Checked before anything is requested, as later steps divide by this length and take the
    // first entry without checking. A missing or empty list throws here as well.
    if (_levelConfig.QuestionParams.MaxQuestions.value().at(0) < 1) throw std::runtime_error("the run has no length");
    co_await FetchQuestions();
  } catch (const std::exception& error) {
    OnQuestionDownloadFailed(error);
  }
}

void QuestionGameController::OnQuestionDownloadFailed(const std::exception& error) {
  tracking::CrashReportModule::LogException(error);
  Log::Error("Couldn't fetch questions: {}", error.what());
  ShowLoader(false);

  // Its buttons still react while it closes.
  const auto decide = [isDecided = std::make_shared<bool>(false)] {
    if (std::exchange(*isDecided, true)) return false;
    ui::UISystem::Instance()->GetCurrentView()->Navigateback();
    return true;
  };
  const auto giveUp = [this, decide] {
    if (!decide()) return;
    CloseAndOpenMeta();
  };
  const auto tryAgain = [this, decide] {
    // The view may be gone by now, and the new download needs it to run on.
    if (!decide() || !View()) return;
    ShowLoader(true);
    View()->StartRoutine(DownloadQuestions(), Until::Destroyed);
  };
  const auto popup = std::make_shared<ui::SomethingWentWrongPopupData>();
  popup->OnClose = {this, giveUp};
  popup->OnTryAgain = {this, tryAgain};
  ui::UISystem::Instance()->ShowSomethingWentWrongPopup(popup, true);
}

void QuestionGameController::ShowLoader(bool show) {
  // A view of another type has no loader and is left alone.
  if (auto* view = dynamic_cast<QuestionGameView*>(View())) view->ShowLoader(show);
}

}  // namespace vexmo::events
