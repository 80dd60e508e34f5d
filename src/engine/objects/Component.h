#pragma once

#include "engine/core/DelayedCall.h"
#include "engine/core/Geometry.h"
#include "engine/core/Owner.h"
#include "engine/core/Routine.h"
#include "engine/data/Fields.h"

namespace vexmo {

struct ComponentClass;
class GameObject;
class RectTransform;

// What gives an object its behaviour. A class overrides the hooks it needs, lists its settings in Fields and what clips
// and buttons may call in Methods, and is made known by `Register` in its own .cpp.
class Component : public Owner {
 public:
  GameObject& Object() const { return *_object; }
  RectTransform& Transform() const;
  const std::string& Name() const;  // the object's

  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool isEnabled);
  bool IsActiveAndEnabled() const { return _isOn; }

  // Called by the frame, in this order; a component that is switched off and on again gets OnDisable and OnEnable.
  virtual void Awake() {}        // once, when first active
  virtual void OnEnable() {}     // each time it becomes active
  virtual void Start() {}        // once, before its first Update
  virtual void FixedUpdate() {}  // 50 times a second of game time
  virtual void Update() {}
  virtual void LateUpdate() {}  // after all updates, tweens, delayed calls and routines
  virtual void OnDisable() {}
  virtual void OnDestroy() {}
  virtual void OnRectChange() {}  // the own rectangle got another size
  virtual void OnPause(bool) {}
  virtual void OnFocus(bool) {}
  virtual void OnApplicationQuit() {}

  // Run once on a template when it is read: fills in what its file left out.
  virtual void CompleteTemplate() {}

  // Ends with this component or, unless told otherwise, when its object is deactivated.
  RoutineHandle StartRoutine(Routine routine, Until::End end = Until::Inactive);
  void StopRoutines() { Routines::StopAllOf(this); }
  template <class Call>
  DelayedCall CallAfter(double seconds, Call call, TimeKind time = TimeKind::Unscaled) {
    return DelayedCall::After(seconds, {this, std::move(call)}, time);
  }
  void CancelDelayedCalls() { DelayedCall::CancelAllOf(this); }

  template <class T>
  T* GetComponent() const;
  const ComponentClass& Class() const { return *_class; }
  std::string Origin(std::string_view hook = {}) const;  // for log lines: "ShopView.Update on Shop/Panel"

  void Destroy();        // takes effect with the frame's destruction step
  void DestroyAtOnce();  // takes effect now; memory lasts until the destruction step

  static constexpr auto Fields() { return FieldTable(); }

 private:
  friend class GameObject;
  friend class World;

  void Refresh();  // brings the hooks in line with what is active
  void End();

  GameObject* _object = nullptr;
  const ComponentClass* _class = nullptr;
  bool _isEnabled = true;
  bool _isAwake = false;
  bool _isOn = false;
  bool _isStarted = false;
  bool _isEnding = false;
  Vector2 _lastSize;  // that OnRectChange heard of
};

}  // namespace vexmo
