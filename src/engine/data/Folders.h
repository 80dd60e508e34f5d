#pragma once

#include <filesystem>

namespace vexmo {

// Where the game keeps its files. The environment variables VEXMO_DATA, VEXMO_CACHE and VEXMO_ASSETS move them.
class Folders {
 public:
  static std::filesystem::path Data();    // kept for ever
  static std::filesystem::path Cache();   // can be fetched again
  static std::filesystem::path Assets();  // read only

  // In place of those, until the process is reset.
  static void UseData(std::filesystem::path folder);
  static void UseCache(std::filesystem::path folder);
  static void UseAssets(std::filesystem::path folder);
};

}  // namespace vexmo
