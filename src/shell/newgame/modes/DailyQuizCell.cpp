/*
 * Shows the daily quiz with its stars, its win streak and the time until the next tier reset, and
 * starts it on a tap. Init asks the service for all of this, using the InstanceId from the cell's
 * data. ShowTimeLeft is also tied to the refresh of the view, so the time is kept up to date,
 * while stars and streak stay as they were at the last Init.
 */
#include "engine/canvas/Text.h"
#include "events/model/EventEntryPoint.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"
#include "services/time/TimeExtensions.h"
#include "shell/newgame/modes/ModeCard.h"
#include "shell/newgame/modes/ModeCellData.h"
#include "tracking/Tracking.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

namespace {

using quizzes::DailyQuizService;

class DailyQuizCell : public ui::CellView<newgame::DailyQuizCellData> {
 public:
  void Init() override {
    ShowTimeLeft();
    _stars->Init(DailyQuizService::Instance().GetCurrentTierNumber(_data->InstanceId), false);
    _streak->Content = std::to_string(Streak());
    _card->PlayIntro();
  }
  void Awake() override {
    _card->OnPlay.Add({this, &DailyQuizCell::OnPlay});
    ui::RefreshWithView(*this, {this, &DailyQuizCell::ShowTimeLeft});
  }

  static constexpr auto Fields() {
    using C = DailyQuizCell;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("timeLeft", &C::_timeLeft),
                                  Field("stars", &C::_stars), Field("streak", &C::_streak));
  }

 private:
  // Reads nothing from the cell's data, so it doesn't matter whether a refresh comes before Init.
  void ShowTimeLeft() {
    _timeLeft->Content =
        services::TimeExtensions::GetExpiresInShortText(DailyQuizService::GetLocalTimeForNextTierReset());
  }
  int Streak() const { return DailyQuizService::Instance().GetCurrentWinStreak(_data->InstanceId); }

  void OnPlay() {
    // Tracked before the quiz starts, so the streak sent is the one with which the player came.
    tracking::Tracking::TrackDailyQuizScreenEntered("StartNewGame", Streak());
    DailyQuizService::Instance().StartDailyQuiz(_data->InstanceId, events::EventEntryPoint::NewGameMenu);
    _card->CloseMenu();
  }

  Ref<ModeCard> _card;
  Ref<Text> _timeLeft, _streak;
  Ref<quizzes::DailyQuizStarsCounter> _stars;
};

}  // namespace

const Register<DailyQuizCell> registered({"NewGameDailyQuizCell"});

}  // namespace vexmo::shell
