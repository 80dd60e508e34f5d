/*
 * Offers the daily question's card while the service is enabled and has an event, and opens the
 * game view on a click. CreateData notes the state, whether today was played and whether the event
 * has a day for today; Open asks for the event again, since that may be gone by the time of the
 * click.
 */
#include "quizzes/daily_question/DailyQuestionService.h"
#include "services/caching/StateVersion.h"
#include "services/time/CommonHelper.h"
#include "shell/carousel/cards/DailyQuestionEventCellData.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using quizzes::DailyQuestionService;

class DailyQuestionEventCreator : public EventsViewDataCreator {
 public:
  CardList CreateData() override {
    DailyQuestionService& service = DailyQuestionService::Instance();
    const auto event = service.EventConfig();
    if (!service.IsEnabled() || !event) return {};
    const bool hasPlayed = service.HasPlayedToday();
    const EventViewEventState withoutReward = hasPlayed ? EventViewEventState::Finished : EventViewEventState::Active;
    // Claim outranks both other states, which is why hasPlayed is stored on the card as well.
    const auto card = CreateInstance<DailyQuestionEventCellData>(
        EventViewEventType::DailyQuestion, service.HasUnclaimedRewards() ? EventViewEventState::Claim : withoutReward);
    card->HasPlayedToday = hasPlayed;
    card->IsOver = !event->DayIndexOf(services::CommonHelper::Today());
    card->OnClick = {this, &DailyQuestionEventCreator::Open};
    return {card};
  }

  static constexpr auto Fields() {
    return ExtendFields<EventsViewDataCreator>(Field("view", &DailyQuestionEventCreator::_gameViewTemplate));
  }

 private:
  void Open() {
    DailyQuestionService& service = DailyQuestionService::Instance();
    if (!service.EventConfig()) return services::StateVersion::Raise();  // it has ended since the card was made
    // Comes ahead of the view, to give the questions a head start.
    service.PreloadQuestions();
    ui::UISystem::Instance()->ShowFullScreen(_gameViewTemplate.Get());
  }

  Ref<ui::UIViewController> _gameViewTemplate;
};

}  // namespace

const Register<DailyQuestionEventCreator> registered;

}  // namespace vexmo::shell
