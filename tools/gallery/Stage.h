#pragma once

#include "tests/support/PictureServer.h"

namespace vexmo::gallery {

// What the gallery needs before its scene starts: its views, a player with a purse and messages, and faces to download.
class Stage {
 public:
  Stage();

 private:
  support::PictureServer _pictures;
};

}  // namespace vexmo::gallery
