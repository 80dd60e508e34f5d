#include "engine/canvas/Text.h"
#include "party/model/ArenaConfigCommon.h"

namespace vexmo::party {

namespace {}

// Writes the boost's multiplier and price on its button.
class PartyTicketScoreBoosterButton : public Component {
 public:
  void Start() override {
    const ArenaConfigCommon config = ArenaConfigCommon::Read();
    _modifierBadgeText->Content = fmt::format("x {}", config.TicketScoreBoosterBonusModifier);
    _ticketPriceText->Content = std::to_string(config.TicketScoreBoosterTicketPrice);
  }

  static constexpr auto Fields() {
    using B = PartyTicketScoreBoosterButton;
    return FieldTable(Field("modifier", &B::_modifierBadgeText), Field("price", &B::_ticketPriceText));
  }

 private:
  Ref<Text> _modifierBadgeText, _ticketPriceText;
};

const RegisterComponent<PartyTicketScoreBoosterButton> registered("PartyTicketScoreBoosterButton");

}  // namespace vexmo::party
