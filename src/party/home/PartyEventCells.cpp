/*
 * Draws the cells of the party list: sub-headers, and one cell type each for events that are
 * running or upcoming, processing, or finished. The three event cells pass their data to a
 * PartyEventCard for the common look and add their own timer, place or banners. Setting up can be
 * repeated on the same object with other data, so earlier listeners and delayed calls are removed
 * on the way.
 */
#include "multiplayer/game/RefreshService.h"
#include "party/home/PartyEventCellData.h"
#include "party/round/ShowCategoryBadge.h"
#include "services/time/CommonHelper.h"
#include "ui/lists/CellView.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/widgets/PositionTextHelper.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::party {

namespace {

using Terms = services::ScriptLocalization;

// Positions count from 0, so the leader's 0 is passed on as 1.
std::string PlaceIn(const PartyEventData& event) {
  return ui::PositionTextHelper::GetPositionString(event.GetCurrentPositionInEvent() + 1);
}

class ArenaSubHeader : public ui::CellView<ArenaSubHeaderCellData> {
 public:
  void Init() override {
    _text->Content = _data->HeaderText;
    _image->SetColour(_data->Color);
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("text", &ArenaSubHeader::_text), Field("image", &ArenaSubHeader::_image));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _image;
};

// What the cards of all states show: the template "PartyEventCard".
class PartyEventCard : public Component {
 public:
  void Show(const PartyEventCellData& data) {
    _eventNameText->Content = data.Data->GetEventName();
    ShowCategoryBadge(*_categoryImage, data.Data->GetCategoryMap());
    _gradientBackground->SetGradientColors(data.Colors.first, data.Colors.second);
    for (const auto& button : _buttons) {
      // Without this, a card shown a second time would run its earlier action along with the new
      // one on each tap.
      button->OnClick.Clear();
      button->OnClick.Add(data.Action);
    }
  }

  static constexpr auto Fields() {
    using C = PartyEventCard;
    return FieldTable(Field("name", &C::_eventNameText), Field("badge", &C::_categoryImage),
                      Field("gradient", &C::_gradientBackground), Field("buttons", &C::_buttons));
  }

 private:
  Ref<Text> _eventNameText;
  Ref<Image> _categoryImage;
  Ref<ui::GradientImage> _gradientBackground;
  std::vector<Ref<Button>> _buttons;
};

// The cell of an event that is running or still to come; which of its play, up-next and
// coming-soon objects is on depends on the event's state and its position in the data.
class CellViewPartyEvent : public ui::CellView<ListDataPartyEvent> {
 public:
  void Init() override {
    const PartyEventData& event = *_data->Data;
    const bool isActive = event.GetEventState() == ui::EventState::Active;
    _card->Show(*_data);
    _positionBanner->SetActive(event.UserHasPlayed());
    // Without a place the text keeps its old content, which can't be seen because the banner is
    // off.
    if (event.UserHasPlayed()) _positionText->Content = PlaceIn(event);
    _playButton->SetActive(isActive);
    // Among events that aren't active, position 1 is up next and 2 or more is coming soon; 0 would
    // show neither.
    _upNext->SetActive(!isActive && _data->Position == 1);
    _comingSoon->SetActive(!isActive && _data->Position > 1);
    _timeRemainingText->Init(event);
    // The callback comes with the data, so the reaction to the countdown lies with whoever built
    // the data, and the cell doesn't replace itself.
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

// The cell of an event whose results are still being worked out: it counts down to them and asks
// for a refresh shortly before they are due.
class CellViewProcessingPartyEvent : public ui::CellView<ListDataProcessingPartyEvent> {
 public:
  void Init() override {
    // The visible countdown and the refresh below share this one moment, so they can't drift
    // apart.
    const DateTime resultsAt = ListDataProcessingPartyEvent::ResultsAt(*_data->Data);
    _card->Show(*_data);
    _timeRemainingText->Init(resultsAt, Terms::arena_event_processing_results_info_2());
    _timeRemainingText->StartCountdown(_data->EventStateChanged);

    // The final standings shall be there when the cell turns.
    CancelDelayedCalls();
    // The refresh comes 30 seconds ahead: with 100 seconds to go it runs after 70. With 30 or
    // fewer left the value is 0 or negative, and none is scheduled. An earlier call has to be
    // cancelled first, or a repeated Init would leave two refreshes waiting.
    const double untilRefresh = (resultsAt - services::CommonHelper::GetCurrentServerTime()).TotalSeconds() - 30;
    if (untilRefresh > 0) CallAfter(untilRefresh, [] { multiplayer::RefreshService::Instance().Refresh(false); });
  }

  static constexpr auto Fields() {
    using C = CellViewProcessingPartyEvent;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("timer", &C::_timeRemainingText));
  }

 private:
  Ref<PartyEventCard> _card;
  // A plain countdown, as it is given a moment and a text where the running cell's timer is given
  // the event.
  Ref<ui::CountdownTimerText> _timeRemainingText;
};

// The cell of a finished event has no timer and so no use for a state callback; it adds only the
// player's place to the card.
class CellViewFinishedPartyEvent : public ui::CellView<ListDataFinishedPartyEvent> {
 public:
  void Init() override {
    _card->Show(*_data);
    _positionText->Content = Terms::GAME_YOU_RANKED() + " " + PlaceIn(*_data->Data);
  }

  static constexpr auto Fields() {
    using C = CellViewFinishedPartyEvent;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("position", &C::_positionText));
  }

 private:
  Ref<PartyEventCard> _card;
  Ref<Text> _positionText;
};

// The classes are registered under these strings, so renaming a class doesn't change the name it
// is registered by.
const RegisterComponent<ArenaSubHeader> subHeader("ArenaSubHeader");
const RegisterComponent<PartyEventCard> card("PartyEventCard");
const RegisterComponent<CellViewPartyEvent> running("CellViewPartyEvent");
const RegisterComponent<CellViewProcessingPartyEvent> processing("CellViewProcessingPartyEvent");
const RegisterComponent<CellViewFinishedPartyEvent> finished("CellViewFinishedPartyEvent");

}  // namespace

}  // namespace vexmo::party
