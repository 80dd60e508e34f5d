/*
 * Writes the player's place into a text, at once without a global leaderboard and otherwise when
 * its answer arrives.
 */
#include "shell/carousel/progression/EventPlaceDisplay.h"

#include "engine/core/Clock.h"
#include "events/global/GlobalLeaderboard.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::shell {

void EventPlaceDisplay::ShowPlace(const std::shared_ptr<events::EventData>& event, Text& text,
                                  const Action<int>& onShown) {
  const bool isNew = !_event || _event->GetHappeningsInstanceId() != event->GetHappeningsInstanceId();
  _event = event;
  // The event isn't kept by what waits for its own leaderboard.
  const auto isShown = [this, event = event.get()] { return event == _event.get(); };
  const auto show = [this, isShown, &text, onShown](int position) {
    if (!isShown()) return;
    _awaited = nullptr;
    // Places count from 0, so 0 is shown as position 1, and a negative one clears the text.
    text.Content = position < 0 ? "" : ui::PositionTextHelper::GetPositionString(position + 1);
    onShown(position);
  };
  const auto& leaderboard = event->GlobalLeaderboard();
  if (!leaderboard) return show(event->GetCurrentPositionInEvent());

  // Only a newly shown event gets dots; a repeated call for the same instance leaves the old place
  // standing meanwhile.
  if (isNew) _awaited = &text;
  if (event->GetEventState() == events::EventState::ClaimPeriod)
    return events::GlobalLeaderboard::GetClaimPosition(*event, {this, show});
  const auto showLatest = [this, isShown, show] {
    if (isShown() && _event->GlobalLeaderboard()->View()) show(_event->GetCurrentPositionInEvent());
  };
  // Both callbacks share one handler, which shows a place only if the leaderboard has a view by
  // then.
  leaderboard->GetScores({this, showLatest}, {this, showLatest});
}

// Not by a routine: each rebuild of the list around it would end that.
void EventPlaceDisplay::Update() {
  // At 0.7 s the quotient is cut to 2, giving three dots; at 1.0 s it is 3, and the cycle restarts
  // with one.
  if (_awaited) _awaited->Content = std::string(size_t(Clock::SinceStart() / 0.3) % 3 + 1, '.');
}

}  // namespace vexmo::shell
