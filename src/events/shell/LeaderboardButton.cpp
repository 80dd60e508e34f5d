/*
 * Keeps a rank label in step with the player's position: Awake subscribes to LocalPlayerPosition
 * on the broadcaster, and each message rewrites the text.
 */
#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"
#include "events/framework/EventMessages.h"
#include "services/bus/Broadcaster.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::events {

struct LocalPlayerPosition;

// Shows the player's place in the open event.
class LeaderboardButton : public Component {
 public:
  void Awake() override {
    // This asks for no current value, so the label changes with the first message that arrives
    // after Awake.
    services::Broadcaster::Subscribe<LocalPlayerPosition>().Do({this, &LeaderboardButton::OnPosition});
  }

  static constexpr auto Fields() { return FieldTable(Field("rank", &LeaderboardButton::_rankText)); }

 private:
  void OnPosition(const LocalPlayerPosition& message) {
    // The position is passed on as it came; turning it into text is left to the helper.
    _rankText->Content = ui::PositionTextHelper::GetPositionString(message.Position);
  }

  Ref<Text> _rankText;
};

const Register<LeaderboardButton> registered;

}  // namespace vexmo::events
