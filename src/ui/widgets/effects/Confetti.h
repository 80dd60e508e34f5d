/*
 * Declares a component reached through one shared instance, whose burst can also be started by its
 * registered method name.
 */
#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Bursts of paper over everything else.
class Confetti : public Component {
 public:
  // Gives whichever Confetti woke last, as each Awake overwrites the shared reference.
  static Confetti* Instance();

  void ShowConfetti();

  void Awake() override;

  static constexpr auto Fields() { return FieldTable(Field("burst", &Confetti::_confettiTemplate)); }
  static constexpr auto Methods() { return MethodTable(Method("ShowConfetti", &Confetti::ShowConfetti)); }

 private:
  Ref<GameObject> _confettiTemplate;
};

}  // namespace vexmo::ui
