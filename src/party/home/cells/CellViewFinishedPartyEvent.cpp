/*
 * Shows a finished party through the shared card and adds the player's rank.
 */
#include "party/home/cells/PartyEventCard.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/lists/CellView.h"

namespace vexmo::party {

namespace {

// A party whose reward waits.
class CellViewFinishedPartyEvent : public ui::CellView<ListDataFinishedPartyEvent> {
 public:
  void Init() override {
    _card->Show(*_data);
    // The rank comes from the standings known when the cell is set up; the claim reads the
    // position again after its update.
    _positionText->Content = Terms::GAME_YOU_RANKED() + " " + PartyEventCard::PlaceIn(*_data->Data);
  }

  static constexpr auto Fields() {
    using C = CellViewFinishedPartyEvent;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("position", &C::_positionText));
  }

 private:
  Ref<PartyEventCard> _card;
  Ref<Text> _positionText;
};

}  // namespace

const Register<CellViewFinishedPartyEvent> registered;

}  // namespace vexmo::party
