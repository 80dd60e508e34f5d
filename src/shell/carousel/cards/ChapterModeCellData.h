/*
 * Carries the progress in a chapter mode from the creator that reads it to the cell that draws it;
 * EventConfig must be set before Identifier runs, which dereferences it.
 */
#pragma once

#include "shell/carousel/EventsViewDataCreator.h"
#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::shell {

struct ChapterModeCellData : EventsViewScrollItemData {
  std::shared_ptr<const solo::ChapterEventConfig> EventConfig;
  DateTime End;
  bool ShowEffect = false;
  int Level = 0, Chapter = 0, MaxLevels = 0, MaxChapters = 0;

  // The two modes number their events apart.
  std::string Identifier() const override { return Name + std::to_string(EventConfig->eventId); }
};

}  // namespace vexmo::shell
