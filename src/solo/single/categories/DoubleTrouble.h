/*
 * Shows a pair of categories that can only be taken together: each has its own header, but a
 * single button answers for both. The owner sets the headers and the callback separately.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "questions/cards/CategoryHeader.h"

namespace vexmo::solo {

// Two categories on one button.
class DoubleTrouble : public Component {
 public:
  void SetFirstCategory(const std::string& name, Colour colour) { _first->Show(name, colour); }
  void SetSecondCategory(const std::string& name, Colour colour) { _second->Show(name, colour); }
  // Replaces the callback set before.
  void SetButtonCallback(Action<> callback);

  static constexpr auto Fields() {
    using D = DoubleTrouble;
    return FieldTable(Field("first", &D::_first), Field("second", &D::_second), Field("button", &D::_button));
  }

 private:
  Ref<questions::CategoryHeader> _first, _second;
  Ref<Button> _button;
};

}  // namespace vexmo::solo
