/*
 * Draws the cell of an event according to its state: upcoming with a description, active with its
 * progression, or ready to claim. Init can run again on the same cell, so it sets each part both
 * ways instead of relying on a fresh one. Templates for the progression are found by the name in
 * the event's meta config.
 */
#include "engine/objects/Template.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/cards/VXEventEventCellData.h"
#include "shell/carousel/progression/VXEventCellClaim.h"
#include "shell/carousel/progression/VXEventProgression.h"

namespace vexmo::shell {

namespace {

using events::EventData;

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
    // A copy, filled with defaults when the event has no config of its own, so the lines below
    // need no test for it.
    const auto look = event->CustomData().HomeViewCellConfig.value_or(events::EventHomeViewCellConfig());
    _title->Content = event->GetDisplayName();
    _description->Content = Is(EventViewEventState::Upcoming) ? event->GetDisplayDescription() : "";
    _showFx = look.ShowEffect && !Is(EventViewEventState::Upcoming);
    ShowBackground(Is(EventViewEventState::Upcoming) ? look.BackgroundURLUpcoming : look.BackgroundURLActive);
    // Each end of the gradient falls back separately: if only ColorRight can be parsed, the other
    // end keeps its present colour.
    if (const auto& menuLook = event->CustomData().StartNewGameCellConfig)
      _backgroundGradient->SetGradientColors(ParseColour(menuLook->ColorRight).value_or(_backgroundGradient->Color1()),
                                             ParseColour(menuLook->ColorLeft).value_or(_backgroundGradient->Color2()));
    ShowEventTimes(*event);
    // AlwaysShowProgression extends the progression to upcoming and claimable events too.
    UpdateProgression(event, look.AlwaysShowProgression || Is(EventViewEventState::Active));
    _claim->Object().SetActive(Is(EventViewEventState::Claim));
    if (Is(EventViewEventState::Claim)) _claim->Init(event);
    // Depends on _progression, so it must stay after UpdateProgression.
    _emblem->SetActive(!_progression && !Is(EventViewEventState::Claim));
  }

  void UpdateProgression(const std::shared_ptr<EventData>& event, bool isShown) {
    const auto found = _progressionTemplates.find(event->CustomData().MetaConfig.ComponentName);
    if (isShown && !_progression && found != _progressionTemplates.end())
      _progression = &Instantiate(*found->second, _progressionContainer);
    // Must take effect at once, as _progression is tested again on the next line and by Init for
    // the emblem.
    if (!isShown && _progression) _progression->Object().DestroyAtOnce();
    if (_progression) _progression->Init(event);
  }

  Ref<GameObject> _progressionContainer, _emblem;
  std::map<std::string, Ref<VXEventProgression>> _progressionTemplates;  // by the meta's name
  Ref<VXEventProgression> _progression;
  Ref<VXEventCellClaim> _claim;
};

}  // namespace

const Register<VXEventEventCell> registered;

}  // namespace vexmo::shell
