#pragma once

#include "engine/canvas/Sprite.h"

namespace vexmo::questions {

// A question's or a category's picture on its way.
struct TextureDownloadData {
  enum class Status {
    Loading,
    ErrorNetwork,    // it will be tried again
    ErrorBrokenURI,  // the picture is that of a broken one
    Completed
  };

  SpriteRef Texture;
  Status DownloadStatus = Status::Loading;
};

}  // namespace vexmo::questions
