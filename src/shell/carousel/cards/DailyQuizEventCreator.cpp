/*
 * Builds at most one carousel card for the daily quiz. The event is picked from the shared event
 * list, and the quiz service then supplies the player's place and tier by the event's instance id.
 * No event is looked up until the service has warmed up, so there is no card before that.
 */
#include "events/model/VexmoEventMethods.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "shell/carousel/cards/DailyQuizEventCellData.h"

namespace vexmo::shell {

namespace {

using events::VexmoEventMethods;
using quizzes::DailyQuizService;

class DailyQuizEventCreator : public EventsViewDataCreator {
 public:
  CardList CreateData() override {
    const DailyQuizService& quiz = DailyQuizService::Instance();
    const auto event = quiz.WarmedUp() ? ChooseEvent() : nullptr;
    // Only an active event needs the quiz to be ongoing; one that waits to be claimed keeps its
    // card after that.
    if (!event || (StateOf(*event) == EventViewEventState::Active && !quiz.IsEnabledAndOngoing())) return {};
    const std::string& id = event->GetHappeningsInstanceId();
    const auto card = CreateInstance<DailyQuizEventCellData>(EventViewEventType::DailyQuiz, StateOf(*event));
    card->EventData = event;
    card->LeaderBoardPosition = quiz.GetPositionOfLocalPlayer(id) + 1;
    card->CurrentTierInEvent = quiz.GetCurrentTierNumber(id);
    card->OnClick = [id] { DailyQuizService::Instance().StartDailyQuiz(id, events::EventEntryPoint::HomeView); };
    return {card};
  }

 private:
  // One that is to be claimed, else the earliest.
  static std::shared_ptr<events::EventData> ChooseEvent() {
    const auto rank = [](const events::EventData& event) {
      // false sorts before true, so a claimable event that starts at 12:00 beats a running one
      // from 9:00.
      return std::pair(StateOf(event) != EventViewEventState::Claim, event.StartTimeUtc());
    };
    std::shared_ptr<events::EventData> chosen;
    for (const auto& event : VexmoEventMethods::Instance().GetEvents())
      if (event->CustomData().IsDailyQuiz() && IsRunningOrUnclaimed(*event) &&
          (!chosen || rank(*event) < rank(*chosen)))
        chosen = event;
    return chosen;
  }
};

}  // namespace

const Register<DailyQuizEventCreator> registered;

}  // namespace vexmo::shell
