/*
 * Fills its options with categories and turns a click into one of three sectors around its centre.
 * Each option hears whether it was chosen before the action gets the sector's index. BuildUI has
 * to come first, as it stores that action.
 */
#include "questions/categories/CategoryButtons.h"

#include <numbers>

#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::questions {

// (1, 1) lies 45 degrees from up and gives 0, (-1, 0) at 90 gives 2, and (1, -2) at about 153
// gives 1, as does any point on the vertical through the centre.
int CategoryButtons::GetSectorForVector(Vector2 fromCentre) {
  if (fromCentre.x == 0) return 1;
  const float degreesFromUp = std::atan2(std::abs(fromCentre.x), fromCentre.y) * 180 / std::numbers::pi_v<float>;
  if (degreesFromUp >= 120) return 1;
  return fromCentre.x > 0 ? 0 : 2;
}

void CategoryButtons::BuildUI(const std::vector<CategoryDataModel>& categories, Action<int> click) {
  _buttonClick = std::move(click);
  for (size_t place = 0; place < _options.size(); ++place) {
    const CategoryDataModel& category = categories.at(place);
    _options[place]->Init(category.name, category.GetColor());
    _options[place]->SetBadge(CategorySpriteMapper::Instance().GetMap(category.id)->GetBadge());
  }
}

void CategoryButtons::OnPointerClick(const PointerEvent& event) {
  const int sector = GetSectorForVector(Transform().ToLocal(event.position) - Transform().Rect().Centre());
  for (int place = 0; place < std::ssize(_options); ++place) _options[place]->Answer(place == sector);
  _buttonClick(sector);
}

const Register<CategoryButtons> registered;

}  // namespace vexmo::questions
