#pragma once

#include "events/model/EventData.h"
#include "ui/lists/BaseScroller.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

struct EventListScrollModel : ui::IViewModel {
  EventList Events;
};

class EventListScroller : public ui::BaseScroller<EventListScrollModel> {
 public:
  void AddEvents(EventList events);  // in the order of their states, from the top

 protected:
  void AddCells() override;
};

// All events in a plain list, for testers.
class EventListController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  void Start() override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("backButton", &EventListController::_backButton),
                                          Field("scroller", &EventListController::_scroller));
  }

 private:
  void OnEventsChanged();

  Ref<ui::VXButton> _backButton;
  Ref<EventListScroller> _scroller;
};

}  // namespace vexmo::events
