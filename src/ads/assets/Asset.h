#pragma once

#include <memory>
#include <stdexcept>
#include <string>

#include "engine/screen/Texture.h"

namespace vexmo::ads {

enum class AssetType { Undefined, Image, Text };
enum class AssetStatus { Undefined, Downloading, Ready, Error };

// A picture or text from the web. All who ask for an address share one.
struct Asset {
  AssetType Type = AssetType::Undefined;
  std::string Url;
  std::string FileExtension;  // in lower case, without the dot
  AssetStatus Status = AssetStatus::Undefined;
  std::string ErrorMessage;
  TextureRef Texture;  // of an image
  std::string Text;    // of a text
};

using AssetRef = std::shared_ptr<Asset>;

struct AssetManagerException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace vexmo::ads
