/*
 * Draws the party card: the player's level and, where a party runs, its name, badge and time left.
 * Init writes the title, lets ReloadEvents fill or hide the party section, and sets the level
 * last, which doesn't depend on the parties being there.
 */
#include "party/model/VexmoPartyMethods.h"
#include "party/progress/PartyXPDisplay.h"
#include "party/round/ShowCategoryBadge.h"
#include "services/texts/Localisation.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::shell {

namespace {

using party::VexmoPartyMethods;

// The party level, and the first party that runs.
class ArenaEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = ArenaEventCell;
    return ExtendFields<EventsViewScrollItem>(Field("party", &C::_party), Field("partyName", &C::_partyName),
                                              Field("partyTimeLeft", &C::_partyTimeLeft), Field("badge", &C::_badge),
                                              Field("loader", &C::_loader), Field("xp", &C::_xpDisplay));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    _title->Content = services::Localisation::Text("party_feature_name");
    ReloadEvents();
    const auto& progression = party::PartyProgressionManager::Instance().GetMainProgressionData();
    _xpDisplay->SetProgress(progression.Level, progression.LevelProgress);
  }

  void ReloadEvents() {
    const auto parties = VexmoPartyMethods::Instance().GetEvents();
    // Refreshed before activeEvents is read, so that the choice below rests on the refreshed list.
    if (parties) parties->Refresh();
    // Null parties show the loader; an empty list shows neither the loader nor the party section.
    _loader->SetActive(!parties);
    const bool isRunning = parties && !parties->activeEvents.empty();
    _party->SetActive(isRunning);
    if (!isRunning) return HideTimeLeft();

    // front() relies on the check for an empty list above; further active parties aren't shown.
    const party::PartyEventData& first = *parties->activeEvents.front();
    _partyName->Content = first.GetEventName();
    party::ShowCategoryBadge(*_badge, first.GetCategoryMap());
    _partyTimeLeft->Init(first);
    _partyTimeLeft->StartCountdown();
    // The adjusted end goes to the base's countdown, which runs beside the party's own.
    ShowTimeLeft(first.GetAdjustedEndDateTime());
  }

  Ref<GameObject> _party;
  Ref<Text> _partyName;
  Ref<ui::PartyEventCountdownTimerText> _partyTimeLeft;
  Ref<Image> _badge;
  Ref<ui::LoaderSmall> _loader;
  Ref<party::PartyXPDisplay> _xpDisplay;
};

}  // namespace

const Register<ArenaEventCell> registered;

}  // namespace vexmo::shell
