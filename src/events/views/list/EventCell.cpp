/*
 * Fills a list cell with an event's name, a button that works only while the event is active, and
 * a countdown to its start or end.
 */
#include "events/views/list/EventCell.h"

#include "engine/objects/ComponentClass.h"
#include "events/framework/GameEventService.h"

namespace vexmo::events {

void EventCell::Init() {
  const auto event = _data->EventData;
  const bool isActive = _data->State == EventState::Active;
  const bool isOver = !isActive && _data->State != EventState::Upcoming;
  _nameText->Content = event->GetEventName();
  _button->SetInteractable(isActive);
  // Init can run again on the same cell, and an old listener would then open the earlier event
  // too.
  _button->OnClick.Clear();
  // The captured pointer keeps the event alive for the listener.
  _button->OnClick.Add([event] { GameEventService::Instance().JoinAndOpenEvent(event, EventEntryPoint::NewGameMenu); });

  _endedGroup->SetActive(isOver);
  _countdown->Object().SetActive(!isOver);
  if (isOver) return;
  if (isActive)
    _countdown->Init(event->GetAdjustedEndDateTime(), "Ends in: ");
  else
    _countdown->Init(event->GetAdjustedStartDateTime(), "Starts in: ");
  _countdown->StartCountdown();
}

const Register<EventCell> registered;

}  // namespace vexmo::events
