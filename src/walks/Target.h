#pragma once

#include <functional>
#include <string>

#include "engine/objects/GameObject.h"
#include "walks/Step.h"

namespace vexmo::walks {

// What a step means on the screen: in quotes a text or a spoken label, else an object's name or the end of its path.
struct Target {
  std::string name;
  bool isText = false;

  static Target At(const Step& step, size_t index) { return {step.Word(index), step.isQuoted[index]}; }

  // Of those that are shown, the one in front; or none.
  GameObject* Find() const;

  static inline std::function<bool(const std::string& shown, const std::string& wanted)> Means = std::equal_to();
};

}  // namespace vexmo::walks
