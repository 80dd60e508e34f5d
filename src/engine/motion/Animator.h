#pragma once

#include "engine/core/Event.h"
#include "engine/motion/ClipRun.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Shows one state of its object at a time, each of them a clip:
//
//   "Animator": {"states": {"Idle": {}, "Enter": {"clip": "HeaderEnter", "next": "Idle"},
//                           "Close": {"speed": "Direction"}, "Blink": {"layer": 1}},
//                "start": "Idle", "triggers": {"Reset": "Idle"}}
//
// A trigger leads to the state of its own name unless "triggers" names another. What is asked of it while its object is
// inactive is lost, and it begins again with its start state when the object comes back.
class Animator : public Component {
 public:
  struct State {
    ClipRef clip;       // left out: the one of the state's name
    std::string next;   // follows when the clip has ended
    std::string speed;  // the parameter that its speed is multiplied by; below 0 it runs backwards from its end
    int layer = 0;

    static constexpr auto Fields() {
      return FieldTable(Field("clip", &State::clip), Field("next", &State::next), Field("speed", &State::speed),
                        Field("layer", &State::layer));
    }
  };

  Event<const std::string&> StateEntered;

  void Play(const std::string& state);  // from its start
  void SetTrigger(const std::string& name);
  void SetFloat(const std::string& parameter, float value) { _parameters[parameter] = value; }
  float GetFloat(const std::string& parameter) const;
  // A layer shows nothing while it is off; later layers have the last word.
  void SetLayerOn(int layer, bool isOn);

  const std::string& CurrentState(int layer = 0) const;  // empty before the first
  float CurrentLength(int layer = 0) const;              // of its clip, in seconds
  ClipRef FindClip(const std::string& name) const;       // none when no state has it

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    return FieldTable(Field("states", &Animator::_states), Field("start", &Animator::_start),
                      Field("triggers", &Animator::_triggers), Field("parameters", &Animator::_parameters));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("Play", &Animator::Play), Method("SetTrigger", &Animator::SetTrigger));
  }

 private:
  struct Layer {
    std::string state;
    std::shared_ptr<ClipRun> run;
    bool isOn = true;
  };
  float SpeedOf(const State& state) const { return state.speed.empty() ? 1 : GetFloat(state.speed); }

  std::map<std::string, State> _states;
  std::string _start;
  std::map<std::string, std::string> _triggers;
  std::map<std::string, float> _parameters;
  std::map<int, Layer> _layers;
};

}  // namespace vexmo
