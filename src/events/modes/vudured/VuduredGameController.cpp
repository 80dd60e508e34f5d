/*
 * Runs the mode in one of two forms, chosen by _use4AnswerGameView. Initialize reads the scoring
 * rules and sets the matching view model. FetchQuestions then loads the questions by the matching
 * request, shuffles them in the model, switches the state to Play and tells the view. A run of
 * statements that ends without a win comes back through DeclinedContinue.
 */
#include "backend/HubModules.h"
#include "backend/questions/QuestionMethods.h"
#include "engine/core/Random.h"
#include "events/model/EventData.h"
#include "events/model/TimeLimit.h"
#include "events/modes/QuestionGameController.h"
#include "events/modes/streak/QuestionStreakViewModel.h"
#include "events/modes/vudured/VuduredViewModel.h"
#include "services/images/CloudImageCache.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::events {

// The mode that is scored by time: statements to judge, or questions of several categories on the streak's screen.
class VuduredGameController : public QuestionGameController {
 public:
  void Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level, EventMainView& mainView) override {
    QuestionGameController::Initialize(event, level, mainView);
    // A level without readable scoring rules plays by the defaults of TimeBasedScoreConfig.
    const auto scoring = ParseCustom<TimeBasedScoreConfig>(_levelConfig.Custom).value_or(TimeBasedScoreConfig());
    SetModel(_use4AnswerGameView ? CreateFourAnswerModel(scoring) : CreateTrueFalseModel(scoring));
  }

  static constexpr auto Fields() {
    return ExtendFields<AbstractGameController>(Field("fourAnswers", &VuduredGameController::_use4AnswerGameView));
  }

 private:
  std::shared_ptr<EventGameViewModel> CreateTrueFalseModel(const TimeBasedScoreConfig& scoring) {
    const auto model = std::make_shared<VuduredViewModel>();
    model->TimeBasedConfig = scoring;
    // Only the statement screen reports an ending without a win through this callback.
    model->OnDeclinedContinue = {this, &VuduredGameController::DeclinedContinue};
    return model;
  }

  std::shared_ptr<EventGameViewModel> CreateFourAnswerModel(const TimeBasedScoreConfig& scoring) {
    const auto model = std::make_shared<QuestionStreakViewModel>();
    model->TimeBasedConfig = scoring;
    model->MultipleCategories = true;
    model->AlternativeName = _event->GetDisplayName();
    // Holds the model itself, so it is still there when the icon arrives, perhaps after this
    // method has returned.
    const auto keep = [model](const SpriteRef& icon) { model->AlternativeSprite = icon; };
    // Without this cell the alternative sprite stays unset.
    if (const auto& cell = _event->CustomData().StartNewGameCellConfig)
      services::CloudImageCache::Instance().Get(cell->Icon, {this, keep}, true);
    return model;
  }

  Promise<Response> DownloadQuestions4Answers() const {
    const FetchQuestionParams& params = _levelConfig.QuestionParams;
    std::vector<int> ids;
    // A missing list or an id that is not a number throws here, before any request is made.
    for (const std::string& id : params.QuestionIds.value()) ids.push_back(ParseInteger(id).value());
    return backend::FindModule<backend::QuestionMethods>()->GetQuestionsWithDifficulty(
        services::VXLanguageHelper::GetCurrentLocale(), ids, QuestionType, params.QuestionsToFetch.value(),
        params.MinDifficulties.value().at(0), params.MaxDifficulties.value().at(0));
  }

  void OnQuestionsReceivedTrueFalse(const Response& response) {
    // Takes the statements from the first category of the answer and ignores further ones.
    if (!response.Categories.Items().empty()) _model->Questions = MapToVxType(response.Categories.Items().front());
    // An empty run could not be played, so it ends the fetch before the state changes to Play.
    if (_model->Questions.empty()) throw std::runtime_error("the answer holds none");
  }

  Routine FetchQuestions() override {
    if (_use4AnswerGameView)
      TakeQuestions(co_await WithTimeLimit(DownloadQuestions4Answers()));
    else
      OnQuestionsReceivedTrueFalse(co_await Request(0, true));
    // Has to be done before QuestionsReceived, because the listener starts the run with the order
    // it finds.
    Random::Shuffle(_model->Questions);
    // The state changes first, so listeners have left the loading state when the questions are
    // handed over.
    _model->SetState(GameModeState::Play);
    _model->QuestionsReceived();
  }

  int LeaderboardScore(int score) override { return LimitScore(score); }
  // Registers the run as not won but keeps the score reached so far.
  void DeclinedContinue(int score) { OnRegisterResult(false, score); }

  bool _use4AnswerGameView = false;
};

const Register<VuduredGameController> registered;

}  // namespace vexmo::events
