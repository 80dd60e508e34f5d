/*
 * Teaches walks two steps that start a daily quiz straight through its service, one for a quiz
 * that is active and one for a quiz in its claim period.
 */
#include "app/walk/Walk.h"
#include "events/model/VexmoEventMethods.h"
#include "quizzes/daily_quiz/DailyQuizService.h"

namespace vexmo::app {

namespace {

using events::EventState;
using quizzes::DailyQuizService;

// As its card does.
void OpenDailyQuiz(Walk& walk, EventState state) {
  walk.WaitUntil([] { return DailyQuizService::Instance().WarmedUp(); });
  // The first daily quiz in exactly this state is started; if there is none, the throw below makes
  // the step fail instead of passing with nothing opened.
  for (const auto& event : events::VexmoEventMethods::Instance().GetEventsToShow())
    if (event->CustomData().IsDailyQuiz() && event->GetEventState() == state)
      return DailyQuizService::Instance().StartDailyQuiz(event->GetHappeningsInstanceId(),
                                                         events::EventEntryPoint::HomeView);
  throw std::runtime_error("there is no such daily quiz");
}

const Steps registered([](Walk& walk) {
  walk.Teach("open daily-quiz", [&walk](const Step&) { OpenDailyQuiz(walk, EventState::Active); });
  walk.Teach("claim daily-quiz", [&walk](const Step&) { OpenDailyQuiz(walk, EventState::ClaimPeriod); });
});

}  // namespace

}  // namespace vexmo::app
