/*
 * Listens to the animator on the same object and, when the configured state is entered, sets each
 * listed layer on or off. Leaving that state undoes nothing.
 */
#include "ui/widgets/effects/ControlLayerBehaviour.h"

#include "engine/motion/Animator.h"

namespace vexmo::ui {

const RegisterComponent<ControlLayerBehaviour> registered("ControlLayerBehaviour");

void ControlLayerBehaviour::Awake() {
  auto* animator = GetComponent<Animator>();
  if (!animator) return;
  animator->StateEntered.Add({this, &ControlLayerBehaviour::OnStateEntered});
  // Handles the state the animator is already in, which was entered before this listener was
  // added.
  OnStateEntered(animator->CurrentState());
}

void ControlLayerBehaviour::OnStateEntered(const std::string& state) {
  if (state != _state) return;
  for (const LayerEnable& layer : _layers) GetComponent<Animator>()->SetLayerOn(layer.layerID, layer.enable);
}

}  // namespace vexmo::ui
