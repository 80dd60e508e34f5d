#include "services/images/DecodeAside.h"

#include <future>

#include "engine/screen/PictureFiles.h"

namespace vexmo::services {

namespace {

template <class Call, class Result>
Routine Aside(Call call, Result& result) {
  // Always as many, so that the frame in which a picture is ready doesn't depend on the machine.
  constexpr int frames = 6;
  auto working = std::async(std::launch::async, [&call] { return call(); });
  for (int frame = 0; frame < frames; ++frame) co_await NextFrame();
  result = working.get();
}

}  // namespace

Routine DecodeAside(std::string bytes, Bitmap& picture) {
  return Aside([bytes = std::move(bytes)] { return DecodePicture(bytes); }, picture);
}

Routine EncodeAside(Bitmap picture, std::string& png) {
  return Aside([picture = std::move(picture)] { return EncodePng(picture); }, png);
}

}  // namespace vexmo::services
