#include "shell/carousel/progression/EventPlaceDisplay.h"

#include "events/global/GlobalLeaderboard.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::shell {

void EventPlaceDisplay::ShowPlace(const std::shared_ptr<events::EventData>& event, Text& text) {
  const bool isNew = !_event || _event->GetHappeningsInstanceId() != event->GetHappeningsInstanceId();
  _event = event;
  const auto show = [this, event, &text](int position) {
    if (event != _event) return;
    StopRoutines();
    text.Content = position < 0 ? "" : ui::PositionTextHelper::GetPositionString(position + 1);
  };
  const auto& leaderboard = event->GlobalLeaderboard();
  if (!leaderboard) return show(event->GetCurrentPositionInEvent());

  if (isNew && IsActiveAndEnabled()) StartRoutine(AnimateDots(text));
  if (event->GetEventState() == events::EventState::ClaimPeriod)
    return events::GlobalLeaderboard::GetClaimPosition(*event, {this, show});
  const auto showLatest = [show, event] {
    if (event->GlobalLeaderboard()->View()) show(event->GetCurrentPositionInEvent());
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
