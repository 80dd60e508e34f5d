/*
 * Shows an ended party during the five minutes before its results count, with a countdown to that
 * moment. It also asks for a refresh shortly before the end, and the countdown's action then lets
 * the list regroup.
 */
#include "multiplayer/game/RefreshService.h"
#include "party/home/cells/PartyEventCard.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"
#include "ui/lists/CellView.h"
#include "ui/texts/CountdownTimerText.h"

namespace vexmo::party {

namespace {

// A party that has just ended, while the last rounds come in.
class CellViewProcessingPartyEvent : public ui::CellView<ListDataProcessingPartyEvent> {
 public:
  void Init() override {
    const DateTime resultsAt = ListDataProcessingPartyEvent::ResultsAt(*_data->Data);
    _card->Show(*_data);
    _timeRemainingText->Init(resultsAt, Terms::arena_event_processing_results_info_2());
    _timeRemainingText->StartCountdown(_data->EventStateChanged);

    // The final standings shall be there when the cell turns.
    CancelDelayedCalls();
    // For a party that ended at 18:00, the results are due at 18:05. A cell set up at 18:01 has
    // 240 seconds left and refreshes after 210; one set up in the last 30 seconds schedules no
    // refresh.
    const double untilRefresh = (resultsAt - services::CommonHelper::GetCurrentServerTime()).TotalSeconds() - 30;
    if (untilRefresh > 0) CallAfter(untilRefresh, [] { multiplayer::RefreshService::Instance().Refresh(false); });
  }

  static constexpr auto Fields() {
    using C = CellViewProcessingPartyEvent;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("timer", &C::_timeRemainingText));
  }

 private:
  Ref<PartyEventCard> _card;
  Ref<ui::CountdownTimerText> _timeRemainingText;
};

}  // namespace

const Register<CellViewProcessingPartyEvent> registered;

}  // namespace vexmo::party
