#include "events/shell/LeaderboardButton.h"

#include "engine/objects/ComponentClass.h"
#include "events/framework/EventMessages.h"
#include "services/bus/Broadcaster.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::events {

const RegisterComponent<LeaderboardButton> leaderboardButton("LeaderboardButton");

void LeaderboardButton::Awake() {
  services::Broadcaster::Subscribe<LocalPlayerPosition>().Do({this, &LeaderboardButton::OnPosition});
}

void LeaderboardButton::OnPosition(const LocalPlayerPosition& message) {
  _rankText->Content = ui::PositionTextHelper::GetPositionString(message.Position);
}

}  // namespace vexmo::events
