/*
 * Turns the event list into carousel cards, leaving daily quizzes aside. ChooseEvents sorts and
 * filters the events and limits each series; CreateData then builds the cards in that order.
 * Building can have a side effect, since events that ask for it are joined on the way.
 */
#include <set>

#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "shell/carousel/cards/VXEventEventCellData.h"

namespace vexmo::shell {

namespace {

using events::GameEventService;
using events::VexmoEventMethods;

class VXEventCreator : public EventsViewDataCreator {
 public:
  CardList CreateData() override {
    GameEventService& service = GameEventService::Instance();
    CardList cards;
    for (const auto& event : ChooseEvents()) {
      const EventViewEventState state = StateOf(*event);
      if (event->CustomData().IsDailyQuiz()) continue;
      const auto card =
          CreateInstance<VXEventEventCellData>(EventViewEventType::VXEvent, state, event->CustomData().TrackingName);
      card->EventData = event;
      // The lambda holds the shared_ptr itself, so the event stays alive for as long as the card
      // can be clicked.
      card->OnClick = [event] {
        GameEventService::Instance().ClaimOrJoinEvent(event, events::EventEntryPoint::HomeView);
      };
      cards.push_back(card);
      if (service.ShouldAutoJoinEvent(*event)) service.AutoStartEvent(event);
    }
    return cards;
  }
  bool HasData() const override { return VexmoEventMethods::Instance().HasEvents(); }

 private:
  // Of a series only the earliest, unless it allows more.
  static events::EventList ChooseEvents() {
    events::EventList all = VexmoEventMethods::Instance().GetEvents(), chosen;
    std::stable_sort(all.begin(), all.end(),
                     [](const auto& a, const auto& b) { return a->StartTimeUtc() < b->StartTimeUtc(); });
    std::set<std::string> series;
    for (const auto& event : all) {
      // These filters come before the series is noted, so an event that is over can't use up the
      // place of a later one.
      if (StateOf(*event) != EventViewEventState::Upcoming && !IsRunningOrUnclaimed(*event)) continue;
      // Without a card of its own it must not take the place of the next one.
      if (StateOf(*event) == EventViewEventState::Claim && !GameEventService::Instance().CanClaim(*event)) continue;
      const bool isFirst = series.insert(event->CustomData().TrackingName).second;
      // The permission is read from the later event: with starts at 9:00 and 10:00 in one series,
      // the second gets in only if it allows multiple events itself.
      if (isFirst || event->CustomData().AllowMultipleEvents) chosen.push_back(event);
    }
    return chosen;
  }
};

}  // namespace

const Register<VXEventCreator> registered;

}  // namespace vexmo::shell
