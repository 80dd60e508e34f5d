#include "party/model/VexmoPartyMethods.h"
#include "shell/carousel/EventsViewDataCreator.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using party::VexmoPartyMethods;

class ArenaEventCreator : public EventsViewDataCreator {
 public:
  void Start() override {
    CallAfter(1, [this] {
      _isDue = true;
      InvokeDataUpdated();
    });
  }

  CardList CreateData() override {
    if (!_isDue) return {};
    if (const auto parties = VexmoPartyMethods::Instance().GetEvents()) {
      parties->Refresh();
      for (const auto& party : parties->upcomingEvents) RefreshAt(party->GetAdjustedStartDateTime());
    }
    const auto card = CreateInstance<EventsViewScrollItemData>(EventViewEventType::Arena, EventViewEventState::Active);
    card->OnClick = [] { ui::UISystem::Instance()->GoToTag("PartyHomeView"); };
    return {card};
  }

 private:
  bool _isDue = false;
};

const RegisterComponent<ArenaEventCreator> registered("ArenaEventCreator");

}  // namespace

}  // namespace vexmo::shell
