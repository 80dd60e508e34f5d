#include "party/entry/PartyTicketScoreBoosterButton.h"

#include "party/model/ArenaConfigCommon.h"

namespace vexmo::party {

namespace {
const RegisterComponent<PartyTicketScoreBoosterButton> registered("PartyTicketScoreBoosterButton");
}

void PartyTicketScoreBoosterButton::Start() {
  const ArenaConfigCommon config = ArenaConfigCommon::Read();
  _modifierBadgeText->Content = fmt::format("x {}", config.TicketScoreBoosterBonusModifier);
  _ticketPriceText->Content = std::to_string(config.TicketScoreBoosterTicketPrice);
}

}  // namespace vexmo::party
