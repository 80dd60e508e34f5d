/*
 * Offers and draws the cards of the single mode and of Blaster, which share one creator template
 * and one cell. Start gives the service a callback that sets off new data; CreateData runs
 * CreateCard, which copies the progress into a ChapterModeCellData, and the mode's own creator
 * adds the click. The cell reads that data in Init and asks the service nothing, so what it shows
 * is as old as the card.
 */
#include "events/metas/tiles/TilesScoreBar.h"
#include "services/texts/Localisation.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::shell {
namespace {

using services::Localisation;

struct ChapterModeCellData : EventsViewScrollItemData {
  // Needed before Identifier is called, which dereferences it.
  std::shared_ptr<const solo::ChapterEventConfig> EventConfig;
  DateTime End;
  bool ShowEffect = false;
  int Level = 0, Chapter = 0, MaxLevels = 0, MaxChapters = 0;

  // The two modes number their events apart.
  std::string Identifier() const override { return Name + std::to_string(EventConfig->eventId); }
};

template <class Service>
class ChapterModeCreator : public EventsViewDataCreator {
 public:
  void Start() override {
    // Lets the service set off new data itself, as the refresh times in CreateCard cover just the
    // starts and ends of events.
    Service::Instance().Inited = {this, [this] { InvokeDataUpdated(); }};
  }

 protected:
  // None once all is won and the last node has paid.
  std::shared_ptr<ChapterModeCellData> CreateCard(EventViewEventType kind) {
    Service& mode = Service::Instance();
    // Asked for before the checks below, so that an event yet to start gets its refresh although
    // there is no card now. Both ends count: the start may bring a card, the end may take it away.
    // A time that doesn't parse becomes a default DateTime.
    if (const auto config = mode.Config())
      for (const auto& event : config->events)
        if (event)
          for (const std::string& time : {event->startTime, event->endTime})
            RefreshAt(DateTime::Parse(time).value_or(DateTime()));
    if (!mode.IsEnabledAndOngoing() || !mode.IsEventActive(mode.GetEventId()) || mode.EndIsReached()) return nullptr;

    const auto card = CreateInstance<ChapterModeCellData>(kind, EventViewEventState::Active);
    card->EventConfig = mode.EventConfig();
    card->End = mode.GetEventEnd();

    card->Chapter = mode.GetDisplayedChapterNumber();
    card->MaxLevels = int(mode.GetCurrentChapter().levels.size());
    // Kept within the chapter: a displayed level of 11 with 10 levels becomes 10, and the bar is
    // full.
    card->Level = std::min(mode.GetDisplayedLevelNumber(), card->MaxLevels);
    card->MaxChapters = mode.GetNumChapters();
    return card;
  }
};

class SoloModeEventCreator : public ChapterModeCreator<solo::SingleModeService> {
 public:
  CardList CreateData() override {
    const auto card = CreateCard(EventViewEventType::SoloMode);
    if (!card) return {};
    // Blaster's creator leaves this false, so its card shows no particles.
    card->ShowEffect = solo::SingleModeService::Instance().EventConfig()->ShowEffect;
    card->OnClick = [] { solo::SingleModeService::Instance().StartSingleMode("HomeScreen"); };
    return {card};
  }
};

class BlasterEventCreator : public ChapterModeCreator<solo::BlasterModeService> {
 public:
  CardList CreateData() override {
    const auto card = CreateCard(EventViewEventType::BlasterMode);
    if (!card) return {};
    card->OnClick = [] { solo::BlasterModeService::Instance().StartBlasterMode("HomeScreen"); };
    return {card};
  }
};

// How far the player has come on the map of the single mode or of Blaster.
class ChapterModeEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = ChapterModeEventCell;
    return ExtendFields<EventsViewScrollItem>(Field("level", &C::_levelProgressionText),
                                              Field("chapter", &C::_chapterProgressionText), Field("bar", &C::_bar));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    const auto& card = GetData<ChapterModeCellData>();
    const std::string& name = card.EventConfig->eventNameKey;
    // An event whose name key has no text falls back to the general title.
    _title->Content = Localisation::Text(Localisation::HasText(name) ? name : "general_solo_mode");
    _showFx = card.ShowEffect;
    ShowBackground(card.EventConfig->cellBGActive);
    ShowTimeLeft(card.End);

    // Level 3 of 12 gives 0.25; a chapter without levels gives 0 instead of dividing by zero.
    const float share = card.MaxLevels > 0 ? float(card.Level) / float(card.MaxLevels) : 0;
    _bar->UpdateUI({.From = share, .To = share}, false);
    _levelProgressionText->Content = std::to_string(card.Level);
    _chapterProgressionText->Content = fmt::format("{}/{}", card.Chapter, card.MaxChapters);
  }

  Ref<Text> _levelProgressionText, _chapterProgressionText;
  Ref<events::TilesScoreBar> _bar;
};

const RegisterComponent<SoloModeEventCreator> soloCreator("SoloModeEventCreator");
const RegisterComponent<BlasterEventCreator> blasterCreator("BlasterEventCreator");
const RegisterComponent<ChapterModeEventCell> chapterModeEventCell("ChapterModeEventCell");

}  // namespace
}  // namespace vexmo::shell
