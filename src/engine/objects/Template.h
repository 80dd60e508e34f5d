#pragma once

#include <string>
#include <vector>

#include "engine/objects/GameObject.h"

namespace vexmo {

// Trees of objects described in assets/views. A file is read once, into a sleeping prototype that can be asked for its
// tag and components; what is shown is copied from it.
//
//   {"name": "Card", "use": "Panel", "rect": {...}, "Image": {...},    a capital letter: a component
//    "set": {"Title": {"Text": {"text": "Hello"}}},                      changes below the used template, by path
//    "children": [...]}
class Templates {
 public:
  // Throws an error that names file, object and member when the file is wrong.
  static GameObject& Named(const std::string& name);
  static bool Exists(const std::string& name);
  static std::vector<std::string> Names();

  // Stands for a file of that name.
  static void Add(const std::string& name, Json content);

  // A tree that no name leads to: a scene's content.
  static std::unique_ptr<GameObject> Read(const Json& content, const std::string& source);
};

// A copy of a template or a living object, its hooks run before this returns. References inside the original lead
// inside the copy.
GameObject& Instantiate(const GameObject& original, GameObject* parent = nullptr, bool keepsWorldPlace = false);

template <class T>
  requires std::is_base_of_v<Component, T>
T& Instantiate(const T& original, GameObject* parent = nullptr, bool keepsWorldPlace = false) {
  size_t index = 0;
  for (const auto* each : original.Object().template GetComponents<T>()) {
    if (each == &original) break;
    ++index;
  }
  return *Instantiate(original.Object(), parent, keepsWorldPlace).template GetComponents<T>().at(index);
}

}  // namespace vexmo
