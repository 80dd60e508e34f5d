/*
 * Offers the one party card, but holds it back until a delayed call from Start has run; until then
 * CreateData returns an empty list.
 */
#include "services/caching/StateVersion.h"
#include "shell/carousel/EventsViewDataCreator.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

class ArenaEventCreator : public EventsViewDataCreator {
 public:
  void Start() override {
    CallAfter(1, [this] {
      // Set before the raise, so that a rebuild prompted by it finds the card due.
      _isDue = true;
      services::StateVersion::Raise();
    });
  }

  CardList CreateData() override {
    if (!_isDue) return {};
    const auto card = CreateInstance<EventsViewScrollItemData>(EventViewEventType::Arena, EventViewEventState::Active);
    card->OnClick = [] { ui::UISystem::Instance()->GoToTag("PartyHomeView"); };
    return {card};
  }

 private:
  bool _isDue = false;
};

}  // namespace

const Register<ArenaEventCreator> registered;

}  // namespace vexmo::shell
