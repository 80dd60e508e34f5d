/*
 * Holds what the creators of the home page's event cards share. Fill gives a card its template,
 * kind name, state and priority, and the two helpers translate an event's state into a card's and
 * tell whether the event is running or still unclaimed. The priorities are read from the
 * configuration anew with each Fill.
 */
#include "shell/carousel/EventsViewDataCreator.h"

#include "backend/HubModules.h"
#include "events/model/EventData.h"

namespace vexmo::shell {
namespace {

// Indexed by EventViewEventType, so the order must match it. The names also serve as keys in the
// configuration.
constexpr std::array KindNames = {"Arena",     "SoloMode",    "SpecialQuiz",  "VXEvent",
                                  "DailyQuiz", "BlasterMode", "DailyQuestion"};

struct EventCellConfig {
  std::string Event;  // a kind of card, or an event's tracking name
  int PriorityUpcoming = 0, PriorityActive = 0, PriorityClaim = 0, PriorityFinished = 0;

  static constexpr auto Fields() {
    using C = EventCellConfig;
    return FieldTable(Field("Event", &C::Event), Field("upc", &C::PriorityUpcoming), Field("act", &C::PriorityActive),
                      Field("cla", &C::PriorityClaim), Field("fin", &C::PriorityFinished));
  }
};

struct HomeViewConfig {
  static constexpr const char* Key = "HomeViewConfig";

  std::vector<EventCellConfig> Events;

  // The array follows the order of EventViewEventState. The first entry with this key decides, and
  // a key without an entry gives 0.
  int GetPriorityForEvent(std::string_view key, EventViewEventState state) const {
    for (const EventCellConfig& entry : Events)
      if (entry.Event == key)
        return std::array{entry.PriorityUpcoming, entry.PriorityActive, entry.PriorityClaim,
                          entry.PriorityFinished}[size_t(state)];
    return 0;
  }

  static constexpr auto Fields() { return FieldTable(Field("Events", &HomeViewConfig::Events)); }
};

}  // namespace

void EventsViewDataCreator::Fill(EventsViewScrollItemData& card, EventViewEventType kind, EventViewEventState state,
                                 std::string_view ownKey) const {
  const auto config = backend::ClientProperty<HomeViewConfig>(HomeViewConfig::Key);
  const int own = ownKey.empty() ? 0 : config.GetPriorityForEvent(ownKey, state);
  card.Template = _template;
  card.Name = KindNames[size_t(kind)];
  card.State = state;
  // A card's own priority counts from 1 on. With 0 for its own key and 5 for its kind it gets 5,
  // so an own entry can't push a card down to 0.
  card.Priority = own >= 1 ? own : config.GetPriorityForEvent(card.Name, state);
}

EventViewEventState EventsViewDataCreator::StateOf(const events::EventData& event) {
  switch (event.GetEventState()) {
    case ui::EventState::Upcoming:
      return EventViewEventState::Upcoming;
    case ui::EventState::Active:
      return EventViewEventState::Active;
    case ui::EventState::ClaimPeriod:
      return EventViewEventState::Claim;
    // Every state not named above counts as finished.
    default:
      return EventViewEventState::Finished;
  }
}

bool EventsViewDataCreator::IsRunningOrUnclaimed(const events::EventData& event) {
  // For an active event only the locale decides; in any other state it must be unclaimed.
  return event.GetEventState() == ui::EventState::Active ? event.SupportsLocale() : event.IsUnclaimed();
}

}  // namespace vexmo::shell
