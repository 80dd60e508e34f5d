#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

// The stock of free tries as a row of icons, the spent ones faint.
class EnergyBar : public Component {
 public:
  void UpdateEnergy(int current, int maximum);

  static constexpr auto Fields() {
    return FieldTable(Field("icon", &EnergyBar::_iconTemplate), Field("container", &EnergyBar::_container));
  }

 private:
  Ref<GameObject> _iconTemplate, _container;
  std::vector<Ref<GameObject>> _icons;
};

}  // namespace vexmo::solo
