#include "events/energy/EnergyController.h"
#include "events/framework/AbstractGameController.h"
#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using namespace events;

// Skips to just after the end of the one that runs, and restarts.
void EndEvent(Walk& walk, const std::string& series) {
  constexpr int minutesAhead = 60;  // a slow line's answers take the walk's time, but none of the server's
  std::shared_ptr<EventData> running;
  const auto isListed = [&] {
    for (const auto& event : VexmoEventMethods::Instance().GetEvents())
      if (event->CustomData().TrackingName == series && event->GetEventState() == EventState::Active) running = event;
    return running != nullptr;
  };
  if (!walk.WaitUntil(isListed)) throw std::runtime_error("there is no event " + series);
  walk.Do(
      fmt::format("skip {} minutes\nrestart\ndo arrive", ToInt(running->GetRemaining().TotalMinutes()) + minutesAhead));
}

const Steps registered([](Walk& walk) {
  walk.Teach("end event", [&walk](const Step& step) { EndEvent(walk, step.Word(2)); });
  walk.Teach("example game", [](const Step& step) {
    GameEventService::Instance().Register(step.Word(2), Assets::Named<AbstractGameController>("ExampleGameController"));
  });
  walk.Teach("expect energy", [](const Step& step) {
    const EnergyController* energy = GameEventService::Instance().EnergyController();
    Expect(energy ? std::to_string(energy->Energy()) : "no open event", step.Word(2));
  });
});

}  // namespace

}  // namespace vexmo::walks
