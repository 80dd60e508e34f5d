#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/data/Json.h"

namespace vexmo {

// A scene on its way. It is read at the end of the frame, and takes effect then unless its activation is held back.
struct SceneLoad {
  bool mayActivate = true;
  bool isDone = false;
};

// Scenes are files in assets/scenes: {"objects": [...]}, each object written as in a view file.
class Scenes {
 public:
  // In place of all loaded ones; kept objects stay.
  static std::shared_ptr<SceneLoad> Load(const std::string& name);
  static std::shared_ptr<SceneLoad> LoadAdditively(const std::string& name);
  static void Unload(const std::string& name);
  static bool IsLoaded(const std::string& name);
  // The one loaded last in place of all others.
  static std::string Active();

  static Event<const std::string&>& Loaded();

  // Stands for a file of that name.
  static void Add(const std::string& name, Json content);

  static void Step();
};

}  // namespace vexmo
