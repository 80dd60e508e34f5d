#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::events {

struct EnergyUpdated;

// One icon for each energy, and the time until the next.
class EventEnergyBar : public Component {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    using B = EventEnergyBar;
    return FieldTable(Field("icon", &B::_iconTemplate), Field("container", &B::_iconContainer),
                      Field("time", &B::_timeText));
  }

 private:
  void OnEnergyUpdated(const EnergyUpdated& energy);

  Ref<Image> _iconTemplate;
  Ref<GameObject> _iconContainer;
  Ref<Text> _timeText;
  std::vector<Ref<Image>> _icons;
};

}  // namespace vexmo::events
