#pragma once

#include "engine/objects/Component.h"

namespace vexmo::ui {

// Switches layers of the animator beside it when a state is entered.
class ControlLayerBehaviour : public Component {
 public:
  struct LayerEnable {
    int layerID = 0;
    bool enable = false;

    static constexpr auto Fields() {
      return FieldTable(Field("layer", &LayerEnable::layerID), Field("on", &LayerEnable::enable));
    }
  };

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("state", &ControlLayerBehaviour::_state), Field("layers", &ControlLayerBehaviour::_layers));
  }

 private:
  void OnStateEntered(const std::string& state);

  std::string _state;
  std::vector<LayerEnable> _layers;
};

}  // namespace vexmo::ui
