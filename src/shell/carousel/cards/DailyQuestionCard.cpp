/*
 * Offers one card for the daily question and draws it. CreateData turns the service's answers into
 * a state and a played flag; the cell's Init reads both back through GetData, and a click goes to
 * Open, which asks the service again because the card may be older than the event's end. The
 * countdown and the creator's next refresh both come from NextLocalMidnight, so on the same day
 * they fall on the same moment.
 */
#include "quizzes/daily_question/DailyQuestionService.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {
namespace {

using enum EventViewEventState;
using quizzes::DailyQuestionService;

DateTime NextLocalMidnight() {
  // The day is cut off in local time and then turned back to UTC: at UTC+2, 21:30 UTC is 23:30
  // local, so the next midnight is 22:00 UTC, half an hour off.
  return services::CommonHelper::GetCurrentServerTime().ToLocal().Date().AddDays(1).ToUtc();
}

struct DailyQuestionEventCellData : EventsViewScrollItemData {
  // Kept apart from State, since Claim doesn't tell whether today's question was played.
  bool HasPlayedToday = false;
};

class DailyQuestionEventCreator : public EventsViewDataCreator {
 public:
  CardList CreateData() override {
    // Comes before the early return, so that a refresh is due at midnight even with no card now.
    RefreshAt(NextLocalMidnight());
    DailyQuestionService& service = DailyQuestionService::Instance();
    if (!service.IsEnabled() || !service.EventConfig()) return {};
    const bool hasPlayed = service.HasPlayedToday();
    const EventViewEventState withoutReward = hasPlayed ? Finished : Active;
    const auto card = CreateInstance<DailyQuestionEventCellData>(EventViewEventType::DailyQuestion,
                                                                 service.HasUnclaimedRewards() ? Claim : withoutReward);
    card->HasPlayedToday = hasPlayed;
    card->OnClick = {this, &DailyQuestionEventCreator::Open};
    return {card};
  }

  static constexpr auto Fields() {
    return ExtendFields<EventsViewDataCreator>(Field("view", &DailyQuestionEventCreator::_gameViewTemplate));
  }

 private:
  void Open() {
    DailyQuestionService& service = DailyQuestionService::Instance();
    if (!service.EventConfig()) return InvokeDataUpdated();  // it has ended since the card was made
    service.PreloadQuestions();
    ui::UISystem::Instance()->ShowFullScreen(_gameViewTemplate.Get());
  }

  Ref<ui::UIViewController> _gameViewTemplate;
};

class DailyQuestionEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = DailyQuestionEventCell;
    return ExtendFields<EventsViewScrollItem>(
        Field("open", &C::_contentActive), Field("played", &C::_contentDisabled), Field("claim", &C::_contentClaim),
        Field("art", &C::_art), Field("openColour", &C::_colorActive), Field("playedColour", &C::_colorDisabled));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    const bool hasPlayed = GetData<DailyQuestionEventCellData>().HasPlayedToday;
    _title->Content = services::Localisation::Text("daily_question_name");
    // Independent of the two parts below: a reward can wait while today's question is still open.
    _contentClaim->SetActive(Is(Claim));
    _contentActive->SetActive(!hasPlayed);
    _contentDisabled->SetActive(hasPlayed);
    _art->SetColour(hasPlayed ? _colorDisabled : _colorActive);
    ShowTimeLeft(NextLocalMidnight());
  }

  Ref<GameObject> _contentActive, _contentDisabled, _contentClaim;
  Ref<Image> _art;
  Colour _colorActive, _colorDisabled;
};

const RegisterComponent<DailyQuestionEventCreator> registered("DailyQuestionEventCreator");
const RegisterComponent<DailyQuestionEventCell> dailyQuestionEventCell("DailyQuestionEventCell");

}  // namespace
}  // namespace vexmo::shell
