#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::party {

// Writes the boost's multiplier and price on its button.
class PartyTicketScoreBoosterButton : public Component {
 public:
  void Start() override;

  static constexpr auto Fields() {
    using B = PartyTicketScoreBoosterButton;
    return FieldTable(Field("modifier", &B::_modifierBadgeText), Field("price", &B::_ticketPriceText));
  }

 private:
  Ref<Text> _modifierBadgeText, _ticketPriceText;
};

}  // namespace vexmo::party
