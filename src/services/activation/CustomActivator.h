#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::services {

// Lets an element appear and disappear in its own way, as with a clip.
class CustomActivator : public Component {
 public:
  bool Active = false;

  void OnDisable() override { Active = false; }

  virtual void Show(Action<> shown = {}, float delay = 0) = 0;
  virtual void Hide(Action<> hidden = {}, float delay = 0) = 0;
  virtual bool IsActive() const = 0;
};

// Shows or hides an element through its activator, else at once.
void CustomActivate(GameObject& element, bool activate, Action<> callback = {}, float delay = 0);
bool IsActivated(const GameObject& element);

}  // namespace vexmo::services
