#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/objects/GameObject.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

class ScreenReaderElement;

// Reads the page to players who can't see it, one element after another, in the language of Culture. The order is that
// of drawing, looked up each time.
class ScreenReader : public Replaceable<ScreenReader> {
 public:
  virtual bool IsEnabled() = 0;  // kept over restarts
  virtual void SetEnabled(bool isEnabled) = 0;
  Event<bool> ModeChanged;

  // Enabled and not paused. A paused reader reads no elements, but still speaks.
  virtual bool IsActive() = 0;
  virtual void Pause() = 0;
  virtual void Resume() = 0;

  // Interrupts the reading of an element, and follows what else is being said.
  virtual void Speak(const std::string& text) = 0;

  // Only what stands below this object is read from now on; none for everything.
  virtual void SetPage(GameObject* page) = 0;
  virtual void FocusTop() = 0;
  virtual void Enter(GameObject& view) = 0;  // reads it from its top, as soon as there is something to read
  virtual void Focus(ScreenReaderElement& element) = 0;
  virtual void MoveFocus(int steps) = 0;  // as when the player swipes; on a desktop: tabulator, up and down
  virtual ScreenReaderElement* Focused() = 0;
  Event<GameObject&> ItemRead;

  static std::unique_ptr<ScreenReader> Make();
};

}  // namespace vexmo::platform
