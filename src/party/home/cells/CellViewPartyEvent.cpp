/*
 * Shows a running or upcoming party through the shared card, then sets the extras that depend on
 * its state: rank, play button, label and countdown.
 */
#include "party/home/cells/PartyEventCard.h"
#include "ui/lists/CellView.h"
#include "ui/texts/CountdownTimerText.h"

namespace vexmo::party {

namespace {

// A party that runs, or one to come.
class CellViewPartyEvent : public ui::CellView<ListDataPartyEvent> {
 public:
  void Init() override {
    const PartyEventData& event = *_data->Data;
    const bool isActive = event.GetEventState() == ui::EventState::Active;
    _card->Show(*_data);
    // The rank is shown only to those who have played, even when the party is running.
    _positionBanner->SetActive(event.UserHasPlayed());
    if (event.UserHasPlayed()) _positionText->Content = PartyEventCard::PlaceIn(event);
    _playButton->SetActive(isActive);
    // Position counts from 1 among the upcoming parties, so 1 reads as up next and 2 or more as
    // coming soon. A running party shows neither.
    _upNext->SetActive(!isActive && _data->Position == 1);
    _comingSoon->SetActive(!isActive && _data->Position > 1);
    _timeRemainingText->Init(event);
    // When the time is up, this action makes the list regroup, which picks a cell for the new
    // state.
    _timeRemainingText->StartCountdown(_data->EventStateChanged);
  }

  static constexpr auto Fields() {
    using C = CellViewPartyEvent;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("timer", &C::_timeRemainingText),
                                  Field("play", &C::_playButton), Field("position", &C::_positionText),
                                  Field("positionBanner", &C::_positionBanner), Field("upNext", &C::_upNext),
                                  Field("comingSoon", &C::_comingSoon));
  }

 private:
  Ref<PartyEventCard> _card;
  Ref<ui::PartyEventCountdownTimerText> _timeRemainingText;
  Ref<Text> _positionText;
  Ref<GameObject> _playButton, _positionBanner, _upNext, _comingSoon;
};

}  // namespace

const Register<CellViewPartyEvent> registered;

}  // namespace vexmo::party
