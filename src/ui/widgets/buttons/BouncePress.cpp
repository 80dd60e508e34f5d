/*
 * Passes the pointer events of its object on to one PressBounce: a press shrinks the object;
 * release, exit and click bring it back.
 */
#include "engine/input/PointerHandlers.h"
#include "ui/widgets/buttons/PressBounce.h"

namespace vexmo::ui {

// Gives any object the feel of a button.
class BouncePress : public Component,
                    public PointerDownHandler,
                    public PointerUpHandler,
                    public PointerExitHandler,
                    public ClickHandler {
 public:
  void OnPointerDown(const PointerEvent&) override { _bounce.Down(Object()); }
  void OnPointerUp(const PointerEvent&) override { _bounce.Up(Object()); }
  void OnPointerExit(const PointerEvent&) override { _bounce.Up(Object()); }
  // Whichever of up, exit and click comes first ends the press; the others then change nothing.
  void OnPointerClick(const PointerEvent&) override { _bounce.Up(Object()); }

 private:
  PressBounce _bounce;
};

const Register<BouncePress> registered;

}  // namespace vexmo::ui
