/*
 * Ties a carousel card to its event, whose namespaced id also serves as the card's identifier.
 */
#pragma once

#include "events/model/EventData.h"
#include "shell/carousel/EventsViewDataCreator.h"

namespace vexmo::shell {

struct VXEventEventCellData : EventsViewScrollItemData {
  std::shared_ptr<events::EventData> EventData;

  std::string Identifier() const override { return EventData->GetNamespacedEventId(); }
};

}  // namespace vexmo::shell
