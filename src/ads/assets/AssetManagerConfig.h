/*
 * Holds the settings of an asset manager: its folder below Assets, how many files it keeps and
 * which kind it takes.
 */
#pragma once

#include <filesystem>

#include "engine/data/Fields.h"

namespace vexmo::ads {

enum class FileType { Any, Images, Texts };
constexpr auto Enumerators(FileType) {
  using enum FileType;
  // A new FileType needs its pair here as well.
  return std::to_array<std::pair<std::string_view, FileType>>({{"Any", Any}, {"Images", Images}, {"Texts", Texts}});
}

struct AssetManagerConfig {
  std::string folder;
  // The type limits this to 255.
  uint8_t maxFiles = 30;
  FileType fileType = FileType::Images;

  std::filesystem::path AssetManagerPath() const { return std::filesystem::path("Assets") / folder; }  // in the data

  static constexpr auto Fields() {
    using C = AssetManagerConfig;
    return FieldTable(Field("folder", &C::folder), Field("maxFiles", &C::maxFiles), Field("fileType", &C::fileType));
  }
};

}  // namespace vexmo::ads
