#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::party {

// How many medals of one colour. It hides when there are none.
class BadgeMedal : public Component {
 public:
  void InitMedal(int count);

  static constexpr auto Fields() { return FieldTable(Field("count", &BadgeMedal::_count)); }

 private:
  Ref<Text> _count;
};

}  // namespace vexmo::party
