#include "app/walk/Walk.h"
#include "events/model/VexmoEventMethods.h"
#include "quizzes/daily_quiz/DailyQuizService.h"

namespace vexmo::app {

namespace {

using quizzes::DailyQuizService;

// As its card does: the oldest one that runs or has a reward waiting.
void OpenDailyQuiz(Walk& walk) {
  if (!walk.WaitUntil([] { return DailyQuizService::Instance().WarmedUp(); }))
    throw std::runtime_error("the events didn't come");
  events::EventList quizzes = events::VexmoEventMethods::Instance().GetEventsToShow();
  std::erase_if(quizzes, [](const auto& event) { return !event->CustomData().IsDailyQuiz(); });
  if (quizzes.empty()) throw std::runtime_error("there is no daily quiz");
  const auto oldest = std::ranges::min(quizzes, {}, &events::EventData::StartTimeUtc);
  DailyQuizService::Instance().StartDailyQuiz(oldest->GetHappeningsInstanceId(), events::EventEntryPoint::HomeView);
}

const Steps steps([](Walk& walk) { walk.Teach("open daily-quiz", [&walk](const Step&) { OpenDailyQuiz(walk); }); });

}  // namespace

}  // namespace vexmo::app
