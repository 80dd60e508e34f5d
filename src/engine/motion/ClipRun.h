#pragma once

#include "engine/core/Function.h"
#include "engine/motion/Clip.h"
#include "engine/objects/GameObject.h"

namespace vexmo {

// One playing of a clip on an object.
class ClipRun {
 public:
  // What the clip moves and this object hasn't is logged and stays out.
  ClipRun(ClipRef clip, GameObject& object);
  // Throws when the clip moves or calls something that the object hasn't.
  static void Check(const Clip& clip, const GameObject& object);

  const vexmo::Clip& Clip() const { return *_clip; }
  float Time() const { return _time; }
  bool IsOver() const { return _isOver; }
  bool Loops = false;

  void GoTo(float time);        // shows the pose of that time, without calls
  void Advance(float seconds);  // below 0: backwards, without calls
  // Where both move the same property, only the other one goes on.
  void GiveWayTo(const ClipRun& other);

 private:
  struct Part {
    const Clip::Track* track;
    GameObject* object;  // only to compare
    Action<const TweenValue&> set;
  };
  static Part Find(const Clip::Track& track, const GameObject& object);
  void Show();
  void CallWithin(float after, float until);

  ClipRef _clip;
  Ref<GameObject> _object;
  std::vector<Part> _parts;
  float _time = 0;
  bool _isOver = false;
  bool _hasStarted = false;  // the calls at its very start have been made
};

}  // namespace vexmo
