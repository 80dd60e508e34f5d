/*
 * Makes or destroys icons until their number fits the maximum, then dims those past the current
 * stock.
 */
#include "solo/widgets/EnergyBar.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Template.h"

namespace vexmo::solo {

void EnergyBar::UpdateEnergy(int current, int maximum) {
  // A negative maximum counts as 0 and empties the row.
  for (; std::ssize(_icons) > std::max(maximum, 0); _icons.pop_back()) _icons.back()->Destroy();
  while (std::ssize(_icons) < maximum) _icons.emplace_back(&Instantiate(*_iconTemplate, _container));
  // With 2 of 5, icons 0 and 1 are full and 2 to 4 half faded.
  for (int index = 0; const auto& icon : _icons)
    icon->GetComponentInChildren<Image>(true)->SetAlpha(index++ < current ? 1 : 0.5f);
}

const Register<EnergyBar> registered;

}  // namespace vexmo::solo
