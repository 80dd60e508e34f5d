/*
 * Shows events other than daily quizzes on the carousel, from choosing them to drawing their
 * cells. ChooseEvents thins out the event list, CreateData turns the rest into cards and may join
 * an event straight away, and the cell reads the event back from its data. Updates of the event
 * list and changes booked for each event lead to new data. A cell can be filled more than once, so
 * it makes its progression only if it has none.
 */
#include <set>

#include "engine/objects/Template.h"
#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/progression/VXEventCellClaim.h"
#include "shell/carousel/progression/VXEventProgression.h"

namespace vexmo::shell {
namespace {

using enum EventViewEventState;
using events::EventData;
using events::GameEventService;
using events::VexmoEventMethods;

struct VXEventEventCellData : EventsViewScrollItemData {
  std::shared_ptr<events::EventData> EventData;

  std::string Identifier() const override { return EventData->GetNamespacedEventId(); }
};

class VXEventCreator : public EventsViewDataCreator {
 public:
  void Start() override {
    VexmoEventMethods::Instance().EventsUpdated.Add({this, [this] { InvokeDataUpdated(); }});
  }

  CardList CreateData() override {
    GameEventService& service = GameEventService::Instance();
    // Covers events without a card as well, because a change of state can be what earns them one.
    for (const auto& event : VexmoEventMethods::Instance().GetEvents()) RefreshAtChangesOf(*event);
    CardList cards;
    for (const auto& event : ChooseEvents()) {
      const EventViewEventState state = StateOf(*event);
      // Daily quizzes take part in ChooseEvents and are dropped only here; DailyQuizEventCreator
      // makes their card.
      if (event->CustomData().IsDailyQuiz()) continue;
      const auto card =
          CreateInstance<VXEventEventCellData>(EventViewEventType::VXEvent, state, event->CustomData().TrackingName);
      card->EventData = event;
      card->OnClick = [event] {
        GameEventService::Instance().ClaimOrJoinEvent(event, events::EventEntryPoint::HomeView);
      };
      cards.push_back(card);
      // Joining comes after the state was read, so this card still shows the event as it was
      // before.
      if (service.ShouldAutoJoinEvent(*event)) service.AutoStartEvent(event);
    }
    return cards;
  }

 private:
  // Of a series only the earliest, unless it allows more.
  static events::EventList ChooseEvents() {
    events::EventList all = VexmoEventMethods::Instance().GetEvents(), chosen;
    // The loop below keeps the first event it meets of a series, so the earliest start has to come
    // first. Equal starts keep the order of the list.
    std::stable_sort(all.begin(), all.end(),
                     [](const auto& a, const auto& b) { return a->StartTimeUtc() < b->StartTimeUtc(); });
    std::set<std::string> series;
    for (const auto& event : all) {
      if (StateOf(*event) != Upcoming && !IsRunningOrUnclaimed(*event)) continue;
      // Without a card of its own it must not take the place of the next one.
      if (StateOf(*event) == Claim && !GameEventService::Instance().CanClaim(*event)) continue;
      // insert().second is true only for a name not seen before. If events of one series start on
      // Monday, Tuesday and Wednesday, Monday's is chosen, and each later one needs
      // AllowMultipleEvents set on itself.
      const bool isFirst = series.insert(event->CustomData().TrackingName).second;
      if (isFirst || event->CustomData().AllowMultipleEvents) chosen.push_back(event);
    }
    return chosen;
  }
};

class VXEventEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    using C = VXEventEventCell;
    return ExtendFields<EventsViewScrollItem>(Field("progressionContainer", &C::_progressionContainer),
                                              Field("progressions", &C::_progressionTemplates),
                                              Field("emblem", &C::_emblem), Field("claim", &C::_claim));
  }

 private:
  void Init() override {
    EventsViewScrollItem::Init();
    const auto& event = GetData<VXEventEventCellData>().EventData;
    const auto look = event->CustomData().HomeViewCellConfig.value_or(events::EventHomeViewCellConfig());
    _title->Content = event->GetDisplayName();
    _description->Content = Is(Upcoming) ? event->GetDisplayDescription() : "";
    _showFx = look.ShowEffect && !Is(Upcoming);
    ShowBackground(Is(Upcoming) ? look.BackgroundURLUpcoming : look.BackgroundURLActive);
    // A colour that can't be parsed leaves its end of the gradient as it is.
    if (const auto& menuLook = event->CustomData().StartNewGameCellConfig)
      _backgroundGradient->SetGradientColors(ParseColour(menuLook->ColorRight).value_or(_backgroundGradient->Color1()),
                                             ParseColour(menuLook->ColorLeft).value_or(_backgroundGradient->Color2()));
    ShowEventTimes(*event);
    UpdateProgression(event, look.AlwaysShowProgression || Is(Active));
    _claim->Object().SetActive(Is(Claim));
    if (Is(Claim)) _claim->Init(*event);
    // Has to follow UpdateProgression, as the emblem shows only when there is neither a
    // progression nor a claim.
    _emblem->SetActive(!_progression && !Is(Claim));
  }

  void UpdateProgression(const std::shared_ptr<EventData>& event, bool isShown) {
    const auto found = _progressionTemplates.find(event->CustomData().MetaConfig.ComponentName);
    // A component name without a template makes no progression, which is no error: Init then falls
    // back to the emblem.
    if (isShown && !_progression && found != _progressionTemplates.end())
      _progression = &Instantiate(*found->second, _progressionContainer);
    // The removal must take effect at once, because the next line and the emblem in Init read
    // _progression right after it.
    if (!isShown && _progression) _progression->Object().DestroyAtOnce();
    if (_progression) _progression->Init(event);
  }

  Ref<GameObject> _progressionContainer, _emblem;
  std::map<std::string, Ref<VXEventProgression>> _progressionTemplates;  // by the meta's name
  Ref<VXEventProgression> _progression;
  Ref<VXEventCellClaim> _claim;
};

const RegisterComponent<VXEventCreator> registered("VXEventCreator");
const RegisterComponent<VXEventEventCell> vXEventEventCell("VXEventEventCell");

}  // namespace
}  // namespace vexmo::shell
