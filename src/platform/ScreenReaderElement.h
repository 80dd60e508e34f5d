#pragma once

#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace vexmo::platform {

// Makes an object known to the screen reader. Switched off, it is passed over.
class ScreenReaderElement : public Component {
 public:
  std::string SpokenText;  // what the reader says when it comes here; empty for the first text below
  Event<> Selected;        // it came here

  static constexpr auto Fields() { return FieldTable(Field("text", &ScreenReaderElement::SpokenText)); }
};

}  // namespace vexmo::platform
