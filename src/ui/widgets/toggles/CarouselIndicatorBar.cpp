/*
 * Makes a row of dots from a template, one per page, and marks the current one.
 */
#include "ui/widgets/toggles/CarouselIndicatorBar.h"

#include "engine/objects/Template.h"

namespace vexmo::ui {

void CarouselIndicatorBar::Init(int amount, int firstIndex) {
  // The same amount keeps the row as it is: firstIndex counts only for a new one.
  if (amount < 2 || static_cast<int>(_indicators.size()) == amount) return;
  Clear();
  for (int i = 0; i < amount; ++i) {
    CarouselIndicator& dot = Instantiate(*_indicatorTemplate, &Object());
    dot.Init(i);
    _indicators.push_back(dot);
  }
  SetCurrent(firstIndex);
}

// Every dot is set again, so the old one needn't be known. An index outside the row leaves none
// selected.
void CarouselIndicatorBar::SetCurrent(int index) {
  for (size_t i = 0; i < _indicators.size(); ++i)
    if (_indicators[i]) static_cast<int>(i) == index ? _indicators[i]->SetAsSelected() : _indicators[i]->SetAsDefault();
}

void CarouselIndicatorBar::Clear() {
  for (const auto& dot : _indicators)
    if (dot) dot->Object().Destroy();
  _indicators.clear();
}

const Register<CarouselIndicatorBar> registered;

}  // namespace vexmo::ui
