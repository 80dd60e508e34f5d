/*
 * Declares the card that the finished, running and processing cells each hold and fill through
 * Show before adding their own details. PlaceIn is static, so a rank can be written without a
 * card.
 */
#pragma once

#include "party/home/cells/PartyEventCellData.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::party {

// What the cards of all states show: the template "PartyEventCard".
class PartyEventCard : public Component {
 public:
  static std::string PlaceIn(const PartyEventData& event);  // "#3"

  void Show(const PartyEventCellData& data);

  static constexpr auto Fields() {
    using C = PartyEventCard;
    return FieldTable(Field("name", &C::_eventNameText), Field("badge", &C::_categoryImage),
                      Field("gradient", &C::_gradientBackground), Field("buttons", &C::_buttons));
  }

 private:
  Ref<Text> _eventNameText;
  Ref<Image> _categoryImage;
  Ref<ui::GradientImage> _gradientBackground;
  // All of them get the same action.
  std::vector<Ref<Button>> _buttons;
};

}  // namespace vexmo::party
