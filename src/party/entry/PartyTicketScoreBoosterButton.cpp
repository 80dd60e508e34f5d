/*
 * Fills the badge of the boost button in Start from the configured bonus modifier, so 10 reads "x
 * 10"; a config change after that doesn't reach the text.
 */
#include "engine/canvas/Text.h"
#include "party/model/ArenaConfigCommon.h"

namespace vexmo::party {

// Writes the boost's multiplier on its button.
class PartyTicketScoreBoosterButton : public Component {
 public:
  void Start() override {
    _modifierBadgeText->Content = fmt::format("x {}", ArenaConfigCommon::Read().TicketScoreBoosterBonusModifier);
  }

  static constexpr auto Fields() {
    using B = PartyTicketScoreBoosterButton;
    return FieldTable(Field("modifier", &B::_modifierBadgeText));
  }

 private:
  Ref<Text> _modifierBadgeText;
};

const Register<PartyTicketScoreBoosterButton> registered;

}  // namespace vexmo::party
