/*
 * Builds the card data that the creators of the chapter modes share, for the Service given as
 * template argument; a null result means no card, so callers check it before they add the click.
 */
#pragma once

#include "shell/carousel/cards/ChapterModeCellData.h"

namespace vexmo::shell {

template <class Service>
class ChapterModeCreator : public EventsViewDataCreator {
 protected:
  // None once all is won and the last node has paid.
  std::shared_ptr<ChapterModeCellData> CreateCard(EventViewEventType kind) {
    Service& mode = Service::Instance();
    if (!mode.IsEnabledAndOngoing() || !mode.IsEventActive(mode.GetEventId()) || mode.EndIsReached()) return nullptr;

    const auto card = CreateInstance<ChapterModeCellData>(kind, EventViewEventState::Active);
    card->EventConfig = mode.EventConfig();
    card->End = mode.GetEventEnd();

    card->Chapter = mode.GetDisplayedChapterNumber();
    card->MaxLevels = int(mode.GetCurrentChapter().levels.size());
    // Caps the level at the chapter's size: a displayed 11 with 10 levels becomes 10.
    card->Level = std::min(mode.GetDisplayedLevelNumber(), card->MaxLevels);
    card->MaxChapters = mode.GetNumChapters();
    return card;
  }
};

}  // namespace vexmo::shell
