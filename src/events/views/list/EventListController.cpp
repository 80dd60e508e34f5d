/*
 * Shows the events in a list and rebuilds it whole whenever they change. The controller passes
 * them to the scroller, which sorts them into a new model, and AddCells makes a cell for each.
 */
#include "events/views/list/EventListController.h"

#include "engine/objects/ComponentClass.h"
#include "events/model/VexmoEventMethods.h"
#include "events/views/list/EventCell.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

void EventListScroller::AddEvents(EventList events) {
  // States sort by their enum values; being stable, the sort keeps the given order within one
  // state.
  std::ranges::stable_sort(events, {}, &EventData::GetEventState);
  const auto model = std::make_shared<EventListScrollModel>();
  model->Events = std::move(events);
  Init(model);
  Scroller().SetScrollPosition(0);
}

void EventListScroller::AddCells() {
  for (const auto& event : _model->Events) AddCell<EventCellData>(event);
}

void EventListController::Start() {
  UIViewController::Start();
  _backButton->OnClick.Add([] { ui::UISystem::Instance()->GoHome(); });
  VexmoEventMethods::Instance().EventsUpdated.Add({this, &EventListController::OnEventsChanged});
  // Fills the list at once, without waiting for an update.
  OnEventsChanged();
}

void EventListController::OnEventsChanged() { _scroller->AddEvents(VexmoEventMethods::Instance().GetEvents()); }

const Register<EventListScroller, EventListController> registered;

}  // namespace vexmo::events
