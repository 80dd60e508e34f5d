/*
 * Plays named states, each with a clip, on numbered layers that run side by side. CompleteTemplate
 * must run first, since it gives every state its clip and checks the names. Play then starts a
 * state's clip on its layer, and Update moves each run on by the frame's time and goes to the next
 * state, if one is named, when the run is over.
 */
#include "engine/motion/Animator.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/objects/Register.h"

namespace vexmo {

void Animator::CompleteTemplate() {
  const auto expectState = [&](const std::string& name) {
    if (!name.empty() && !_states.contains(name)) throw JsonError("there is no state " + name);
  };
  for (auto& [name, state] : _states) {
    if (!state.clip) state.clip = Clips::Named(name);
    ClipRun::Check(*state.clip, Object());
    expectState(state.next);
  }
  expectState(_start);
  for (const auto& [trigger, state] : _triggers) expectState(state);
}

void Animator::OnEnable() {
  if (!_start.empty() && CurrentState().empty()) Play(_start);
}

void Animator::OnDisable() {
  // Switching off the component alone keeps its states; with the object inactive they are
  // forgotten, so OnEnable plays the start state again, while layers stay on or off.
  if (Object().IsActiveInHierarchy()) return;
  for (auto& [number, layer] : _layers) layer = {{}, nullptr, layer.isOn};
}

void Animator::Play(const std::string& name) {
  if (!IsEnabled() || !Object().IsActiveInHierarchy()) return;
  const auto found = _states.find(name);
  if (found == _states.end()) return Log::Error("{} has no state {}", Origin(), name);
  const State& state = found->second;
  Layer& layer = _layers[state.layer];
  layer.state = name;
  const auto run = layer.run = std::make_shared<ClipRun>(state.clip, Object());  // its first pose may end the state
  // A clip that runs backwards begins at its end: with length 2 and speed -1, at 2. A layer that
  // is off takes the state without a pose.
  if (layer.isOn) run->GoTo(SpeedOf(state) < 0 ? state.clip->length : 0);
  StateEntered(found->first);
}

void Animator::SetTrigger(const std::string& name) {
  const auto found = _triggers.find(name);
  Play(found == _triggers.end() ? name : found->second);
}

float Animator::GetFloat(const std::string& parameter) const {
  const auto found = _parameters.find(parameter);
  return found == _parameters.end() ? 0 : found->second;
}

void Animator::SetLayerOn(int layer, bool isOn) { _layers[layer].isOn = isOn; }

const std::string& Animator::CurrentState(int layer) const {
  static const std::string none;
  const auto found = _layers.find(layer);
  return found == _layers.end() ? none : found->second.state;
}

float Animator::CurrentLength(int layer) const {
  const auto found = _layers.find(layer);
  return found == _layers.end() || !found->second.run ? 0 : found->second.run->Clip().length;
}

ClipRef Animator::FindClip(const std::string& name) const {
  for (const auto& [state, settings] : _states)
    if (settings.clip->name == name) return settings.clip;
  return nullptr;
}

void Animator::Update() {
  for (auto& [number, layer] : _layers) {
    const auto run = layer.run;
    if (!layer.isOn || !run || run->IsOver()) continue;
    const State& state = _states.at(layer.state);
    run->Advance(float(Clock::DeltaTime()) * SpeedOf(state));
    // A pose may have called Play during Advance; the run is then no longer the layer's, and that
    // choice stands.
    if (run->IsOver() && run == layer.run && !state.next.empty()) Play(state.next);
  }
}

const Register<Animator> registered;

}  // namespace vexmo
