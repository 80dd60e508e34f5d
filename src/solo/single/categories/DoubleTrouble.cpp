/*
 * Clears the button before adding the callback, so setting it again replaces the old action.
 */
#include "solo/single/categories/DoubleTrouble.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

void DoubleTrouble::SetButtonCallback(Action<> callback) {
  _button->OnClick.Clear();
  _button->OnClick.Add(std::move(callback));
}

const Register<DoubleTrouble> registered;

}  // namespace vexmo::solo
