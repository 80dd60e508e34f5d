/*
 * Draws the card of a chapter mode from the ChapterModeCellData that its creator filled: title,
 * art and countdown, then the bar and the numbers. EventConfig must be set, as Init takes the name
 * and the art from it.
 */
#include "events/metas/tiles/TilesScoreBar.h"
#include "services/texts/Localisation.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/cards/ChapterModeCellData.h"

namespace vexmo::shell {

namespace {

using services::Localisation;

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
    // Falls back to the general title where the event's key has no text.
    _title->Content = Localisation::Text(Localisation::HasText(name) ? name : "general_solo_mode");
    // The base's Update reads this and shows the particles on the home view.
    _showFx = card.ShowEffect;
    ShowBackground(card.EventConfig->cellBGActive);
    ShowTimeLeft(card.End);

    // Level 5 of 20 gives 0.25; without levels the share is 0, with no division.
    const float share = card.MaxLevels > 0 ? float(card.Level) / float(card.MaxLevels) : 0;
    _bar->UpdateUI({.From = share, .To = share}, false);
    _levelProgressionText->Content = std::to_string(card.Level);
    _chapterProgressionText->Content = fmt::format("{}/{}", card.Chapter, card.MaxChapters);
  }

  Ref<Text> _levelProgressionText, _chapterProgressionText;
  Ref<events::TilesScoreBar> _bar;
};

}  // namespace

const Register<ChapterModeEventCell> registered;

}  // namespace vexmo::shell
