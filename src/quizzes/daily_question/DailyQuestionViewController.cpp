/*
 * Shows the month of daily questions with its calendar, progress and a button for today's.
 * SetModel binds the screen to the service's current event, and Refresh redraws it or moves on
 * once that event is over. A tap leads through CalendarButtonClick, perhaps by way of a rewarded
 * video, to ShowQuestion, which opens the question full screen; OnAnswered stores the result and
 * OnQuestionEnd closes the round. _playedDate marks the open question meanwhile: it blocks a
 * second one and names the day for tracking, so it is set before TrackStart and cleared after
 * TrackEnd.
 */
#include "account/LocalPlayer.h"
#include "ads/AdsService.h"
#include "backend/Vantor.h"
#include "events/energy/GenericContinueAdPopup.h"
#include "quizzes/daily_question/DailyQuestionProgressBar.h"
#include "quizzes/daily_question/DailyQuestionQuestionViewController.h"
#include "quizzes/daily_question/DailyQuestionService.h"
#include "quizzes/daily_question/SeasonalContentDisplay.h"
#include "quizzes/daily_question/calendar/CalendarBehaviour.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "solo/widgets/Purchases.h"
#include "tracking/CrashReportModule.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {
namespace {

using questions::GameEndState;
using services::Localisation;
using tracking::TrackingApi;
using tracking::TrackingParameters;
using tracking::VXStatsService;

constexpr const char* CategoryColour = "#454DC3";

// The same text serves as _playedDate, as a tracking id and in the stored video key, so another
// format would lose the videos already watched.
std::string NameOf(DateTime day) { return day.ToString("yyyyMMdd"); }

connector::IPersistence& Store() { return backend::Vantor::Instance()->Persistence(); }

// Stored from the video that was watched for a missed day until that is answered.
std::string VideoOf(const std::string& day) {
  // Made from the player's id and the day, so a watched video counts for that player and that day.
  return connector::IPersistence::OfPlayer(account::UserData().GetUserId(), "daily-question-video-" + day);
}

DailyQuestionService& Service() { return DailyQuestionService::Instance(); }

// Also 0 while there is no progress, as before the event was first opened.
int Score() {
  const DailyQuestionProgress* progress = Service().GetProgress();
  return progress ? ScoreOf(*progress) : 0;
}

// Else it tells the player, and asks for them again.
bool HasQuestions() {
  if (Service().HasQuestions()) return true;
  tracking::CrashReportModule::Log("[DailyQuestion] Trying to show questions with no questions loaded");
  ui::ShowNotice(Localisation::Text("GENERAL_TRY_AGAIN"), true);
  // Sends nothing while a request for this event is running, so repeated taps don't pile up.
  Service().PreloadQuestions();
  return false;
}

// Must run before the answer is registered: a score of 0 marks the first question of the event,
// which starts the event as a whole too. With 3 days answered that part is skipped.
void TrackStart(const std::string& category) {
  // Opens the round that TrackEnd closes with EndGameRound.
  TrackingParameters::StartGameRound(category);
  VXStatsService& counts = VXStatsService::Instance();
  const std::string mode = TrackingParameters::GetGameType();
  if (Score() == 0) {
    TrackingApi::Trackhappening_started();
    counts.TrackGameStarted(mode);
  }
  TrackingApi::Trackhappening_tier1_started();
  counts.TrackGameTier1Started(mode);
  TrackingApi::Trackhappening_tier2_started();
  TrackingApi::Trackgame_started(category);
  counts.TrackGameTier2Started(mode);
  counts.TrackQCategorySelected(TrackingParameters::GetCategory());
}

// Must run after the answer is registered, so that the score includes it: in an event of 31 days
// the last open one makes 31 == 31 and finishes the whole event too. Without questions the maximum
// is -1, which no score equals.
void TrackEnd(const std::string& category, bool isWon) {
  VXStatsService& counts = VXStatsService::Instance();
  const std::string mode = TrackingParameters::GetGameType();
  if (Score() == Service().GetEventMaxScore()) {
    TrackingApi::Trackhappening_finished();
    counts.TrackGameEnded(mode);
  }
  TrackingApi::Trackhappening_tier1_finished(isWon);
  TrackingApi::Trackhappening_tier2_finished(isWon);
  TrackingApi::Trackgame_finished(category, isWon, isWon, -1, -1);
  counts.TrackGameTier1Ended(mode);
  counts.TrackGameTier2Ended(mode);
  TrackingParameters::EndGameRound();
}

// The month of daily questions. Today's is free; a missed or wrongly answered one costs a video.
class DailyQuestionViewController : public ui::UIViewController {
 public:
  void Awake() override {
    using C = DailyQuestionViewController;
    // Needs no video check, as UpdateTexts shows the button only while today's question is
    // unplayed.
    _playButton->OnClick.Add({this, [this] { ShowQuestion(services::CommonHelper::Today()); }});
    OnRefresh.Add({this, &C::Refresh});
    // The overlay lasts as long as _loading holds it, so it has to be let go when the screen
    // hides; OnDestroy does the same.
    OnWillHide.Add({this, [this] { _loading.reset(); }});
    OnClosed.Add({this, [this] { _gameMode = nullptr; }});
    Service().OnQuestionsLoaded.Add({this, [this] { _loading.reset(); }});
  }

  // Ignores its argument and asks the service, so FollowEvent can call it again with an empty one
  // to move to a new event. Whatever is set up here must therefore bear being set up more than
  // once.
  void SetModel(const ui::ViewModelRef&) override {
    _event = Service().EventConfig();
    if (!_event) return;
    // Makes the progress entry that RegisterQuestionAnswered later expects to find.
    Service().RegisterOpenEvent();
    Service().PreloadQuestions();
    // Questions already in memory need no overlay.
    if (!Service().HasQuestions()) _loading.emplace();
    _calendar->Init(_event->Start(), {this, &DailyQuestionViewController::CalendarButtonClick});
    _progressBar->Init(Service().GetEventMaxScore(), Score());
    _seasons->Init(_event->Start());
    UpdateTexts();
    EnterGameMode();
  }

  void OnDestroy() override { _loading.reset(); }

  static constexpr auto Fields() {
    using C = DailyQuestionViewController;
    return ExtendFields<UIViewController>(Field("play", &C::_playButton), Field("played", &C::_playedText),
                                          Field("counter", &C::_counter), Field("calendar", &C::_calendar),
                                          Field("progress", &C::_progressBar), Field("seasons", &C::_seasons),
                                          Field("playPopup", &C::_playPopup), Field("replayPopup", &C::_replayPopup),
                                          Field("question", &C::_questionView));
  }

 private:
  void EnterGameMode() {
    tracking::RuntimeParameters game{.GameModeTier1 = "DailyQuestion",
                                     .StartReason = "HomeView",
                                     .HappeningTypeTier1 = "DailyQuestion",
                                     .StartTime = _event->Start(),
                                     .EndTime = _event->End()};
    // Callbacks instead of values, because the score and the open day change while the game mode
    // lasts.
    game.GetHappeningTier1Id = {this, [] { return std::to_string(Score()); }};
    game.GetHappeningTier2Id = {this, [this] { return _playedDate; }};
    _gameMode = TrackingParameters::EnterGameMode(std::move(game));
  }

  void UpdateTexts() {
    _counter->Content =
        FillIn(Localisation::Text("general_answered_count_text"), {fmt::format("{}/{}", Score(), _event->DayCount())});
    // An ended event may still be shown for its rewards. Today then has no index in it, and both
    // the button and the text stay hidden.
    const bool isThisMonth = _event->DayIndexOf(services::CommonHelper::Today()).has_value();
    const bool hasPlayed = Service().HasPlayedToday();
    _playButton->Object().SetActive(isThisMonth && !hasPlayed);
    // On the last day there is no question tomorrow to wait for, so the text is left out.
    _playedText->SetActive(isThisMonth && hasPlayed && Service().CanPlayTomorrow());
  }

  // Compares ids and not pointers, since a settings update can bring a new object for the same
  // event.
  bool IsEventCurrent() const {
    const auto current = Service().EventConfig();
    return current && _event && current->eventId == _event->eventId;
  }

  // The month may end while the screen is open, or with its last claim.
  void FollowEvent() {
    if (Service().EventConfig())
      SetModel({});
    else
      Navigateback();
  }

  void Refresh() {
    // An outdated event isn't redrawn, as the service's states and score no longer belong to it.
    if (!IsEventCurrent()) return WhenInFront({this, &DailyQuestionViewController::FollowEvent});
    _calendar->UpdateUI();
    _progressBar->UpdateProgress(Score());
    UpdateTexts();
  }

  // Today's first try opens at once, and so does a day whose watched video wasn't yet used up by
  // an answer; only after that is a new video offered. A date outside the event takes DayCount as
  // its index and so fails the same test as a day past the last question: with 31 questions, both
  // end up as 31 and return.
  void CalendarButtonClick(DateTime date) {
    const bool isReplay = Service().HasPlayedDate(date);
    if (date == services::CommonHelper::Today() && !isReplay) return ShowQuestion(date);
    // No video is asked for a day without a question.
    if (_event->DayIndexOf(date).value_or(_event->DayCount()) >= _event->DayCount() || !HasQuestions()) return;
    if (Store().Contains(VideoOf(NameOf(date)))) return ShowQuestion(date);
    const auto offer = std::make_shared<events::GenericContinueAdPopupModel>();
    offer->PlacementName = isReplay ? "RVDailyQuestionReplay" : "RVDailyQuestionPlay";
    const auto videos = ads::AdsService::Instance().RewardedVideo.GetState(offer->PlacementName);
    // Checked before the popup opens, so the player isn't offered a video that can't be shown.
    if (videos != ads::AdUnitState::Ready) return ui::ShowNotice(ads::WhyNoVideo(videos), true);
    const auto answer = [day = size_t(*_event->DayIndexOf(date))] { return Service().GetQuestionStates().at(day); };
    // The offer holds only while the event and the day's answer are as they were at the tap. If
    // the day is answered from another device meanwhile, the states differ and the offer lapses.
    offer->IsOffered = {this, [this, answer, before = answer()] { return IsEventCurrent() && answer() == before; }};
    offer->OnWatched = {this, [this, date, isReplay] {
                          // Stored before the question opens, so if the app is closed without an
                          // answer, the day can be opened again without a second video.
                          Store().Put(VideoOf(NameOf(date)), true);
                          ShowQuestion(date);
                          solo::TrackUnpaidUse(tracking::TrackingApiHelper::RvPlay,
                                               isReplay ? "DailyQuestionReplay" : "DailyQuestionEntry");
                        }};
    ui::UISystem::Instance()->ShowPopup((isReplay ? _replayPopup : _playPopup).Get(), ui::ViewModelRef(offer));
  }

  void ShowQuestion(DateTime date) {
    // A set _playedDate means that a question is already open, and a second tap must not start
    // another round.
    if (!_playedDate.empty() || !HasQuestions()) return;
    // The callbacks below keep this event and day, so the answer goes to the month that asked,
    // even if another has begun by then.
    const auto event = Service().EventConfig();
    if (!event || !event->questionIds) {
      tracking::CrashReportModule::Log("[DailyQuestion] Trying to show questions with no questions configured");
      return ui::ShowNotice(Localisation::Text("something_went_wrong_text"), true);
    }
    const std::optional<int> day = event->DayIndexOf(date);
    const auto question = day ? Service().GetQuestion(*day) : std::nullopt;
    if (!question) return;

    const std::string category = question->questionCategoryId;
    // Comes before TrackStart, because GetHappeningTier2Id hands this value to the tracking.
    _playedDate = NameOf(date);
    TrackStart(category);

    const auto model = std::make_shared<DailyQuestionQuestionViewModel>();
    model->QuestionModel = *question;
    // Carries the event's category id, while the tracking uses the question's own.
    model->CategoryDataModel = {event->categoryId, Localisation::Text("daily_question_name"), CategoryColour};
    // At once, or who closes the game could answer again.
    model->OnAnswered = {this, [this, event, day](bool isRight) {
                           // An answer uses up the video. The key is built from _playedDate, which
                           // is still set here, as OnQuestionEnd clears it later.
                           Store().Remove(VideoOf(_playedDate));
                           Service().RegisterQuestionAnswered(
                               *event, *day, isRight ? DailyQuestionState::Correct : DailyQuestionState::Wrong);
                         }};
    // Holds its own copy of the category, so the round ends under the same one it was started
    // with.
    model->OnGameEnd = {this, [this, event, day, category](questions::GameEndData end) {
                          OnQuestionEnd(*event, *day, category, end.EndState);
                        }};
    ui::UISystem::Instance()->ShowFullScreen(_questionView.Get(), ui::ViewModelRef(model));
  }

  void OnQuestionEnd(const DailyQuestionEventConfig& event, int day, const std::string& category, GameEndState end) {
    using enum DailyQuestionState;
    const bool isWon = end == GameEndState::Won;
    const DailyQuestionState unlessWon = end == GameEndState::Lost ? Wrong : NotPlayed;
    // Registered first, so that TrackEnd compares a score that includes this answer. _playedDate
    // is cleared last, since the tracking still reads it; from then on another question can be
    // opened.
    Service().RegisterQuestionAnswered(event, day, isWon ? Correct : unlessWon);
    TrackEnd(category, isWon);
    _playedDate.clear();
  }

  Ref<ui::VXButton> _playButton;
  Ref<GameObject> _playedText;
  Ref<Text> _counter;
  Ref<CalendarBehaviour> _calendar;
  Ref<DailyQuestionProgressBar> _progressBar;
  Ref<SeasonalContentDisplay> _seasons;
  Ref<ui::UIViewController> _playPopup, _replayPopup, _questionView;

  // The event the screen was set up for, which may differ from the service's until FollowEvent
  // runs.
  std::shared_ptr<const DailyQuestionEventConfig> _event;
  std::string _playedDate;  // while its question is open
  std::optional<ui::LoadingOverlay> _loading;
  tracking::GameMode _gameMode;  // until it is closed
};

}  // namespace

const Register<DailyQuestionViewController> registered;

}  // namespace vexmo::quizzes
