/*
 * Fills the part that the event cards have in common: name, category badge, gradient and tap
 * action.
 */
#include "party/home/cells/PartyEventCard.h"

#include "party/round/ShowCategoryBadge.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::party {

std::string PartyEventCard::PlaceIn(const PartyEventData& event) {
  return ui::PositionTextHelper::GetPositionString(event.GetCurrentPositionInEvent() + 1);
}

void PartyEventCard::Show(const PartyEventCellData& data) {
  _eventNameText->Content = data.Data->GetEventName();
  ShowCategoryBadge(*_categoryImage, data.Data->GetCategoryMap());
  _gradientBackground->SetGradientColors(data.Colors.first, data.Colors.second);
  for (const auto& button : _buttons) {
    // Cleared first, or a card shown twice would run the old action along with the new one.
    button->OnClick.Clear();
    button->OnClick.Add(data.Action);
  }
}

const Register<PartyEventCard> registered;

}  // namespace vexmo::party
