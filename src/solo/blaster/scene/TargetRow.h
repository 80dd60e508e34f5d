#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "solo/blaster/puzzle/Level.h"

namespace vexmo::solo {

// A level's targets side by side, each with the number that is still missing.
class TargetRow : public Component {
 public:
  void Show(const std::vector<puzzle::Target>& targets);
  void Collect(puzzle::Kind kind, Vector2 from);  // if such a piece is missing, it flies here and is counted

  static constexpr auto Fields() {
    using T = TargetRow;
    return FieldTable(Field("target", &T::_target), Field("flyer", &T::_flyer));
  }

 private:
  struct Entry {
    puzzle::Target target;  // without those that are on their way
    int shown = 0;
    Ref<GameObject> object;
  };
  static void Refresh(const Entry& entry);
  void Count(size_t index);

  Ref<GameObject> _target;  // with the parts Icon, Count and Done
  Ref<Image> _flyer;
  std::vector<Entry> _entries;
};

}  // namespace vexmo::solo
