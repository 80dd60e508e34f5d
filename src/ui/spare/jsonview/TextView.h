/*
 * Gives callers one way to set a component's text.
 */
#pragma once

#include "engine/objects/Component.h"

namespace vexmo::ui {

class TextView : public Component {
 public:
  virtual void SetText(const std::string& text) = 0;
};

}  // namespace vexmo::ui
