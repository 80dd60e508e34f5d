#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/data/Json.h"

namespace vexmo {

// A recording from assets/sounds/NAME.ogg.
struct Sound {
  std::string name;
  std::filesystem::path file;
  float length = 0;  // seconds; a missing one has none
};

// Settings name a sound: "sound": "PopupWindow".
using SoundRef = std::shared_ptr<const Sound>;
void ReadJson(const Json& json, SoundRef& sound);
void WriteJson(Json& json, const SoundRef& sound);

class Sounds {
 public:
  // Read on first use. A missing one is logged once and silent.
  static SoundRef Named(const std::string& name);
  static bool Exists(const std::string& name);
};

}  // namespace vexmo
