/*
 * Turns the listed animator layers on or off when the animator enters the state named in _state.
 * Awake subscribes to the animator, and OnStateEntered compares each state it is told of with that
 * name.
 */
#include "engine/motion/Animator.h"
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

  void Awake() override {
    auto* animator = GetComponent<Animator>();
    if (!animator) return;
    animator->StateEntered.Add({this, &ControlLayerBehaviour::OnStateEntered});
    // The present state was entered before the subscription, so without this call a match at the
    // start would be missed.
    OnStateEntered(animator->CurrentState());
  }

  static constexpr auto Fields() {
    return FieldTable(Field("state", &ControlLayerBehaviour::_state), Field("layers", &ControlLayerBehaviour::_layers));
  }

 private:
  void OnStateEntered(const std::string& state) {
    // Leaving the state undoes nothing here: the layers stay as they were set.
    if (state != _state) return;
    for (const LayerEnable& layer : _layers) GetComponent<Animator>()->SetLayerOn(layer.layerID, layer.enable);
  }

  std::string _state;
  std::vector<LayerEnable> _layers;
};

const Register<ControlLayerBehaviour> registered;

}  // namespace vexmo::ui
