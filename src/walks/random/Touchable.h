#pragma once

#include <string>
#include <vector>

#include "engine/objects/GameObject.h"

namespace vexmo::walks {

// Something on the screen that answers a finger.
struct Touchable {
  Ref<GameObject> object;
  std::string path;
  Vector2 point;  // where nothing covers it
  bool isDragged = false;
  std::string kind;  // the path and what it holds: the slots of a carousel share a path

  bool Leaves() const;  // by its name: closes a view or gives a game up
  bool StartsGame() const;
  std::string Label() const;
};

// All that a finger can reach now, the front first.
std::vector<Touchable> FindTouchables();

}  // namespace vexmo::walks
