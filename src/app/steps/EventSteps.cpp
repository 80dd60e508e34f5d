/*
 * Teaches walks to open and end events, show their list, register example controllers and check
 * the energy. Steps that look for an event of a series go through WaitFor, which asks for a
 * refresh if there are no events and waits until Offered finds one, so they may run before the
 * events have arrived.
 */
#include "app/walk/Walk.h"
#include "events/energy/EnergyController.h"
#include "events/framework/AbstractGameController.h"
#include "events/framework/AbstractMetaController.h"
#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "events/views/list/EventListController.h"
#include "multiplayer/game/RefreshService.h"
#include "ui/system/UISystem.h"

namespace vexmo::app {

namespace {

using namespace events;

// Of a series the one to claim comes before the one that runs.
std::shared_ptr<EventData> Offered(const std::string& series) {
  // A later match replaces the one found only if it is in its claim period, so an active event
  // gives way to a claimable one but not the reverse. The result is null if no event has this
  // name.
  std::shared_ptr<EventData> found;
  for (const auto& event : VexmoEventMethods::Instance().GetEventsToShow())
    if (event->CustomData().TrackingName == series && (!found || event->GetEventState() == EventState::ClaimPeriod))
      found = event;
  return found;
}

std::shared_ptr<EventData> WaitFor(Walk& walk, const std::string& series) {
  if (!VexmoEventMethods::Instance().HasEvents()) multiplayer::RefreshService::Instance().Refresh(true);
  if (!walk.WaitUntil([&] { return Offered(series) != nullptr; }, 20))
    throw std::runtime_error("there is no event " + series);
  return Offered(series);
}

// The next of the series has just begun then, whatever the date.
void EndEvent(Walk& walk, const std::string& series) {
  // Two minutes on top of the whole minutes left put the clock past the end: with 90 left the walk
  // skips 92, and only then restarts.
  const int minutes = ToInt(WaitFor(walk, series)->GetRemaining().TotalMinutes()) + 2;
  walk.Do(fmt::format("skip {} minutes\nrestart\ndo arrive", minutes));
}

const Steps registered([](Walk& walk) {
  walk.Teach("open event", [&walk](const Step& step) {
    GameEventService::Instance().ClaimOrJoinEvent(WaitFor(walk, step.Word(2)), EventEntryPoint::HomeView);
  });
  walk.Teach("end event", [&walk](const Step& step) { EndEvent(walk, step.Word(2)); });
  walk.Teach("open event-list", [](const Step&) { ui::UISystem::Instance()->ShowFullScreen<EventListController>(); });
  walk.Teach("example game", [](const Step& step) {
    GameEventService::Instance().Register(step.Word(2), Assets::Named<AbstractGameController>("ExampleGameController"));
  });
  walk.Teach("example meta", [](const Step& step) {
    GameEventService::Instance().Register(step.Word(2), Assets::Named<AbstractMetaController>("ExampleMetaController"));
  });
  walk.Teach("expect energy", [](const Step& step) {
    const EnergyController* energy = GameEventService::Instance().EnergyController();
    // Without a controller the comparison gets a readable text, and no null pointer is followed.
    Expect(energy ? std::to_string(energy->Energy()) : "no open event", step.Word(2));
  });
});

}  // namespace

}  // namespace vexmo::app
