#include "services/images/DecodeAside.h"

#include <future>

#include "engine/screen/PictureFiles.h"

namespace vexmo::services {

Routine DecodeAside(std::string bytes, Bitmap& picture) {
  // Always as many, so that the frame in which a picture is ready doesn't depend on the machine.
  constexpr int frames = 6;
  auto decoding = std::async(std::launch::async, [&bytes] { return DecodePicture(bytes); });
  for (int frame = 0; frame < frames; ++frame) co_await NextFrame();
  picture = decoding.get();
}

}  // namespace vexmo::services
