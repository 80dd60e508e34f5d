#include "shell/carousel/progression/EventPlaceDisplay.h"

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
    StopRoutines();
    text.Content = position < 0 ? "" : ui::PositionTextHelper::GetPositionString(position + 1);
    onShown(position);
  };
  const auto& leaderboard = event->GlobalLeaderboard();
  if (!leaderboard) return show(event->GetCurrentPositionInEvent());

  if (isNew && IsActiveAndEnabled()) StartRoutine(AnimateDots(text));
  if (event->GetEventState() == events::EventState::ClaimPeriod)
    return events::GlobalLeaderboard::GetClaimPosition(*event, {this, show});
  const auto showLatest = [this, isShown, show] {
    if (isShown() && _event->GlobalLeaderboard()->View()) show(_event->GetCurrentPositionInEvent());
  };
  leaderboard->GetScores({this, showLatest}, {this, showLatest});
}

Routine EventPlaceDisplay::AnimateDots(Text& text) {
  for (size_t dots = 1;; dots = dots % 3 + 1) {
    text.Content = std::string(dots, '.');
    co_await Seconds{0.3};
  }
}

}  // namespace vexmo::shell
