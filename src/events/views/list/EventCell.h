/*
 * Pairs an event with the state it had when its cell data was built, and declares the cell that
 * shows both. An event that starts later keeps its old state until new data is made.
 */
#pragma once

#include "events/model/EventData.h"
#include "ui/lists/CellView.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

struct EventCellData : ui::BaseCellData {
  explicit EventCellData(std::shared_ptr<events::EventData> event)
      : EventData(std::move(event)), State(EventData->GetEventState()) {}

  // Has to stay declared before State, whose initialiser reads this member after the constructor's
  // parameter has been moved away.
  std::shared_ptr<events::EventData> EventData;
  EventState State;  // when the list was built

  float CalculateHeight() const override { return 440; }
};

class EventCell : public ui::CellView<EventCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    using C = EventCell;
    return ExtendFields<ListCell>(Field("button", &C::_button), Field("name", &C::_nameText),
                                  Field("countdown", &C::_countdown), Field("ended", &C::_endedGroup));
  }

 private:
  Ref<ui::VXButton> _button;
  Ref<Text> _nameText;
  Ref<ui::CountdownTimerText> _countdown;
  Ref<GameObject> _endedGroup;
};

}  // namespace vexmo::events
