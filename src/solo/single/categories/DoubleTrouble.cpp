#include "solo/single/categories/DoubleTrouble.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

const RegisterComponent<DoubleTrouble> doubleTrouble("DoubleTrouble");

void DoubleTrouble::SetButtonCallback(Action<> callback) {
  _button->OnClick.Clear();
  _button->OnClick.Add(std::move(callback));
}

}  // namespace vexmo::solo
